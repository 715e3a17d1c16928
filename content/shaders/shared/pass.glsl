// What every pass over a camera's picture begins with; it goes on with its own main, outside of VERTEX.
#ifdef VERTEX
#include "shared/screen"
#else
in vec2 uv;
uniform sampler2D frame;
uniform vec2 pixel; // its size as a part of the picture
out vec4 result;

// From a point to this pixel, in widths of the picture, so that circles are round.
vec2 wayFrom(vec2 center) { return (uv - center) * vec2(1.0, pixel.x / pixel.y); }

// The picture as it is some way further on, given in its widths.
vec4 frameBeside(vec2 way) { return texture(frame, uv + way * vec2(1.0, pixel.y / pixel.x)); }

// 1 at 0, falling smoothly to 0 at -1 and 1.
float hump(float x) { return smoothstep(1.0, 0.0, abs(x)); }
#endif
