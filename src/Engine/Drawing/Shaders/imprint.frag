// Writes what lit-imprint.frag has to know of a solid thing. Each of the first three numbers holds three values of 8 bits.
// The last number is the distance from the eye. It is negative for a thing that stays bright.
in vec3 outwards, paint;
in vec4 skin;
flat in vec2 mode;
out vec4 result;

float joined(vec3 values) { return dot(floor(clamp(values, 0., 1.) * 255. + .5), vec3(1, 256, 65536)); }

void main()
{
    float away = 1. / gl_FragCoord.w, staysBright = mode.y;
    result = vec4(
        joined(sqrt(paint)),
        joined(normalize(outwards) * .5 + .5),
        joined(vec3(skin.xy, .5 + .5 * (skin.w - skin.z))), // a thing that glows is not soft
        staysBright > .5 ? -away : away);
}
