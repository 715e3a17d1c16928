// Draws the picture in towards a point, in ripples.
#include "shared/pass"
#ifndef VERTEX
uniform vec4 _RPQ; // the radius that is seized, how strongly, and how many ripples run over it
uniform vec4 _Center;

void main() {
    vec2 way = wayFrom(_Center.xy);
    float part = length(way) / max(_RPQ.x, 1e-4), pull = hump(part) * _RPQ.y;
    result = frameBeside(way * pull * (0.75 + 0.25 * cos(part * _RPQ.z * 6.2831853)));
    result.rgb *= 1.0 - 0.45 * clamp(pull, 0.0, 1.0);
}
#endif
