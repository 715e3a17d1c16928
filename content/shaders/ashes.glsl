// A body that chars (_FadeRate) and then crumbles away (_Threshold), glowing along the edges of what is left.
#ifdef VERTEX
#include "shared/instance"
out vec3 world; out vec3 normal; out vec4 color;

void main() {
    world = toWorld(corner);
    normal = turnToWorld(cornerNormal);
    color = instanceColor();
    gl_Position = camera * vec4(world, 1.0);
}
#else
#include "shared/light"
#include "shared/noise"
in vec3 world; in vec3 normal; in vec4 color;
uniform float _FadeRate; uniform float _Threshold; uniform vec4 ember;
out vec4 result;

void main() {
    vec2 at = vec2(world.x + world.z * 0.7, world.y + world.z * 0.4);
    float grain = blotches(at * 4.0) * 0.7 + blotches(at * 13.0) * 0.3, left = grain - (_Threshold * 1.15 - 0.12);
    if (left < 0.0) discard;
    vec3 n = normalize(normal), paint = mix(color.rgb, vec3(0.27, 0.24, 0.26) * (0.6 + grain), _FadeRate);
    vec3 light = toLight(paint) * (mix(shadeLow, shadeHigh, n.y * 0.5 + 0.5) + sunColor * smoothstep(-0.06, 0.5, dot(n, -sunWay)));
    float crack = smoothstep(0.035, 0.0, abs(grain - 0.5)) * _FadeRate * 0.8, edge = smoothstep(0.1, 0.02, left);
    vec3 seen = mix(toScreen(light), ember.rgb + edge * edge * 0.35, max(crack, edge));
    result = vec4(mix(seen, mistColor, mistAt(world)), 1.0);
}
#endif
