// The mark over an enemy that can be struck: a broken ring, and with OUTER four arrowheads that point at it.
layout(location = 0) in vec3 position;   // corners -1..1
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
layout(location = 7) in vec4 ownTint;
out vec2 corner;
out vec4 paint;

void main()
{
    vec4 local = vec4(position, 1.0);
    corner = position.xy;
    paint = vec4(sqrt(ownTint.rgb), 1.0) * ownTint.a;
    gl_Position = viewProjection * vec4(dot(placeX, local), dot(placeY, local), dot(placeZ, local), 1.0);
}
