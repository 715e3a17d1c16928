// Color times picture without any light, for effects; with mist, so that far effects don't stand out.
#ifdef VERTEX
#include "shared/instance"
out vec3 world; out vec4 color; out vec2 uv;

void main() {
    world = toWorld(corner);
    color = instanceColor();
    uv = cornerUv;
    gl_Position = camera * vec4(world, 1.0);
}
#else
#include "shared/air"
in vec3 world; in vec4 color; in vec2 uv;
uniform sampler2D picture;
uniform float additive;
out vec4 result;

void main() {
    vec4 paint = color;
#ifdef PICTURE
    paint *= texture(picture, vec2(uv.x, 1.0 - uv.y));
#endif
    float mist = mistAt(world);
    result = vec4(mix(paint.rgb, mistColor, mist * (1.0 - additive)), paint.a * (1.0 - mist * additive));
}
#endif
