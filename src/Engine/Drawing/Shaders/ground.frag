// Draws lawn and shore. The shade of the mesh gives the distance to the water's edge: 0 is 10 units out in the water, 1 is 10 units inland.

#ifdef FINE
// Adds blades of grass and, in some places, flowers. They are only seen from near by.
vec3 meadow(vec3 lawn, vec2 x)
{
    float near = smoothstep(95., 50., length(EYE - place));
    if (near == 0.) return lawn;

    vec2 cell = floor(x * 1.7);
    vec3 chance = fract(sin(vec3(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)), dot(cell, vec2(419.2, 371.9)))) * 43758.55);
    vec2 at = fract(x * 1.7) - (.25 + .5 * chance.xy);
    float turn = 3.1416 * chance.z, across = abs(at.x * cos(turn) + at.y * sin(turn)), along = abs(at.y * cos(turn) - at.x * sin(turn));
    float blade = smoothstep(.05, .02, across) * smoothstep(.2, .1, along) * step(.45, chance.x);
    lawn *= 1. - .16 * blade * near;

    float open = smoothstep(.52, .62, texture(noise, x * .021 + .7).b), blossom = smoothstep(.12, .08, length(at)) * step(.6, chance.y) * open;
    vec3 petals = chance.z > .66 ? vec3(1., .82, .30) : chance.z > .5 ? vec3(1., .62, .70) : vec3(.95);
    return mix(lawn, petals, blossom * near * step(chance.x, .45));
}
#endif

void main()
{
    vec2 x = place.xz;
    vec4 broad = texture(noise, x * .0123), middle = texture(noise, x * .055 + .37), close = texture(noise, x * .31);
    float patches = broad.r * .7 + middle.g * .3;
    vec3 lawn = mix(linear(vec3(.455, .65, .355)), linear(vec3(.55, .70, .40)), smoothstep(.25, .70, patches));
    lawn *= mix(vec3(1), vec3(1.04, 1.025, 1.03), smoothstep(.53, .56, patches));
    lawn *= mix(vec3(1), vec3(.95, .97, .955), smoothstep(.40, .37, patches));
    lawn *= .955 + .09 * texture(noise, x * 1.1).a;

#ifdef FINE
    lawn = meadow(lawn, x);
#endif

    float inland = skin.y * 2. - 1. + (middle.b - .5) * .10 + (close.r - .5) * .03;
    vec3 sand = mix(linear(vec3(.96, .87, .66)), linear(vec3(.90, .77, .54)), smoothstep(.02, -.06, inland));
    sand = mix(sand, linear(vec3(.36, .66, .62)), smoothstep(-.05, -.22, inland));
    vec3 a = mix(sand, lawn, smoothstep(.095, .115, inland));
    a *= mix(vec3(1), vec3(.78, .86, .70), smoothstep(.17, .115, inland) * step(.1, inland));

    vec3 c = light(a, normalize(outwards), place, 0., .1, 1.);
    result = vec4(finish(dimmed(haze(c, place), 0.)), 1);
}
