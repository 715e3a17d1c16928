// The usual surface: clear bands of warm light, cool shade, a rim of light. finish.x glows by itself, finish.y shines.
// With LIT_AT_CORNERS only the bands and the shadow are left to the pixels.
#include "shared/light"
#include "shared/touch"

// What a point sends to the eye in the shade, what the full sun adds, and what it adds where light gives way to shade.
struct Light { vec3 shade; vec3 sun; vec3 turning; };

Light lightOf(vec3 world, vec3 n, vec3 paint, vec2 surface) {
    vec3 albedo = toLight(paint), view = normalize(eye - world), gloss = surface.y * (albedo * 1.1 + 0.05);
    float facing = dot(n, -sunWay), toEye = dot(n, view), aside = 1.0 - max(toEye, 0.0), lit = 1.0 - min(surface.x, 1.0);
    vec3 rim = rimColor * (aside * aside * aside * smoothstep(-0.2, 0.6, n.y + 0.35));
    float gleam = smoothstep(0.9622, 0.9859, dot(n, normalize(view - sunWay)));
    float skyGleam = 0.5 * smoothstep(0.4, 0.9, 2.0 * toEye * n.y - view.y);
    float turning = smoothstep(-0.30, 0.02, facing) * smoothstep(0.40, 0.05, facing); // there color is richest

    vec3 shade = albedo * (mix(shadeLow, shadeHigh, n.y * 0.5 + 0.5) + lamps(world, n)) + rim * 0.35 + gloss * shadeHigh * skyGleam;
    return Light(
        mix(albedo * (1.0 + surface.x), shade, lit),
        (sunColor * (albedo + gloss * gleam) + rim * 0.65) * lit,
        albedo * albedo * sunColor * vec3(0.40, 0.15, 0.12) * (turning * lit));
}

float mistOver(vec3 world, float glow) { return mistAt(world) * (1.0 - 0.5 * min(glow, 1.0)); }

#if defined(LIT_AT_CORNERS) && !defined(PICTURE)
#define CORNERS
#endif

#ifdef VERTEX
#include "shared/instance"
#ifdef CORNERS
out vec4 shadeAndFacing; out vec4 sunAndOpacity; out vec3 inShadow;
#else
out vec3 world; out vec3 normal; centroid out vec4 color; out vec2 uv; out float corners; flat out vec2 surface;
#endif

void main() {
    vec3 place = toWorld(corner), n = turnToWorld(cornerNormal);
    vec4 paint = instanceColor();
    gl_Position = camera * vec4(place, 1.0);
#ifdef CORNERS
    Light light = lightOf(place, n, paint.rgb, finish);
    vec3 dim = light.shade + light.turning * 0.7, shade = touched(toScreen(dim));
    float mist = mistOver(place, finish.x), corners = cornersAt(gl_Position.xy / max(gl_Position.w, 0.01));
    shadeAndFacing = vec4(mix(shade, mistColor, mist) * corners, dot(n, -sunWay));
    sunAndOpacity = vec4((touched(toScreen(dim + light.sun)) - shade) * ((1.0 - mist) * corners), paint.a);
    inShadow = inShadowMap(place, n);
#else
    world = place;
    normal = n;
    color = paint;
    uv = cornerUv;
    surface = finish;
    corners = cornersAt(gl_Position.xy / max(gl_Position.w, 0.01));
#endif
}
#else
#include "shared/fade"
out vec4 result;

// Two steps from the shade to the full sun; the first takes this share of the way. Written as factors, since pixels pay dearly for a
// division, which smoothstep has.
float band(float facing, float first) {
    vec2 way = clamp(vec2(facing * 3.571429 + 0.214286, facing * 3.333333 - 1.5), 0.0, 1.0);
    return dot(way * way * (3.0 - 2.0 * way), vec2(first, 1.0 - first));
}

#ifdef CORNERS
in vec4 shadeAndFacing; in vec4 sunAndOpacity; in vec3 inShadow;

void main() {
    fade(sunAndOpacity.w); // these colors are the screen's already, where the same step of light looks larger
    result = vec4(shadeAndFacing.rgb + sunAndOpacity.rgb * (band(shadeAndFacing.w, 0.8) * sunlightAt(inShadow)), 1.0);
}
#else
in vec3 world; in vec3 normal; centroid in vec4 color; in vec2 uv; in float corners; flat in vec2 surface;
uniform sampler2D picture; uniform float glowInAlpha;

void main() {
    vec4 paint = color;
#ifdef PICTURE
    paint *= texture(picture, vec2(uv.x, 1.0 - uv.y));
#endif
    fade(paint.a);
    vec3 n = normalize(normal);
    float facing = dot(n, -sunWay), open = facing > -0.30 ? sunlight(world, n) : 0.0;
    Light parts = lightOf(world, n, paint.rgb, surface);
    vec3 light = parts.shade + (parts.sun * band(facing, 0.72) + parts.turning) * open;
    result = vec4(mix(touched(toScreen(light)), mistColor, mistOver(world, surface.x)) * corners, 1.0 - glowInAlpha * min(surface.x, 1.0));
}
#endif
#endif
