// A picture as it is, over the whole view.
#ifdef VERTEX
#include "shared/screen"
#else
in vec2 uv;
uniform sampler2D frame;
out vec4 result;

void main() { result = texture(frame, uv); }
#endif
