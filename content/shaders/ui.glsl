// The interface: quads in pixels, counted from the lower left corner, their colors multiplied by their opacity.
// Nearly all of them only multiply a picture by a color. The software driver has a quick way for upright ones whose shader does nothing
// else, so whatever takes more stands under ELABORATE.
#ifdef VERTEX
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 paint; // slot, kind, grey, glow

uniform vec2 size;
uniform float up; // -1 where the first row is the upper one

out vec4 ink; // before the other, or the driver's quick way mistakes that for the color
out vec2 at;
#ifdef ELABORATE
out vec4 how; // alike at all corners, but without "flat", which would keep the driver from its quick way
#endif

void main()
{
    at = texel;
    ink = color;
#ifdef ELABORATE
    how = paint;
#endif
    gl_Position = vec4((place / size * 2.0 - 1.0) * vec2(1.0, up), 0.0, 1.0);
}
#else
in vec4 ink;
in vec2 at;

uniform sampler2D picture;

out vec4 result;

#if defined(ONLY_PICTURE)
void main() { result = texture(picture, at); }
#elif defined(ONLY_COLOR)
void main() { result = ink; }
#elif defined(ELABORATE)
in vec4 how;

const int Plain = 0, Outline = 2;

vec4 look()
{
    int kind = int(how.y + 0.5);
    if (kind == Plain) return vec4(1.0);
    vec4 seen = texture(picture, at);
    if (kind != Outline) return seen;
    // The letter is drawn over its outline, which makes room for it while both fade, or it would shine through.
    float letter = texture(picture, at - vec2(how.w * 4.0 / float(textureSize(picture, 0).x), 0.0)).r;
    return seen * (1.0 - letter) / max(1.0 - ink.a * letter, 0.001);
}

void main()
{
    vec4 color = ink * look();
    if (how.z > 0.5) color.rgb = vec3(dot(color.rgb, vec3(0.30, 0.59, 0.11)));
    if (int(how.y + 0.5) != Outline) color.a *= 1.0 - how.w / 255.0; // without opacity of its own, light is added to what is behind
    result = color;
}
#else
void main() { result = ink * texture(picture, at); }
#endif
#endif
