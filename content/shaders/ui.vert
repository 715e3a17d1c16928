#version 330
// The interface: quads in pixels, counted from the lower left corner.

layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color; // premultiplied
layout(location = 3) in vec4 paint; // slot, kind, grey, glow

uniform vec2 size;

out vec2 at;
out vec4 ink;
flat out vec4 how;

void main()
{
    at = texel;
    ink = color;
    how = paint;
    gl_Position = vec4(place / size * 2.0 - 1.0, 0.0, 1.0);
}
