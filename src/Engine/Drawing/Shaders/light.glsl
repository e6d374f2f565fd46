// Lights everything in the world: sun, sky, shadows and haze.
in vec3 place, outwards, paint;
in vec4 skin;
flat in vec2 mode;
out vec4 result;

uniform sampler2D shadows, heights, noise;

const vec3 SUN = vec3(2.30, 1.93, 1.43), SKY = vec3(.34, .45, .70), BOUNCE = vec3(.29, .25, .18), FILL = vec3(.26, .23, .19);

float litAt(ivec2 texel, float depth) { return step(depth, texelFetch(shadows, texel, 0).r); }

// Returns the share of the sun's light that reaches a point, from 0 to 1.
float sunlight(vec3 p, vec3 n)
{
    vec4 at = vec4(p + n * (SHADOW_TEXEL * 1.6 + .02), 1);
    vec3 s = vec3(dot(SUN_VIEW(0), at), dot(SUN_VIEW(1), at), dot(SUN_VIEW(2), at)) * .5 + .5;
    s.z -= SHADOW_BIAS;
    if (s.x < 0. || s.x > 1. || s.y < 0. || s.y > 1.) return 1.;

#ifdef FINE
    // The edge of a shadow is soft because several places on a small disc are looked up. The disc is turned from pixel to pixel.
    float turn = 6.2832 * fract(52.9829189 * fract(dot(PIXEL, vec2(.06711056, .00583715))));
    vec2 way = vec2(cos(turn), sin(turn)) * SHADOW_BLUR;
    float lit = 0.;
    for (int i = 0; i < SAMPLES; i++)
    {
        lit += step(s.z, texture(shadows, s.xy + way * sqrt((float(i) + .5) / float(SAMPLES))).r);
        way = mat2(-.73737, .67549, -.67549, -.73737) * way; // on by the golden angle
    }
    return lit / float(SAMPLES);
#else
    // In low quality, a few places on a disc would look speckled. So the four nearest texels are blended.
    vec2 size = vec2(textureSize(shadows, 0)), exact = clamp(s.xy * size - .5, vec2(0), size - 2.), share = fract(exact);
    ivec2 texel = ivec2(exact);
    return mix(
        mix(litAt(texel, s.z), litAt(texel + ivec2(1, 0), s.z), share.x),
        mix(litAt(texel + ivec2(0, 1), s.z), litAt(texel + ivec2(1, 1), s.z), share.x), share.y);
#endif
}

// Returns how much light of the sky reaches a point, from 0 to 1. A blurred map of heights tells how deep the point lies between other things.
float openness(vec3 p)
{
    vec2 at = (p.xz - HEIGHTS_AT.xy) * HEIGHTS_AT.zw;
    vec2 h = texture(heights, at).rg * 12. * float(at == clamp(at, 0., 1.));
    vec2 deep = max(h - p.y, 0.);
    return (1. - .42 * (1. - exp(-.9 * deep.x))) * (1. - .38 * (1. - exp(-.45 * deep.y)));
}

float cloudShade(vec2 p) { return 1. - .34 * smoothstep(.42, .66, texture(noise, p * .0042 + vec2(WIND * .002, .13)).r); }

vec3 sky(vec3 direction) { return mix(vec3(.52, .78, .92), vec3(.26, .56, .92), smoothstep(-.7, .7, direction.y)); }

vec3 light(vec3 a, vec3 n, vec3 p, float gloss, float soft, float baked)
{
    vec3 v = normalize(EYE - p);
    float ao = baked * openness(p);
    vec3 shade = max(vec3(ao), ((2.04 * a - .33) * ao + .64 - 4.80 * a) * ao * ao + (2.76 * a + .69) * ao); // shade keeps colour

    float wrap = .45 * soft, d = max(0., (dot(n, TO_SUN) + wrap) / (1. + wrap));
    float sun = cloudShade(p.xz);
    if (d > 0.) sun *= sunlight(p + n * .3 * soft, n); // a tree may cast the shadow of a coarser form of itself

    vec3 around = mix(BOUNCE, SKY, n.y * .5 + .5) + FILL * max(0., dot(n, vec3(.66, .30, -.69)));
    vec3 c = a * (SUN * d * sun * mix(1., ao, .25) + shade * around * AMBIENT);
    float against = .5 - .5 * dot(v, TO_SUN);
    c += a * vec3(1., .95, .35) * SUN * .1 * soft * sun * against * against;

    float facing = max(0., dot(n, v)), edge = 1. - facing;
    if (gloss > .01)
    {
        // Gloss is the same in both qualities, because a rough and a fine part of the kept picture may meet on one roof.
        float g = gloss * gloss;
        c += SUN * .5 * sun * mix(.05, 1.4, g) * pow(max(0., dot(n, normalize(v + TO_SUN))), mix(12., 160., g));
        c = mix(c, sky(reflect(-v, n)) * mix(.6, 1., ao), gloss * (.1 + .6 * edge * edge * edge * edge * edge));
    }
    return c + a * SKY * .35 * edge * edge * edge * ao * (n.y * .5 + .5);
}

float outsideLand(vec3 p) { return length(max(max(LAND.xy - p.xz, p.xz - LAND.zw), vec2(0))); }

const vec3 THICKEST_HAZE = vec3(.64, 1.02, 1.27);

// Hides distant land in haze, above all beyond the player's own land. The haze is first blue, then bright, and hides the end of the ground.
vec3 haze(vec3 c, vec3 p)
{
    float k = length(p - EYE) / NEAR_HAZE;
    float f = smoothstep(12., 115., outsideLand(p)) * smoothstep(.85, 1.5, k);
    f = 1. - (1. - f) * exp(-.16 * max(0., k - .95)) * (1. - smoothstep(1.7, 3.6, k));
    return mix(c, mix(vec3(.30, .66, 1.), THICKEST_HAZE, f), f);
}

vec3 dimmed(vec3 c, float staysBright)
{
    float grey = dot(c, vec3(.3, .6, .1));
    return mix(c, mix(vec3(grey), c, .55) * vec3(.40, .50, .70), DIM * (1. - staysBright));
}

// Turns light into colours of the screen (tone mapping). Very bright parts keep some differences instead of all becoming white.
vec3 finish(vec3 c)
{
    float x = min(c.r, min(c.g, c.b));
    c -= .25 * (x < .08 ? x - 6.25 * x * x : .04);
    float p = max(c.r, max(c.g, c.b));
    if (p > .72)
    {
        float q = 1. - .0784 / (p - .44);
        c = mix(c * q / p, vec3(q), 1. - 1. / (1. + .12 * (p - q)));
    }
    c = max(vec3(0), mix(vec3(dot(c, vec3(.2126, .7152, .0722))), c, 1.05));
    c = pow(c, vec3(1. / 2.2));
#ifdef FINE
    // The veil warms the upper left corner of the picture and darkens its edges a little.
    vec2 uv = PIXEL / PICTURE_SIZE, q = uv - .5;
    c = 1. - (1. - c) * (1. - vec3(1., .86, .62) * .13 * VEIL * smoothstep(.95, .0, length((uv - vec2(0, 1)) * vec2(1, 1.1))));
    c *= 1. - .10 * VEIL * smoothstep(.32, .85, length(q * vec2(1.1, 1)));
#endif
    return c;
}

vec4 litSolid(vec3 a, vec3 n, vec3 p, vec4 skin, vec2 mode)
{
    vec3 c = light(a, n, p, skin.x, skin.w, skin.y);
    c = mix(c, a * 1.25, skin.z);
    return vec4(finish(dimmed(haze(c, p), mode.y)), mode.x);
}
