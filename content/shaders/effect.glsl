// Effects: every square shows one of the drawings in shared/sprites, crisp at any size. What is made of light covers some of what
// is behind it and brightens it at the same time, so that it can be read on bright ground; all else gets a dark edge.
// SPRITE is the number of the drawing, so that no pixel pays for all the others.
#ifndef SPRITE
#define SPRITE 0
#endif
#ifdef VERTEX
#include "shared/air"
#include "shared/instance"
out float mist; out vec4 color; out vec2 uv; out float phase; flat out float seed;

void main() {
    vec3 world = toWorld(corner);
    mist = mistAt(world);
    color = cornerColor * lowColor;
#ifdef SOFT_CLIP
    color.a *= insideClip(world.xy);
#endif
    uv = cornerUv;
    seed = cornerGrow.y; // a number from 0 to 1 that makes it one of a kind
    phase = cornerGrow.z; // how much of its life is over
    gl_Position = camera * vec4(world, 1.0);
}
#else
#include "shared/air"
#include "shared/sprites"
in float mist; in vec4 color; in vec2 uv; in float phase; flat in float seed;
uniform sampler2D picture;
uniform float glowing;
out vec4 result;

void main() {
    if (SPRITE == 0) {
        vec4 paint = color * texture(picture, vec2(uv.x, 1.0 - uv.y));
        result = vec4(mix(paint.rgb, mistColor, mist * (1.0 - glowing)) * mix(1.0, paint.a, glowing), paint.a * (1.0 - 0.6 * glowing));
        return;
    }
    float opacity = color.a;
    vec3 drawn = sprite(SPRITE, uv * 2.0 - 1.0, seed, phase, opacity);
    float depth = drawn.x, pixel = clamp(fwidth(depth), 1e-4, 0.2);
    float body = (SPRITE == 7 ? smoothstep(0.0, 0.26, depth) : smoothstep(-pixel, pixel, depth)) * opacity; // smoke has no edge, and water no dark one
    float halo = clamp(drawn.z, 0.0, 1.0) * opacity;
    if (glowing > 0.5) {
        vec3 paint = mix(color.rgb * mix(color.rgb, vec3(1.0), 0.45), color.rgb, smoothstep(0.0, 0.10, depth));
        paint = mix(paint, vec3(1.0), drawn.y * 0.8);
        float clear = 1.0 - mist;
        result = vec4((paint * body + color.rgb * halo * (1.0 - body)) * clear, body * 0.86 * clear);
        return;
    }
    float edge = clamp(pixel * 1.5, 0.035, 0.09);
    vec3 shade = SPRITE == 7 ? vec3(0.84, 0.82, 0.90) : vec3(0.70, 0.68, 0.78);
    vec3 paint = mix(color.rgb * shade, mix(color.rgb, vec3(1.0), 0.25), drawn.y);
    if (SPRITE != 7 && SPRITE != 29) paint = mix(color.rgb * 0.25 + vec3(0.04, 0.02, 0.03), paint, smoothstep(edge - pixel, edge + pixel, depth));
    result = vec4(mix(mix(color.rgb, paint, step(0.001, body)), mistColor, mist), max(body, halo));
}
#endif
