void main() { result = vec4(pow(paint, vec3(1. / 2.2)), skin.y * mode.x); }
