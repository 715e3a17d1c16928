// Light in the shape of a part: bright at its rim (_AllPower), with wisps that stream over it (_LightPower).
// _MainTex_ST and _Distort_ST say how many wisps there are across and along (x, y), and how far they have moved (z, w).
#ifdef VERTEX
#include "shared/instance"
out vec3 world; out vec3 normal; out vec4 color; out vec2 uv;

void main() {
    world = toWorld(corner);
    normal = turnToWorld(cornerNormal);
    color = instanceColor();
    uv = vec2(corner.x + corner.z * 0.6, cornerUv.y);
    gl_Position = camera * vec4(world, 1.0);
}
#else
#include "shared/air"
#include "shared/noise"
in vec3 world; in vec3 normal; in vec4 color; in vec2 uv;
uniform float _AllPower; uniform float _LightPower; uniform float thinsUpward; uniform vec4 _MainTex_ST; uniform vec4 _Distort_ST;
out vec4 result;

void main() {
    float aside = 1.0 - abs(dot(normalize(normal), normalize(eye - world)));
    float bend = blotches(uv * _Distort_ST.xy + _Distort_ST.zw) - 0.5;
    float wisps = smoothstep(0.5, 0.62, blotches(uv * _MainTex_ST.xy + _MainTex_ST.zw + bend) - uv.y * 0.45 * thinsUpward + 0.2 * thinsUpward);
    float light = (aside * aside * _AllPower + wisps * _LightPower) * (1.0 - uv.y * thinsUpward);
    light *= 1.0 - thinsUpward * step(0.8, abs(normal.y)); // a wall has neither floor nor lid
    float cover = clamp(light, 0.0, 1.0) * color.a * (1.0 - mistAt(world));
    result = vec4((color.rgb + 0.15 * light * light) * cover, cover * 0.75);
}
#endif
