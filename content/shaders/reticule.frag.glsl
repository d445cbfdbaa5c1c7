in vec2 corner;
in vec4 paint;
out vec4 pixel;

// How far outside the shape a point lies; negative inside.
float outside(vec2 point)
{
    vec2 folded = vec2(max(abs(point.x), abs(point.y)), min(abs(point.x), abs(point.y)));
#ifdef OUTER
    return max(folded.x - 0.94, (folded.y * 1.3 - (folded.x - 0.73)) * 0.6);
#else
    return max(abs(length(point) - 0.62) - 0.04, 0.1 - folded.y);
#endif
}

void main()
{
    float away = outside(corner);
    float soft = fwidth(away);

    // The dark edge keeps it readable against sky and water alike.
    float fill = 1.0 - smoothstep(-soft, soft, away);
    float edge = 1.0 - smoothstep(0.025 - soft, 0.025 + soft, away);
    vec3 lit = mix(paint.rgb, vec3(paint.a), 0.6 - 0.6 * smoothstep(-0.05, -0.01, away));
    pixel = vec4(mix(vec3(0.06, 0.13, 0.25) * paint.a, lit, fill), paint.a) * edge;
}
