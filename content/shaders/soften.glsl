// Half of a wide blur, along one direction. The first half takes only what glows, which the missing opacity tells.
#ifdef VERTEX
#include "shared/screen"
#else
in vec2 uv;
uniform sampler2D frame; uniform vec2 stride; uniform float onlyGlow;
out vec4 result;

void main() {
    vec3 sum = vec3(0.0);
    float weights = 0.0;
    for (int i = -4; i <= 4; i++) {
        float weight = exp(-float(i * i) / 6.0);
        vec4 color = texture(frame, uv + stride * float(i) * 2.7);
        sum += color.rgb * weight * mix(1.0, 1.0 - color.a, onlyGlow);
        weights += weight;
    }
    result = vec4(sum / weights, 1.0);
}
#endif
