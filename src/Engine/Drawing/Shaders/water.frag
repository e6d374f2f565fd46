void main()
{
    vec2 x = place.xz;
    vec4 a = texture(noise, x * .052 + TIME * vec2(.006, .004)), b = texture(noise, x * .083 - TIME * vec2(.005, -.006));
    float wave = a.g * .5 + b.r * .5, away = (1. - skin.y * 2.) * 10.; // units from the shore
    vec3 deep = linear(vec3(.13, .56, .72)), middle = linear(vec3(.24, .71, .80)), shallow = linear(vec3(.52, .88, .84));
    vec3 c = mix(shallow, mix(middle, deep, smoothstep(3., 7., away + wave * 2.)), smoothstep(.3, 2.8, away + wave * .8));

    float arcs = smoothstep(.49, .51, wave) - smoothstep(.535, .555, wave);
    c = mix(c, mix(middle, shallow, .45), arcs * .60 * smoothstep(1., 3., away) * smoothstep(.35, .6, texture(noise, x * .016 + .2).b));

    vec3 n = normalize(vec3((a.r - .5) * .25, 1., (b.g - .5) * .25)), v = normalize(EYE - place);
    float sun = mix(.55, 1., sunlight(place, vec3(0, 1, 0))) * cloudShade(x);
    c *= (SUN * .62 * sun + SKY * AMBIENT * .75) * mix(.75, 1., openness(place));
    c = mix(c, sky(reflect(-v, n)), .08 + .5 * pow(1. - max(0., dot(n, v)), 4.));
#ifdef FINE
    vec3 glint = normalize(vec3((a.b - .5) * .9, 1., (b.b - .5) * .9));
    c += SUN * 1.2 * pow(max(0., dot(glint, normalize(v + TO_SUN))), 220.) * sun;
#endif

    float edge = away + (wave - .5) * .9, line = smoothstep(.78, .86, edge) - smoothstep(.98, 1.08, edge);
    float foam = smoothstep(.34, .24, edge) + .55 * line * smoothstep(.35, .55, a.r);
    c = mix(c, vec3(1.02) * mix(.7, 1., sun), clamp(foam, 0., 1.) * .85);
    result = vec4(finish(dimmed(haze(c, place), 0.)), mix(.72, .97, smoothstep(0., 2.2, away)));
}
