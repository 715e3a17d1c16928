// Depth alone, seen from the sun.
#ifdef VERTEX
#include "shared/instance"
out float opacity;
void main() { opacity = lowColor.a; gl_Position = camera * vec4(toWorld(corner), 1.0); }
#else
#include "shared/fade"
in float opacity;
void main() { fade(opacity); }
#endif
