// One direction of a soft blur of two widths at once: red the narrow one, green the wide one.
in vec2 uv;
out vec4 result;
uniform sampler2D image;
uniform vec4 reach; // direction of one texel, then the two widths in texels

void main()
{
    vec2 sum = vec2(0);
    float weights = 0.;
    for (int i = -10; i <= 10; i++)
    {
        float x = float(i) / 10., weight = exp(-x * x * 3.125);
        sum.r += weight * texture(image, uv + reach.xy * x * reach.z * 2.5).r;
        sum.g += weight * texture(image, uv + reach.xy * x * reach.w * 2.5).g;
        weights += weight;
    }
    result = vec4(sum / weights, 0, 1);
}
