// Trails and beams: unlit bands with soft edges. With ADDS they add light instead of covering.
layout(location = 0) in vec3 position;   // in the world
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 uv;         // x along the band, y across
uniform vec4 tint = vec4(1.0);
out vec4 paint;
out float across;

void main()
{
    paint = colour * tint;
    paint.a *= 1.0 - fogAt(position);
    across = uv.y * 2.0 - 1.0;
    gl_Position = viewProjection * vec4(position, 1.0);
}
