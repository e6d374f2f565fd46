in vec2 spot;
flat in vec2 extent;
flat in vec4 colour, form; // form: opacity inside, width of the rim, radius of the corners, 1 for a soft shadow
out vec4 result;

void main()
{
    float rim = form.y * 2.55, radius = min(form.z * 2.55, min(extent.x, extent.y));
    vec2 q = abs(spot) - extent + radius;
    float inside = -(length(max(q, 0.)) + min(max(q.x, q.y), 0.) - radius); // distance to the edge
    if (form.w > .99)
    {
        result = vec4(colour.rgb, colour.a * smoothstep(0., radius, inside));
        return;
    }

    float pixel = max(fwidth(spot.x) + fwidth(spot.y), 1e-4) * .5;
    float within = clamp(inside / pixel + .5, 0., 1.), onRim = 1. - clamp((inside - rim) / pixel + .5, 0., 1.);
    float body = form.x * (1. + .6 * smoothstep(rim + .5, rim, inside));
    result = vec4(colour.rgb, colour.a * within * mix(min(body, 1.), 1., rim > 0. ? onRim : 0.));
}
