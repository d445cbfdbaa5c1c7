// A flat picture of a ring, for the performance gallery.
layout(location = 0) in vec3 position;   // corners -0.5..0.5 in x and z
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
out vec2 corner;

void main()
{
    vec4 local = vec4(position, 1.0);
    corner = position.xz * 2.0;
    gl_Position = viewProjection * vec4(dot(placeX, local), dot(placeY, local), dot(placeZ, local), 1.0);
}
