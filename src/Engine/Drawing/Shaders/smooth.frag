// Shows a picture in the window. Each edge is blurred along its own direction, so that it looks smooth instead of jagged.
// Pixels with an opacity of 0 are smooth already, and stay as they are.
in vec2 uv;
out vec4 result;
uniform sampler2D image;

float brightness(vec4 c) { return dot(c.rgb, vec3(.35, .5, .15)); }

vec4 at(vec2 offset) { return textureLod(image, uv + offset, 0.); }

void main()
{
    vec4 middle = at(vec2(0));
    result = vec4(middle.rgb, 1);
    if (middle.a < .02) return;

    vec2 texel = 1. / vec2(textureSize(image, 0)), corner = .5 * texel;
    float a = brightness(at(-corner)), b = brightness(at(vec2(corner.x, -corner.y)));
    float c = brightness(at(vec2(-corner.x, corner.y))), d = brightness(at(corner));
    float low = min(min(a, b), min(c, d)), high = max(max(a, b), max(c, d));
    if (high - low < .045) return;

    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + .02), -2.5, 2.5) * texel * .3;
    result.rgb = .2 * middle.rgb + .4 * (at(along).rgb + at(-along).rgb);
}
