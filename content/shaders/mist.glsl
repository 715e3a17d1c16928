// Banks of mist and cloud: dense in the middle, gone at the rim.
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
#include "shared/air"
in vec3 world; in vec3 normal; in vec4 color;
out vec4 result;

void main() {
    float facing = abs(dot(normalize(normal), normalize(eye - world)));
    result = vec4(mix(color.rgb, mistColor, mistAt(world) * 0.5), color.a * smoothstep(0.05, 0.95, facing));
}
#endif
