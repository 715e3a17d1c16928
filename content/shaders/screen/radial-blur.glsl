// Smears the picture away from a point, the more the further from it.
#include "shared/pass"
#ifndef VERTEX
uniform float _CenterX; uniform float _CenterY; uniform float _Strength;

void main() {
    const int Taps = 5;
    vec2 way = vec2(_CenterX, _CenterY) - uv;
    vec2 stride = way * (_Strength * 0.16 / float(Taps) * smoothstep(0.03, 0.35, length(way)));
    // Neighbouring pixels begin at different places, so that few taps leave no ghosts.
    float start = fract(dot(floor(gl_FragCoord.xy), vec2(0.5, 0.25)));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < Taps; i++) sum += texture(frame, uv + stride * (float(i) + start));
    result = sum / float(Taps);
}
#endif
