// The last touch: light spills over, shade turns a little cooler and light warmer, corners darken.
#ifdef VERTEX
#include "shared/screen"
#else
in vec2 uv;
uniform sampler2D frame; uniform sampler2D glow;
uniform float spill = 1.1; uniform float warmth = 0.06; uniform float corners = 0.30;
out vec4 result;

void main() {
    vec4 before = texture(frame, uv);
    vec3 color = 1.0 - (1.0 - before.rgb) * (1.0 - texture(glow, uv).rgb * spill);
    float light = dot(color, vec3(0.30, 0.59, 0.11));
    color += warmth * mix(vec3(-0.4, -0.1, 0.7), vec3(0.8, 0.25, -0.6), smoothstep(0.1, 0.8, light)) * (1.0 - light);
    color = mix(vec3(light), color, 1.08);
    vec2 off = uv - 0.5;
    color *= 1.0 - corners * smoothstep(0.12, 0.62, dot(off, off) * 1.25);
    result = vec4(color, before.a);
}
#endif
