// Brightens the picture by a color, as far as that is opaque.
#include "shared/pass"
#ifndef VERTEX
uniform vec4 _Color;

void main() { result = texture(frame, uv) + vec4(_Color.rgb * _Color.a, 0.0); }
#endif
