in vec2 spot;
flat in vec2 extent;
flat in vec4 colour, form; // form: opacity inside, width of the rim, radius of the corners, side of the cells
out vec4 result;

void main()
{
    float rim = form.y * 2.55, radius = form.z * 2.55, cell = form.w * 25.5;
    vec2 p = spot, side = extent;
    bool soft = form.w > .99;
    if (!soft && cell > 0.)
    {
        p = mod(spot + extent, cell) - .5 * cell;
        side = vec2(.5 * cell);
    }

    radius = min(radius, min(side.x, side.y));
    vec2 q = abs(p) - side + radius;
    float inside = -(length(max(q, 0.)) + min(max(q.x, q.y), 0.) - radius); // distance to the edge
    if (soft)
    {
        result = vec4(colour.rgb, colour.a * smoothstep(0., radius, inside));
        return;
    }

    float pixel = max(fwidth(spot.x) + fwidth(spot.y), 1e-4) * .5;
    float within = clamp(inside / pixel + .5, 0., 1.), onRim = 1. - clamp((inside - rim) / pixel + .5, 0., 1.);
    float body = form.x * (1. + .6 * smoothstep(rim + .5, rim, inside));
    result = vec4(colour.rgb, colour.a * within * mix(min(body, 1.), 1., rim > 0. ? onRim : 0.));
}
