// Soft discs: round shadows (COVERS), pools of lamplight, glows (FACES_CAMERA) and glints (STAR).
layout(location = 0) in vec3 position;   // corners -1..1
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
layout(location = 7) in vec4 ownTint;    // a = strength
out vec2 corner;
out vec4 paint;

void main()
{
#ifdef FACES_CAMERA
    vec3 right = normalize(vec3(viewProjection[0].x, viewProjection[1].x, viewProjection[2].x));
    vec3 up = normalize(vec3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y));
    vec3 place = vec3(placeX.w, placeY.w, placeZ.w) + (right * position.x + up * position.y) * placeX.x;
#else
    vec4 local = vec4(position, 1.0);
    vec3 place = vec3(dot(placeX, local), dot(placeY, local), dot(placeZ, local));
#endif
    float strength = ownTint.a * (1.0 - smoothstep(horizon.w, middleSky.w * 0.9, distance(place.xz, eye.xz)));
#ifdef COVERS
    paint = vec4(sqrt(ownTint.rgb * (skyLight.rgb * 0.6 + sunColour.rgb * 0.75)), 1.0) * strength;
#elif defined(FACES_CAMERA)
    paint = vec4(sqrt(ownTint.rgb), 0.0) * strength;
#else
    // A pool hides some of the floor: light that is only added turns blue stone pale, not golden.
    paint = vec4(sqrt(ownTint.rgb), 0.35) * strength;
#endif
    corner = position.xy;
    gl_Position = viewProjection * vec4(place, 1.0);
}
