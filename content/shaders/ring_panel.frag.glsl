in vec2 corner;
out vec4 pixel;

void main()
{
    float fromBand = abs(length(corner) - 0.5);
    vec3 gold = mix(vec3(1.0, 0.8, 0.2), vec3(0.66, 0.34, 0.04), smoothstep(0.06, 0.14, fromBand));
    pixel = vec4(gold, 1.0) * (1.0 - smoothstep(0.14, 0.16, fromBand));
}
