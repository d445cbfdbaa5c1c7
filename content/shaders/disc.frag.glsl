in vec2 corner;
in vec4 paint;
out vec4 pixel;

void main()
{
    float inside = max(1.0 - dot(corner, corner), 0.0);
    float strength = inside * inside;
#ifdef STAR
    strength *= 0.25 + max(0.0, 1.0 - abs(corner.x * corner.y) * 60.0) * inside;
#endif
    pixel = paint * strength;
}
