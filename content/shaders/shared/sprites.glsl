// The drawings of the effects, in a square from -1 to 1. Each tells for a point how deep it lies inside the shape, how light the
// paint is there, and how much it glows around it. Their numbers are those of Engine.Sprite.
uniform float time;

float chance(float n) { return fract(sin(n * 127.1 + 3.7) * 43758.5453); }

float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    float n = i.x + i.y * 57.0;
    return mix(mix(chance(n), chance(n + 1.0), f.x), mix(chance(n + 57.0), chance(n + 58.0), f.x), f.y);
}

float softDisc(vec2 p, float sharpness) { return pow(max(0.0, 1.0 - length(p)), sharpness); }

float star(vec2 p) {
    const vec2 a = vec2(0.80901699, -0.58778525), b = vec2(-0.80901699, -0.58778525);
    p.x = abs(p.x);
    p -= 2.0 * max(dot(a, p), 0.0) * a;
    p -= 2.0 * max(dot(b, p), 0.0) * b;
    p = vec2(abs(p.x), p.y - 0.82);
    vec2 side = 0.5 * vec2(0.58778525, 0.80901699) - vec2(0.0, 1.0);
    float h = clamp(dot(p, side) / dot(side, side), 0.0, 0.82);
    return 0.07 - length(p - side * h) * sign(p.y * side.x - p.x * side.y);
}

// A drift of vapour, and how light each place is: dense in the middle, frayed at its rim. As it thins it tears along its grain.
vec3 puff(vec2 p, float seed, float thin) {
    float sine = sin(seed * 40.0), cosine = cos(seed * 40.0);
    vec2 turned = mat2(cosine, sine, -sine, cosine) * p;
    turned += 0.13 * sin(turned.yx * vec2(4.3, 3.7) + seed * 70.0);
    float lumps = noise(turned * 2.3 + seed * 47.0), grain = noise(turned * vec2(2.6, 6.5) + seed * 90.0);
    float rim = 0.95 - length(p);
    float depth = min(0.42 * rim + (lumps - 0.5) * 0.34 + (grain - 0.5) * 0.14, rim * 0.9) - thin * 0.16;
    return vec3(depth, smoothstep(-0.8, 0.9, p.y * 0.8 - p.x * 0.4 + (lumps - 0.5) * 0.9), 0.0);
}

float flame(vec2 p, float seed, float size) {
    float up = p.y * 0.5 + 0.5;
    p.x += 0.22 * up * sin(p.y * 3.2 - time * 11.0 + seed * 40.0) + 0.10 * up * sin(p.y * 7.0 - time * 17.0 + seed * 70.0);
    up = clamp((up - 0.04) / size, 0.0, 1.0);
    return (1.22 * size * pow(up, 0.55) * pow(1.0 - up, 1.05) - abs(p.x)) * 0.7;
}

// Water in flight, its head up: a tongue with foam at its rim, which is pinched into beads as it ages.
vec3 water(vec2 p, float seed, float phase) {
    float up = p.y * 0.5 + 0.5, bend = p.x + 0.2 * sin(up * 5.0 + seed * 50.0) * (1.0 - up);
    float beads = noise(vec2(up * 5.5 + seed * 90.0, seed * 31.0)), ripple = noise(vec2(p.x * 2.0 + seed * 60.0, up * 6.0 + seed * 20.0));
    float wide = 0.78 * pow(up, 0.8) * sqrt(max(0.0, 1.0 - pow(up, 5.0))) * (0.72 + 0.5 * ripple);
    wide *= mix(1.0, smoothstep(0.25, 0.8, beads), smoothstep(0.25, 0.8, phase)) * (1.0 - 0.3 * phase);
    float depth = wide - abs(bend), foam = smoothstep(0.2, 0.05, depth) * smoothstep(0.4, 0.95, up);
    return vec3(depth, max(foam, smoothstep(0.1, 0.0, abs(bend + wide * 0.35)) * 0.45 * up), 0.0);
}

// The eight signs round the wheel of dark and light.
float sigil(vec2 p) {
    float far = length(p), depth = max(0.030 - abs(far - 0.95), 0.014 - abs(far - 0.875));
    depth = max(depth, 0.020 - abs(far - 0.46));
    float turn = atan(p.x, p.y) / 0.78539816 + 0.5, place = floor(turn), beside = (fract(turn) - 0.5) * 0.78539816 * far;
    int signs[8] = int[8](5, 1, 0, 4, 2, 6, 7, 3), sign = signs[int(place) & 7];
    for (int line = 0; line < 3; line++) {
        float stroke = min(0.034 - abs(far - 0.56 - 0.10 * float(line)), 0.19 - abs(beside));
        if ((sign >> line & 1) == 0) stroke = min(stroke, abs(beside) - 0.045);
        depth = max(depth, stroke);
    }
    float upper = length(p - vec2(0.0, 0.19)), lower = length(p + vec2(0.0, 0.19));
    float wheel = min(max(-p.x, 0.19 - upper), lower - 0.19);
    wheel = max(min(wheel, upper - 0.055), 0.055 - lower);
    return max(depth, min(wheel, 0.38 - far));
}

// The same place in the first of so many equal parts of a wheel; that part points up.
vec2 part(vec2 p, float count, float turned) {
    float wide = 6.2831853 / count, turn = mod(atan(p.x, p.y) + turned + wide * 0.5, wide) - wide * 0.5;
    return length(p) * vec2(sin(turn), cos(turn));
}

float leaf(vec2 p, float wide, float high) { return wide * (1.0 - p.y * p.y / (high * high)) - abs(p.x); }

// What the five elements write on the ground. All have a ring around them and one round their heart.
float metalMark(vec2 p, float far) { // swords round a coin
    vec2 q = part(p, 8.0, 0.0);
    float blade = min(0.075 * smoothstep(0.90, 0.72, q.y) - abs(q.x), q.y - 0.47), guard = min(0.12 - abs(q.x), 0.02 - abs(q.y - 0.55));
    return max(max(blade, guard), 0.022 - abs(max(abs(p.x), abs(p.y)) - 0.13));
}

float woodMark(vec2 p, float far) { // a wreath of leaves round a blossom
    vec2 q = mat2(0.82, -0.57, 0.57, 0.82) * (part(p, 9.0, 0.0) - vec2(0.0, 0.66));
    float blossom = 0.17 + 0.09 * cos(5.0 * atan(p.x, p.y)) - far;
    return max(min(leaf(q, 0.105, 0.23), abs(q.x) - 0.010), min(blossom, far - 0.06));
}

float waterMark(vec2 p, float far) { // waves that overlap, round a whirl
    vec2 q = part(p, 10.0, 0.0);
    float wave = length(q - vec2(0.0, 0.55)), arms = sin(3.0 * atan(p.x, p.y) + 16.0 * far);
    return max(min(max(0.017 - abs(wave - 0.30), max(0.015 - abs(wave - 0.20), 0.09 - wave)), q.y - 0.47), min((arms - 0.1) * 0.05, 0.27 - far));
}

float fireMark(vec2 p, float far) { // tongues that lick outward, round a spark
    vec2 q = part(p, 9.0, 1.1 * (far - 0.5));
    float up = clamp((q.y - 0.46) / 0.46, 0.0, 1.0), tongue = 0.34 * sqrt(up + 0.04) * pow(1.0 - up, 1.15) - abs(q.x);
    return max(min(tongue, max(0.03 - tongue, up - 0.62)), (0.5 - sqrt(abs(p.x)) - sqrt(abs(p.y))) * 0.4);
}

float earthMark(vec2 p, float far) { // two squares of walls, round a field
    vec2 q = abs(p);
    float square = max(q.x, q.y), corner = (q.x + q.y) * 0.70710678;
    float field = max(0.02 - abs(square - 0.22), min(0.22 - square, 0.014 - min(q.x, q.y)));
    return max(max(0.024 - abs(square - 0.62), 0.024 - abs(corner - 0.62)), max(field, 0.045 - length(part(p, 8.0, 0.3927) - vec2(0.0, 0.79))));
}

vec3 groundMark(float drawn, float far) {
    float rings = max(0.026 - abs(far - 0.95), 0.012 - abs(far - 0.40));
    return vec3(max(drawn, rings), 0.15, (0.10 + 0.05 * sin(time * 3.0)) * smoothstep(1.0, 0.94, far) * smoothstep(0.1, 0.95, far));
}

// A crescent that is drawn by a blade from its left to its right, and wears away behind it.
vec3 slash(vec2 p, float seed, float phase) {
    float far = length(p), turn = atan(p.x, p.y);
    float head = mix(-2.0, 2.1, 1.0 - pow(1.0 - min(1.0, phase * 2.6), 2.0)), tail = mix(-2.1, 2.1, smoothstep(0.18, 1.0, phase));
    float along = clamp((turn - tail) / max(0.05, head - tail), 0.0, 1.0);
    float wide = 0.46 * pow(along, 0.8) * smoothstep(1.0, 0.86, along) * (1.0 - 0.65 * phase);
    wide *= 0.72 + 0.55 * noise(vec2(turn * 2.2 + seed * 30.0, far * 14.0));
    float depth = min(0.94 - far, far - 0.94 + wide);
    if (turn < tail || turn > head) depth = -0.5;
    return vec3(depth, smoothstep(0.16, 0.03, 0.94 - far) * (1.0 - phase), 0.35 * wide * smoothstep(0.5, 0.9, far) * smoothstep(1.0, 0.92, far));
}

// Seen from the front, with beating wings.
float bat(vec2 p, float seed) {
    float side = abs(p.x), head = 0.15 - length(p - vec2(0.0, 0.14)), ears = 0.36 - p.y - 3.0 * abs(side - 0.09);
    float height = p.y - side * 0.55 * sin(time * 17.0 + seed * 40.0);
    float top = 0.12 + 0.65 * side - 0.80 * side * side, hem = 0.42 * side - 0.40 + 0.17 * abs(sin(side * 9.42));
    return max(min(top - height, height - hem) * 0.7, max(head, min(ears, p.y - 0.14) * 0.4));
}

vec3 shield(vec2 p, float phase) {
    float far = length(p), rim = pow(min(far / 0.93, 1.0), 5.0) * smoothstep(0.96, 0.92, far);
    vec2 cell = p * (3.4 + far * far * 1.8), step = vec2(1.0, 1.7320508);
    vec2 a = mod(cell, step) - step * 0.5, b = mod(cell - step * 0.5, step) - step * 0.5, q = abs(dot(a, a) < dot(b, b) ? a : b);
    float net = smoothstep(0.43, 0.49, max(q.x, dot(q, vec2(0.5, 0.8660254))));
    float wave = pow(0.5 + 0.5 * sin(p.y * 4.0 - time * 3.0), 4.0);
    float gleam = min(0.045 - abs(far - 0.74), 0.42 - abs(atan(p.x, p.y) + 0.85));
    float veil = smoothstep(0.45, 0.95, far) * (0.05 + net * (0.10 + 0.35 * wave)); // whoever stands in the middle stays clear
    return vec3(far > 0.96 ? -0.1 : max(0.028 - abs(far - 0.92), gleam), 0.7, far > 0.96 ? 0.0 : 0.5 * rim + veil);
}

vec3 sprite(int kind, vec2 p, float seed, float phase, inout float opacity) {
    float far = length(p), up = p.y * 0.5 + 0.5, side = abs(p.x), turn = atan(p.x, p.y), thin = 1.0 - opacity;
    switch (kind) {
        case 1: return vec3(-1.0, 0.0, softDisc(p, 1.8)); // Glow
        case 2: return vec3(0.80 - far, smoothstep(0.5, 0.3, length(p - vec2(-0.2, 0.25))), softDisc(p, 3.0)); // Dot
        case 3: { // Spark
            float wide = 0.52 * pow(up, 1.4) * smoothstep(1.0, 0.72, up);
            return vec3(wide - side, smoothstep(0.02, 0.2, wide - side), 0.5 * pow(max(0.0, 1.0 - side), 3.0) * sin(up * 3.1416));
        }
        case 4: return vec3((1.0 - sqrt(side) - sqrt(abs(p.y))) * 0.5, softDisc(p * 2.2, 0.6), softDisc(p, 2.6) * 0.8); // Glint
        case 5: return vec3(star(p), step(p.x, p.y * 0.3), softDisc(p, 2.0) * 0.6); // Star
        case 6: { // Flame
            float depth = flame(p, seed, 1.0 - 0.5 * thin) - thin * 0.14;
            opacity = smoothstep(0.0, 0.12, opacity);
            return vec3(depth, smoothstep(0.0, 0.05, flame(p * 1.55 + vec2(0.0, 0.38), seed, 1.0) - thin * 0.3) * 0.62, softDisc(p, 2.0) * 0.35);
        }
        case 7: { // Smoke
            opacity = smoothstep(0.0, 0.2, opacity);
            return puff(p, seed, thin);
        }
        case 8: { // Petal
            float depth = min(0.62 * sin(3.1416 * pow(up, 0.75)) - side, length(p - vec2(0.0, 1.05)) - 0.24);
            return vec3(depth * 0.8, (0.45 + 0.55 * smoothstep(0.2, 0.9, up)) * (0.6 + 0.4 * smoothstep(0.0, 0.06, side)), 0.0);
        }
        case 9: return vec3(0.45 * (1.0 - p.y * p.y) - side, p.x > 0.03 ? 1.0 : p.x > -0.03 ? 0.2 : 0.5, 0.0); // Leaf
        case 10: { // Snow
            float arm = mod(turn + 0.5236, 1.0472) - 0.5236;
            vec2 q = far * vec2(abs(sin(arm)), cos(arm));
            float depth = min(0.075 - q.x, 0.92 - q.y);
            depth = max(depth, min(0.055 - abs(q.x - (q.y - 0.42) * 0.75), min(0.30 - q.x, q.x)));
            return vec3(max(depth, 0.2 - far), 0.9, softDisc(p, 2.0) * 0.5);
        }
        case 11: { // Ring
            float wide = 0.16 * (1.0 - phase) + 0.006, worn = 0.55 + 0.45 * noise(vec2(turn * 3.0 + seed * 50.0, 1.0));
            return vec3(wide * worn - abs(far - 0.80), smoothstep(0.03, 0.0, abs(far - 0.80 - wide * 0.3)), 0.5 * (1.0 - phase) * smoothstep(0.25, 0.8, far) * smoothstep(1.0, 0.8, far));
        }
        case 12: return slash(p, seed, phase); // Slash
        case 13: return vec3(sigil(p), 0.15, (0.10 + 0.05 * sin(time * 3.0)) * smoothstep(1.0, 0.94, far) * smoothstep(0.1, 0.95, far)); // Sigil
        case 14: return shield(p, phase); // Shield
        case 15: return vec3(min(0.31 - abs(p.y + side * 0.9 - 0.32), 0.80 - side) * 0.8, 0.35 + 0.45 * smoothstep(-0.4, 0.5, p.y), softDisc(p, 2.0) * 0.4); // Arrow
        case 16: { // Swirl
            float arms = sin(3.0 * turn + 9.0 * pow(far, 0.6) - time * 5.0) + 0.5 * (noise(p * 5.0 + seed * 9.0) - 0.5);
            float depth = min((arms - 0.15 - 0.6 * (1.0 - far)) * 0.12, 0.86 - far);
            return vec3(max(depth, 0.035 - abs(far - 0.90)), smoothstep(0.03, 0.09, depth), 0.75 * smoothstep(1.0, 0.86, far) * smoothstep(0.1, 0.9, far));
        }
        case 17: { // Rays
            float beam = sin(turn * 5.0 + seed * 30.0 + time * 0.5) * 0.5 + sin(turn * 8.0 - time * 0.8 + seed * 70.0) * 0.5;
            return vec3(-1.0, 0.0, smoothstep(0.0, 0.35, beam) * pow(max(0.0, 1.0 - far), 1.3) * 0.85 + softDisc(p, 3.0) * 0.6);
        }
        case 18: { // Lantern
            float wide = 0.42 + 0.20 * up - 0.55 * pow(max(0.0, up - 0.62) / 0.38, 3.0);
            float depth = min(wide - side, min(0.92 - p.y, p.y + 0.72)), rib = smoothstep(0.02, 0.05, abs(mod(p.x / wide + 0.33, 0.66) - 0.33));
            return vec3(depth * 0.8, smoothstep(0.75, 0.1, up) * 0.75 * mix(0.6, 1.0, rib), softDisc(p * 0.95 + vec2(0.0, 0.15), 1.6) * 0.5);
        }
        case 19: { // Burst
            float spikes = turn * 1.7507 + seed * 20.0, luck = chance(mod(floor(spikes), 11.0) + seed * 50.0);
            float reach = mix(0.34, 0.62 + 0.38 * luck, pow(1.0 - abs(fract(spikes) * 2.0 - 1.0), 1.6));
            float hole = max(0.0, phase * 1.5 - 0.45);
            return vec3(min(reach - far, far - hole) * 0.6, smoothstep(0.05, 0.22, (reach * 0.75 - far) * 0.6), softDisc(p, 2.0) * 0.6 * (1.0 - phase));
        }
        case 20: { // Crescent
            float depth = min(0.95 - far, length(p + vec2(0.0, 0.42)) - 0.98);
            return vec3(depth, smoothstep(0.14, 0.05, 0.95 - far) * smoothstep(0.02, 0.1, depth), 0.5 * smoothstep(1.0, 0.9, far) * smoothstep(-0.15, 0.4, depth + p.y * 0.3));
        }
        case 21: return vec3((0.72 - side) * 0.5, smoothstep(0.5, 0.15, side), 0.55 * pow(max(0.0, 1.0 - side), 1.5)); // Ribbon
        case 22: { // Streaks
            float wear = noise(vec2(p.x * 5.0 + seed * 40.0, up * 1.3 - time * 1.5)) * 0.6 + noise(vec2(p.x * 13.0, up * 2.0 + seed * 9.0)) * 0.4;
            float depth = min((up * 1.25 - wear - thin * 0.6) * 0.35, (1.0 - side) * 0.5);
            return vec3(depth, smoothstep(0.55, 0.95, p.x) * up, 0.3 * up * (1.0 - side));
        }
        case 23: { // Pillar
            float strand = noise(vec2(p.x * 6.0 + seed * 30.0, up * 1.4 - time * 2.2)), fall = pow(1.0 - up, 1.2);
            float foot = p.y + 0.99 - 0.14 * (1.0 - sqrt(max(0.0, 1.0 - p.x * p.x))); // round, as on the ground
            float end = 0.28 * smoothstep(0.7, 0.98, up); // the last strands run out, too
            float depth = min((strand - 0.72 - end + 0.42 * fall) * 0.3, min((0.82 - side) * 0.3, foot));
            return vec3(depth, 0.35 * fall, sqrt(max(0.0, 1.0 - side)) * fall * 0.5 * smoothstep(0.0, 0.03, foot));
        }
        case 24: return groundMark(metalMark(p, far), far); // MetalMark
        case 25: return groundMark(woodMark(p, far), far); // WoodMark
        case 26: return groundMark(waterMark(p, far), far); // WaterMark
        case 27: return groundMark(fireMark(p, far), far); // FireMark
        case 28: return groundMark(earthMark(p, far), far); // EarthMark
        case 29: return water(p, seed, phase); // Water
        case 30: return vec3(bat(p, seed), 0.0, 0.0); // Bat
    }
    return vec3(-1.0, 0.0, 0.0);
}
