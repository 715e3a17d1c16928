// The grown back faces of a mesh: a thin dark line round it that is equally wide near and far.
#ifdef VERTEX
#include "shared/instance"
#include "shared/air"
uniform float outlineWidth;
out vec4 color;

void main() {
    vec3 world = toWorld(corner);
    vec4 paint = instanceColor();
    color = vec4(mix(vec3(0.06, 0.035, 0.05) + paint.rgb * 0.26, mistColor, mistAt(world)), paint.a);
    float depth = (camera * vec4(world, 1.0)).w;
    gl_Position = camera * vec4(world + turnToWorld(cornerGrow) * outlineWidth * depth, 1.0);
}
#else
#include "shared/fade"
in vec4 color;
out vec4 result;

void main() {
    fade(color.a);
    result = vec4(color.rgb, 1.0);
}
#endif
