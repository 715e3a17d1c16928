// Adds a little light for every surface, so that what is drawn many times over stands out.
#ifdef VERTEX
#include "shared/instance"

void main() {
    gl_Position = camera * vec4(toWorld(corner), 1.0);
}
#else
out vec4 result;

void main() {
    result = vec4(0.16, 0.07, 0.03, 1.0);
}
#endif
