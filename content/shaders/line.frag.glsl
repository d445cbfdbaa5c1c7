in vec4 paint;
in float across;
out vec4 pixel;

void main()
{
    float strength = paint.a * (1.0 - across * across);
#ifdef ADDS
    pixel = vec4(paint.rgb * strength, 0.0);
#else
    pixel = vec4(paint.rgb * strength, strength);
#endif
}
