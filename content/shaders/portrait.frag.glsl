// The world's light, worked out at each pixel, and a glint on what is polished.
in vec3 place;
in vec3 upwards;
in vec3 paint;
in vec2 finish;
out vec4 pixel;

void main()
{
    vec3 n = normalize(upwards), towardsEye = normalize(eye.xyz - place);
    float facing = max(dot(n, sunDirection.xyz) * 0.88 + 0.12, 0.0);
    vec3 light = mix(groundLight.rgb, skyLight.rgb, n.y * 0.5 + 0.5) + sunColour.rgb * facing;
    light += fillColour.rgb * max(dot(n, fillDirection.xyz), 0.0);
    float gloss = finish.x, mirrored = max(dot(n, normalize(sunDirection.xyz + towardsEye)), 0.0);
    float glint = pow(mirrored, mix(6.0, 70.0, gloss)) * mix(0.05, 0.5, gloss * gloss);
    float rim = 1.0 - max(dot(n, towardsEye), 0.0);
    vec3 seen = paint * mix(light, vec3(1.25), finish.y) + sunColour.rgb * glint + rimColour.rgb * rim * rim * rim;
    pixel = vec4(sqrt(seen), 1.0);
}
