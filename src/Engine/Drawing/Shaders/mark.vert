// Draws a flat sign on the ground a little nearer to the eye than it lies. Otherwise the ground would hide parts of it.
layout(location = 0) in vec3 corner;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
layout(location = 7) in vec4 tintA;
layout(location = 8) in vec4 tintB;

out vec2 spot;             // from the middle, in units
flat out vec2 extent;      // half of the size
flat out vec4 colour, form;

void main()
{
    vec4 at = vec4(corner, 1);
    vec4 w = vec4(dot(row0, at), dot(row1, at), dot(row2, at), 1);
    extent = .5 * vec2(length(vec3(row0.x, row1.x, row2.x)), length(vec3(row0.z, row1.z, row2.z)));
    spot = corner.xz * 2. * extent;
    colour = tintA;
    form = tintB;
    w.xyz += normalize(EYE - w.xyz) * (form.w > .99 ? .05 : .25);
    gl_Position = vec4(dot(VIEW(0), w), dot(VIEW(1), w), dot(VIEW(2), w), dot(VIEW(3), w));
}
