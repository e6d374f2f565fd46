// Copies the kept picture, and darkens it where the shadow of a moving thing falls.
in vec2 uv;
out vec4 result;
uniform sampler2D image, depths, shadows, standingShadows;

// Returns 1 where only a moving thing keeps the sun from this depth, and 0 elsewhere.
float passing(ivec2 texel, float depth)
{
    float first = texelFetch(shadows, texel, 0).r, standing = texelFetch(standingShadows, texel, 0).r;
    return float(first < standing && first < depth && depth < standing + SHADOW_BIAS * (2. + 40. * SHADOW_TEXEL));
}

void main()
{
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    float slope = dot(VIEW(2).xyz, VIEW(3).xyz), away = (VIEW(2).w - slope * VIEW(3).w) / (texelFetch(depths, pixel, 0).r * 2. - 1. - slope);
    vec4 at = vec4(EYE + rayThrough(uv) * away, 1);
    vec3 s = vec3(dot(SUN_VIEW(0), at), dot(SUN_VIEW(1), at), dot(SUN_VIEW(2), at)) * .5 + .5;

    vec2 size = vec2(textureSize(shadows, 0)), place = clamp(s.xy * size - .5, vec2(0), size - 2.), share = fract(place);
    ivec2 texel = ivec2(place);
    float dark = mix(
        mix(passing(texel, s.z), passing(texel + ivec2(1, 0), s.z), share.x),
        mix(passing(texel + ivec2(0, 1), s.z), passing(texel + ivec2(1, 1), s.z), share.x), share.y);
    result = texelFetch(image, pixel, 0) * vec4(mix(vec3(1), vec3(.49, .57, .72), dark), 1);
}
