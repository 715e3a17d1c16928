// Water by night: small waves that mirror the sky, a road of moonlight, and streaks below the lamps.
#ifdef VERTEX
#include "shared/instance"
out vec3 world; out vec4 color; out vec3 place;

void main() {
    world = toWorld(corner);
    color = instanceColor();
    gl_Position = camera * vec4(world, 1.0);
    place = gl_Position.xyw;
}
#else
#include "shared/light"
#include "shared/touch"
in vec3 world; in vec4 color; in vec3 place;
uniform float time; uniform vec4 skyLow; uniform vec4 skyHigh; uniform vec4 moonColor; uniform vec3 moonWay; uniform float waves;
out vec4 result;

#ifdef SPARING
// Close to the true ones, at a fraction of their cost.
float swell(float angle) {
    float away = abs(fract(angle * 0.15915494) * 2.0 - 1.0);
    return away * away * (6.0 - 4.0 * away) - 1.0;
}

float gleam(float facing, float sharpness) {
    float near = max(0.0, 1.0 - (1.0 - facing) * sharpness * 0.125);
    near *= near;
    near *= near;
    return near * near;
}
#else
float swell(float angle) { return cos(angle); }
float gleam(float facing, float sharpness) { return pow(max(facing, 0.0), sharpness); }
#endif

vec2 slope(vec2 at) {
    vec2 sum = vec2(0.0);
    sum += vec2(0.8, 0.6) * swell(dot(at, vec2(0.8, 0.6)) * 0.9 + time * 0.7);
    sum += vec2(-0.5, 0.87) * swell(dot(at, vec2(-0.5, 0.87)) * 1.7 + time * 1.1);
    sum += vec2(0.96, -0.28) * swell(dot(at, vec2(0.96, -0.28)) * 3.1 - time * 1.6);
    sum += vec2(0.2, 0.98) * swell(dot(at, vec2(0.2, 0.98)) * 5.3 + time * 2.1 + sum.x * 2.0);
    return sum;
}

void main() {
    vec3 view = normalize(world - eye);
    vec2 wave = slope(world.xz) * waves;
    vec3 normal = normalize(vec3(wave.x, 1.0, wave.y));
    vec3 mirrored = reflect(view, normal);
    mirrored.y = abs(mirrored.y);
    float aside = 1.0 - max(dot(-view, normal), 0.0), flatness = aside * aside * aside;
    vec3 light = mix(color.rgb, mix(skyLow.rgb, skyHigh.rgb, sqrt(mirrored.y)), 0.25 + 0.75 * flatness);
    float moon = gleam(dot(mirrored, normalize(moonWay)), 90.0);
    light += moonColor.rgb * (smoothstep(0.1, 1.0, moon) * 0.9 + moon * 0.2) * min(1.0, 0.12 + flatness * 1.6);
    for (int i = 0; i < 7; i++) {
        vec3 way = lampPlace[i].xyz - world;
        float streak = gleam(dot(mirrored, way) * inversesqrt(dot(way, way)), 50.0);
        light += lampColor[i] * (streak * 0.35 / (1.0 + dot(way, way) * 0.002));
    }
    result = vec4(mix(light, mistColor, mistAt(world)) * cornersAt(place.xy / place.z), 1.0);
}
#endif
