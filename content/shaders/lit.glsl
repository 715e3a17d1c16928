// The usual surface: clear bands of warm light, cool shade, a rim of light. finish.x glows by itself, finish.y shines.
#ifdef VERTEX
#include "shared/instance"
out vec3 world; out vec3 normal; out vec4 color; out vec2 uv; flat out vec2 surface;

void main() {
    world = toWorld(corner);
    normal = turnToWorld(cornerNormal);
    color = instanceColor();
    uv = cornerUv;
    surface = finish;
    gl_Position = camera * vec4(world, 1.0);
}
#else
#include "shared/light"
#include "shared/fade"
in vec3 world; in vec3 normal; in vec4 color; in vec2 uv; flat in vec2 surface;
uniform sampler2D picture; uniform float glowInAlpha;
out vec4 result;

void main() {
    vec4 paint = color * texture(picture, vec2(uv.x, 1.0 - uv.y));
    fade(paint.a);
    vec3 n = normalize(normal), view = normalize(eye - world);
    float facing = dot(n, -sunWay);
    float band = smoothstep(-0.06, 0.22, facing) * 0.72 + smoothstep(0.45, 0.75, facing) * 0.28;
    float turning = smoothstep(-0.30, 0.02, facing) * smoothstep(0.40, 0.05, facing); // where light gives way to shade, color is richest
    float open = facing > -0.30 ? sunlight(world, n) : 0.0;
    band *= open;
    vec3 albedo = pow(paint.rgb, vec3(2.2));
    vec3 light = albedo * (mix(shadeLow, shadeHigh, n.y * 0.5 + 0.5) + sunColor * band + lamps(world, n));
    light += albedo * albedo * sunColor * vec3(0.40, 0.15, 0.12) * turning * open;
    float rim = pow(1.0 - max(dot(n, view), 0.0), 3.0) * smoothstep(-0.2, 0.6, n.y + 0.35);
    light += rimColor * rim * (0.35 + 0.65 * band);
    float shine = pow(max(dot(n, normalize(view - sunWay)), 0.0), 36.0);
    light += surface.y * (sunColor * band * smoothstep(0.25, 0.6, shine) + shadeHigh * 0.5 * smoothstep(0.4, 0.9, dot(reflect(-view, n), vec3(0.0, 1.0, 0.0)))) * (albedo * 1.1 + 0.05);
    light = mix(light, albedo * (1.0 + surface.x), min(surface.x, 1.0));
    result = vec4(mix(toScreen(light), mistColor, mistAt(world) * (1.0 - 0.5 * min(surface.x, 1.0))), 1.0 - glowInAlpha * min(surface.x, 1.0));
}
#endif
