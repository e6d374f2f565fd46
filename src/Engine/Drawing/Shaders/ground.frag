// Lawn and shore. The shade of the mesh is the distance to the water: 0 to 1 for 10 units out to 10 units inland.
void main()
{
    vec2 x = place.xz;
    vec4 broad = texture(noise, x * .0123), middle = texture(noise, x * .055 + .37), close = texture(noise, x * .31);
    float meadow = broad.r * .7 + middle.g * .3;
    vec3 lawn = mix(linear(vec3(.455, .65, .355)), linear(vec3(.55, .70, .40)), smoothstep(.25, .70, meadow));
    lawn *= mix(vec3(1), vec3(1.04, 1.025, 1.03), smoothstep(.53, .56, meadow));
    lawn *= mix(vec3(1), vec3(.95, .97, .955), smoothstep(.40, .37, meadow));
    lawn *= .955 + .09 * texture(noise, x * 1.1).a;

    // Own ground shows its tiles.
    vec2 tile = floor(x / 6.);
    float own = step(LAND.x, x.x) * step(x.x, LAND.z) * step(LAND.y, x.y) * step(x.y, LAND.w);
    lawn *= 1. + own * .045 * (mod(tile.x + tile.y, 2.) * 2. - 1.);

    float inland = skin.y * 2. - 1. + (middle.b - .5) * .10 + (close.r - .5) * .03;
    vec3 sand = mix(linear(vec3(.96, .87, .66)), linear(vec3(.90, .77, .54)), smoothstep(.02, -.06, inland));
    sand = mix(sand, linear(vec3(.36, .66, .62)), smoothstep(-.05, -.22, inland));
    vec3 a = mix(sand, lawn, smoothstep(.095, .115, inland));
    a *= mix(vec3(1), vec3(.78, .86, .70), smoothstep(.17, .115, inland) * step(.1, inland));

    vec3 c = light(a, normalize(outwards), place, 0., .1, 1.);
    result = vec4(finish(dimmed(haze(c, place), 0.)), 1);
}
