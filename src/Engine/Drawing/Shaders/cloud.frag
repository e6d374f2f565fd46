void main()
{
    vec3 n = normalize(outwards);
    float lit = dot(n, TO_SUN) * .5 + .5;
    vec3 c = mix(vec3(.74, .84, .98), vec3(1.45, 1.38, 1.28), smoothstep(.10, .75, lit * .65 + skin.y * .35)) * paint;
    result = vec4(finish(dimmed(c, mode.y)), smoothstep(.05, .55, dot(n, normalize(EYE - place))) * mode.x);
}
