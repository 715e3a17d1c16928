// Takes color out of the picture, or with a saturation above 1 adds to it.
#include "shared/pass"
#ifndef VERTEX
uniform float _Saturation; uniform float _R; uniform float _G; uniform float _B;

void main() {
    vec4 seen = texture(frame, uv);
    result = vec4(mix(vec3(dot(seen.rgb, vec3(_R, _G, _B))), seen.rgb, _Saturation), seen.a);
}
#endif
