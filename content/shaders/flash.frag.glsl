uniform vec4 tint = vec4(1.0);
out vec4 pixel;

void main()
{
    pixel = vec4(tint.a);
}
