// Nothing but the shadow that falls on it. It never ends abruptly at the edge of the picture.
void main()
{
    vec3 up = vec3(0, 1, 0);
    float dark = 1. - mix(.55, 1., sunlight(place, up)) * mix(.6, 1., openness(place));
    vec2 uv = gl_FragCoord.xy / PICTURE_SIZE, edge = min(uv, 1. - uv);
    result = vec4(.10, .13, .30, dark * smoothstep(0., .1, min(edge.x, edge.y)));
}
