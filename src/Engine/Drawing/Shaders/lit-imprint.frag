// Lights the solid things that imprint.frag has written down. They look as if solid.frag had drawn them.
uniform sampler2D imprint;

vec3 parted(float values) { return fract(floor(values / vec3(1, 256, 65536)) / 256.) * (256. / 255.); }

void main()
{
    vec4 solid = texelFetch(imprint, ivec2(gl_FragCoord.xy), 0);
    if (solid.a == 0.) discard;

    vec3 colour = parted(solid.r), n = parted(solid.g) * 2. - 1., last = parted(solid.b);
    float soft = max(0., last.z * 2. - 1.), glow = max(0., 1. - last.z * 2.);
    vec3 at = EYE + rayThrough(gl_FragCoord.xy / PICTURE_SIZE) * abs(solid.a);
    result = litSolid(colour * colour, normalize(n), at, vec4(last.xy, glow, soft), vec2(1, solid.a < 0.));
}
