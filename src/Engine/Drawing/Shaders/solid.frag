void main()
{
    vec3 c = light(paint, normalize(outwards), place, skin.x, skin.w, skin.y);
    c = mix(c, paint * 1.25, skin.z);
    result = vec4(finish(dimmed(haze(c, place), mode.y)), mode.x);
}
