// Sends red, green and blue each through a curve.
#include "shared/pass"
#ifndef VERTEX
uniform sampler2D _CurveMap;

float through(float value) { return texelFetch(_CurveMap, ivec2(value * 255.0 + 0.5, 0), 0).r; }

void main() {
    vec4 seen = texture(frame, uv);
    result = vec4(through(seen.r), through(seen.g), through(seen.b), seen.a);
}
#endif
