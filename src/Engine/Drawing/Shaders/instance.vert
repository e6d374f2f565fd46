layout(location = 0) in vec3 corner;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 traits;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
layout(location = 7) in vec4 tintA;
layout(location = 8) in vec4 tintB;

out vec3 place, outwards, paint;
out vec4 skin;      // gloss, shade, glow, softness
flat out vec2 mode; // opacity, stays bright

void main()
{
    vec4 at = vec4(corner, 1);
    place = vec3(dot(row0, at), dot(row1, at), dot(row2, at));
#ifdef FINE
    place.xz += traits.w * .03 * corner.y * vec2(sin(WIND * 1.3 + place.x * .3), cos(WIND * 1.1 + place.z * .35));
#endif

    // Normals are divided by the squared scale. So they stay at right angles to their faces when a model is scaled unevenly.
    vec3 n = normal.xyz / max(row0.xyz * row0.xyz + row1.xyz * row1.xyz + row2.xyz * row2.xyz, vec3(1e-8));
    outwards = vec3(dot(row0.xyz, n), dot(row1.xyz, n), dot(row2.xyz, n));

    float tint = traits.y * 255.;
    paint = linear(colour.rgb) * (tint > 1.5 ? linear(tintB.rgb) : tint > .5 ? linear(tintA.rgb) : vec3(1));
    if (abs(tintB.a - .5) < .1) paint = mix(paint, vec3(.9, .02, .02), .8);
    skin = vec4(traits.x, colour.a, traits.zw);
    mode = vec2(tintA.a, step(.25, tintB.a));

    vec4 w = vec4(place, 1);
    gl_Position = vec4(dot(VIEW(0), w), dot(VIEW(1), w), dot(VIEW(2), w), dot(VIEW(3), w));
}
