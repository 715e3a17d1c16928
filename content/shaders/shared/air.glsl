// The mist of a scene, apart from its light, which has another form when drawing sparingly: what only needs this has one for both.
uniform vec3 eye;
uniform vec3 mistColor;
uniform vec4 mistNumbers; // start, density, 1 / height, most

float mistAt(vec3 world) {
    float far = 1.0 - exp(-max(0.0, distance(eye, world) - mistNumbers.x) * mistNumbers.y);
    return min(far * clamp(1.15 - world.y * mistNumbers.z, 0.0, 1.0), mistNumbers.w);
}
