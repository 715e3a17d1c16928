// The light of a scene: sun, shadow, lamps and ambient. Colors come in as seen on screen and leave the same way.
#include "shared/air"
uniform vec3 sunWay;
uniform vec3 sunColor;
uniform vec3 shadeLow;
uniform vec3 shadeHigh;
uniform vec3 rimColor;
uniform mat4 shadowView;
uniform sampler2D shadowMap;
uniform vec4 shadowNumbers; // texels a side, taps a side, world size of a texel, strength
uniform vec4 lampPlace[7]; // w is 1 / reach
uniform vec3 lampColor[7]; // black for those that aren't there

vec3 inShadowMap(vec3 world, vec3 normal) { return (shadowView * vec4(world + normal * shadowNumbers.z * 2.0, 1.0)).xyz * 0.5 + 0.5; }

// Shadows grow faint towards the rim of their picture.
float shadowStrength(vec3 p) {
    vec2 off = abs(p.xy - 0.5);
    return clamp(8.0 - max(off.x, off.y) * 16.0, 0.0, 1.0) * step(p.z, 1.0) * shadowNumbers.w;
}

#ifdef SPARING
// How much of the sun comes through at a place of the shadow picture.
float sunlightAt(vec3 p) {
    vec2 at = p.xy * shadowNumbers.x - 0.5, part = fract(at);
#ifdef GL_ARB_texture_gather
    vec4 open = step(p.z, textureGather(shadowMap, p.xy).wzxy);
#else
    ivec2 first = ivec2(at);
    vec4 open = step(p.z, vec4(
        texelFetch(shadowMap, first, 0).r, texelFetch(shadowMap, first + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, first + ivec2(0, 1), 0).r, texelFetch(shadowMap, first + ivec2(1, 1), 0).r));
#endif
    vec2 rows = mix(open.xz, open.yw, part.x);
    return mix(1.0, mix(rows.x, rows.y, part.y), shadowStrength(p));
}

// Close to the powers of 2.2 below, at a fraction of their cost.
vec3 toLight(vec3 paint) { return paint * paint * (0.8 + 0.2 * paint); }

vec3 toScreen(vec3 light) {
    vec3 root = sqrt(max(light, 0.0) / (light * 0.28 + 0.88));
    return root * (1.145 - 0.145 * root);
}
#else
// The same with soft edges: whole taps in the middle and parts of taps at the rim keep them smooth.
float sunlightAt(vec3 p) {
    float strength = shadowStrength(p);
    if (strength <= 0.0) return 1.0;
    int taps = int(shadowNumbers.y);
    vec2 at = p.xy * shadowNumbers.x - 0.5 * float(taps - 1);
    vec2 part = fract(at - 0.5);
    ivec2 first = ivec2(floor(at - 0.5));
    float open = 0.0;
    if (taps >= 4) { // most places are all in light or all in shade, which every other texel tells
        float all = 0.0, seen = 0.0;
        for (int y = 0; y <= taps; y += 2)
            for (int x = 0; x <= taps; x += 2, all++) seen += step(p.z, texelFetch(shadowMap, first + ivec2(x, y), 0).r);
        if (seen == 0.0 || seen == all) return mix(1.0, seen / all, strength);
    }
    for (int y = 0; y <= taps; y++) {
        float row = y == 0 ? 1.0 - part.y : y == taps ? part.y : 1.0;
        for (int x = 0; x <= taps; x++) {
            float weight = x == 0 ? 1.0 - part.x : x == taps ? part.x : 1.0;
            open += row * weight * step(p.z, texelFetch(shadowMap, first + ivec2(x, y), 0).r);
        }
    }
    return mix(1.0, open / float(taps * taps), strength);
}

vec3 toLight(vec3 paint) { return pow(paint, vec3(2.2)); }

vec3 toScreen(vec3 light) { return pow(light / (light * 0.28 + 0.88), vec3(1.0 / 2.2)); }
#endif

float sunlight(vec3 world, vec3 normal) { return sunlightAt(inShadowMap(world, normal)); }

// A fixed number of rounds, which the compiler writes out: a processor is slow to fetch values by a running number.
vec3 lamps(vec3 world, vec3 normal) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 7; i++) {
        vec3 way = lampPlace[i].xyz - world;
        float square = dot(way, way) + 1e-6, near = max(0.0, 1.0 - square * lampPlace[i].w * lampPlace[i].w);
        sum += lampColor[i] * (near * near * (0.55 + 0.45 * dot(normal, way) * inversesqrt(square)));
    }
    return sum;
}
