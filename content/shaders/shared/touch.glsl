// The last touch as finish.glsl gives it, for cameras whose picture no pass works over: shade cooler, light warmer, corners darker.
uniform float touch; // 1 where it is wanted

vec3 touched(vec3 color) {
    float light = dot(color, vec3(0.30, 0.59, 0.11));
    vec3 warm = mix(vec3(-0.4, -0.1, 0.7), vec3(0.8, 0.25, -0.6), clamp(light * 1.43 - 0.14, 0.0, 1.0));
    return color + touch * (0.06 * (1.0 - light) * warm + 0.08 * (color - light));
}

// How much light is left at a place of the picture, which reaches from -1 to 1.
float cornersAt(vec2 place) {
    vec2 off = place * place;
    return 1.0 - touch * 0.30 * smoothstep(0.12, 0.62, (off.x + off.y) * 0.3125);
}
