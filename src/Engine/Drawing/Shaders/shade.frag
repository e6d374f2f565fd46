// Draws only the shadow that falls on an invisible surface. The shadow is soft, and fades towards the edges of the picture.
void main()
{
    const int samples = 12;
    const float blur = .011;
    vec4 at = vec4(place, 1);
    vec3 s = vec3(dot(SUN_VIEW(0), at), dot(SUN_VIEW(1), at), dot(SUN_VIEW(2), at)) * .5 + .5;
    float turn = 6.2832 * fract(52.9829189 * fract(dot(PIXEL, vec2(.06711056, .00583715))));
    vec2 way = vec2(cos(turn), sin(turn)) * blur;
    float dark = 0.;
    for (int i = 0; i < samples; i++)
    {
        dark += step(texture(shadows, s.xy + way * sqrt((float(i) + .5) / float(samples))).r, s.z);
        way = mat2(-.73737, .67549, -.67549, -.73737) * way;
    }

    vec2 fromMiddle = abs(PIXEL / PICTURE_SIZE * 2. - 1.), fade = 1. - smoothstep(.55, 1., fromMiddle);
    vec2 onMap = step(0., s.xy) * step(s.xy, vec2(1));
    result = vec4(.10, .13, .30, .34 * dark / float(samples) * fade.x * fade.y * onMap.x * onMap.y);
}
