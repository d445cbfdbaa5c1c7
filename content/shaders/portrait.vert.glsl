// A courier who poses for his portrait.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 colour;    // a = glow
layout(location = 3) in vec2 uv;        // x = gloss
layout(location = 8) in vec4 joints;
layout(location = 9) in vec4 grip;
uniform vec4 bones[192];

out vec3 place;
out vec3 upwards;
out vec3 paint;
out vec2 finish;   // gloss and glow

void main()
{
    ivec4 j = ivec4(joints) * 3;
    vec4 placeX = bones[j.x] * grip.x + bones[j.y] * grip.y + bones[j.z] * grip.z + bones[j.w] * grip.w;
    vec4 placeY = bones[j.x + 1] * grip.x + bones[j.y + 1] * grip.y + bones[j.z + 1] * grip.z + bones[j.w + 1] * grip.w;
    vec4 placeZ = bones[j.x + 2] * grip.x + bones[j.y + 2] * grip.y + bones[j.z + 2] * grip.z + bones[j.w + 2] * grip.w;
    vec4 local = vec4(position, 1.0);
    place = vec3(dot(placeX, local), dot(placeY, local), dot(placeZ, local));
    upwards = vec3(dot(placeX.xyz, normal.xyz), dot(placeY.xyz, normal.xyz), dot(placeZ.xyz, normal.xyz));
    paint = colour.rgb * colour.rgb;
    finish = vec2(uv.x, colour.a);
    gl_Position = viewProjection * vec4(place, 1.0);
}
