// Covers the whole picture, wherever the camera stands.
layout(location = 0) in vec3 position;   // corners -1..1

void main()
{
    gl_Position = vec4(position.xy, 0.0, 1.0);
}
