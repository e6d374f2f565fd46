// Makes one pixel out of four, with their mean depth. The opacity of 0 tells smooth.frag that the pixel is smooth already.
in vec2 uv;
out vec4 result;
uniform sampler2D image, depths;

float depthAt(int x, int y) { return texelFetch(depths, ivec2(uv * .5 * vec2(textureSize(depths, 0))) * 2 + ivec2(x, y), 0).r; }

void main()
{
    result = vec4(textureLod(image, uv, 0.).rgb, 0);
    gl_FragDepth = .25 * (depthAt(0, 0) + depthAt(1, 0) + depthAt(0, 1) + depthAt(1, 1));
}
