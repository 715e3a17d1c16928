// Turns light into dark and each color into its opposite.
#include "shared/pass"
#ifndef VERTEX
uniform float _M;

void main() {
    vec4 seen = texture(frame, uv);
    result = vec4(mix(seen.rgb, 1.0 - seen.rgb, _M), seen.a);
}
#endif
