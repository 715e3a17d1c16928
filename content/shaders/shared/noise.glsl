// Soft blotches from 0 to 1, about one to a unit.
float luckAt(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

float blotches(vec2 at) {
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(luckAt(cell), luckAt(cell + vec2(1.0, 0.0)), part.x),
        mix(luckAt(cell + vec2(0.0, 1.0)), luckAt(cell + vec2(1.0)), part.x), part.y);
}
