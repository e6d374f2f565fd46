layout(location = 0) in vec3 corner;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
out float height;

void main()
{
    vec4 at = vec4(corner, 1);
    vec4 w = vec4(dot(row0, at), dot(row1, at), dot(row2, at), 1);
    height = w.y;
    gl_Position = vec4(dot(VIEW(0), w), dot(VIEW(1), w), dot(VIEW(2), w), dot(VIEW(3), w));
}
