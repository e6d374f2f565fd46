// Covers the whole picture, behind everything else. The sky needs no values of a surface, but light.glsl expects some.
layout(location = 0) in vec2 corner;
out vec3 place, outwards, paint;
out vec4 skin;
flat out vec2 mode;

void main()
{
    place = outwards = paint = vec3(0);
    skin = vec4(0);
    mode = vec2(0);
    gl_Position = vec4(corner, 1, 1);
}
