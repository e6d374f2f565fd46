// Enlarges a small picture and gives its edges back some of their edge.
in vec2 uv;
out vec4 result;
uniform sampler2D image;

void main()
{
    vec2 texel = .75 / vec2(textureSize(image, 0));
    vec3 c = texture(image, uv).rgb;
    vec3 around = texture(image, uv + vec2(texel.x, 0)).rgb + texture(image, uv - vec2(texel.x, 0)).rgb
        + texture(image, uv + vec2(0, texel.y)).rgb + texture(image, uv - vec2(0, texel.y)).rgb;
    result = vec4(c + .6 * (c - around * .25), 1);
}
