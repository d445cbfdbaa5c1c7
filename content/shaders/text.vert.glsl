// Letters in the world: unlit, and never mirrored.
layout(location = 0) in vec3 position;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 at;
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
out vec4 paint;
out vec2 uv;

void main()
{
    vec3 middle = vec3(placeX.w, placeY.w, placeZ.w), forward = vec3(placeX.z, placeY.z, placeZ.z);
    float side = dot(middle - eye.xyz, forward) < 0.0 ? -1.0 : 1.0;
    vec4 own = vec4(position.x * side, position.yz, 1.0);
    vec3 place = vec3(dot(placeX, own), dot(placeY, own), dot(placeZ, own));
    paint = vec4(colour.rgb, 1.0) * colour.a * (1.0 - fogAt(place));
    uv = at;
    place.y -= sunkAt(place);
    gl_Position = viewProjection * vec4(place, 1.0);
}
