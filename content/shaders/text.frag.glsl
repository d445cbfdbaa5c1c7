in vec4 paint;
in vec2 uv;
uniform sampler2D letters;
out vec4 pixel;

void main()
{
    // The atlas has no mipmaps: four samples across the pixel keep far letters from glittering.
    vec2 across = dFdx(uv) * 0.25, up = dFdy(uv) * 0.25;
    float ink = texture(letters, uv + across + up).a + texture(letters, uv + across - up).a
        + texture(letters, uv - across + up).a + texture(letters, uv - across - up).a;
    pixel = paint * ink * 0.25;
}
