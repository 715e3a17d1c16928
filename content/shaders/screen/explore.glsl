// A ring that pushes the picture outward and gleams on its crest.
#include "shared/pass"
#ifndef VERTEX
uniform vec4 center; // where, how high, and the ring's radius
uniform float Power; // how narrow the ring is

void main() {
    vec2 way = wayFrom(center.xy);
    float far = length(way) + 1e-5, crest = hump((far - center.w) * Power) * center.z * smoothstep(0.0, 0.08, far);
    result = frameBeside(-way / far * crest) + vec4(vec3(crest * 3.0), 0.0);
}
#endif
