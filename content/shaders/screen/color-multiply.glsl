// Shows the picture as through colored glass.
#include "shared/pass"
#ifndef VERTEX
uniform vec4 _Color;

void main() { result = texture(frame, uv) * vec4(mix(vec3(1.0), _Color.rgb, _Color.a), 1.0); }
#endif
