void main()
{
    vec3 n = normalize(outwards);
    float lit = dot(n, TO_SUN) * .5 + .5;
    vec3 c = mix(vec3(.76, 1., 1.22), vec3(1.62, 1.78, 1.84), smoothstep(.10, .75, lit * .65 + skin.y * .35)) * paint;

    // Smoke over the player's land is always seen. The clouds around it are softer, and vanish near the eye, where they would hide the city.
    float isCloud = smoothstep(15., 30., outsideLand(place));
    float body = smoothstep(.05, mix(.55, .95, isCloud), dot(n, normalize(EYE - place)));
    float beyond = smoothstep(1., 1.4, length(place - EYE) / NEAR_HAZE);
    result = vec4(finish(dimmed(c, mode.y)), body * mix(1., .8 * beyond, isCloud) * mode.x);
}
