// Ink that runs over the picture from its rim; _Cutoff says how much is left free.
#ifdef VERTEX
#include "shared/screen"
#else
#include "shared/noise"
in vec2 uv;
uniform sampler2D frame; uniform float _Cutoff; uniform float aspect;
out vec4 result;

void main() {
    vec2 at = (uv - 0.5) * vec2(aspect, 1.0);
    float far = length(at) / length(vec2(aspect, 1.0) * 0.5) * 0.7 + blotches(at * 5.0) * 0.2 + blotches(at * 19.0) * 0.06;
    float inked = far - (_Cutoff * 1.1 - 0.02);
    float cover = 0.45 * smoothstep(-0.09, -0.02, inked) + 0.55 * smoothstep(-0.006, 0.006, inked);
    result = mix(texture(frame, uv), vec4(0.05, 0.055, 0.08, 1.0), cover);
}
#endif
