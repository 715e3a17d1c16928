// The interface: quads in pixels, counted from the lower left corner, their colors multiplied by their opacity.
// Pictures are whole colors; letters lie in the red channel and their outlines in the green one.
#ifdef VERTEX
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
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
#else
in vec2 at;
in vec4 ink;
flat in vec4 how;

uniform sampler2D picture;

out vec4 result;

vec4 look()
{
#if defined(USUAL_PICTURE)
    return texture(picture, at);
#elif defined(FINE_PICTURE) // more than twice as fine as the screen, so that one look would miss some of it
    vec2 right = dFdx(at) * 0.25, up = dFdy(at) * 0.25;
    vec4 sum = texture(picture, at + right + up) + texture(picture, at + right - up);
    return (sum + texture(picture, at - right + up) + texture(picture, at - right - up)) * 0.25;
#elif defined(EXACT_PICTURE) // pixel for pixel, which spares a processor the mixing of neighbours
    return texelFetch(picture, ivec2(at * vec2(textureSize(picture, 0))), 0);
#else
    return vec4(1.0);
#endif
}

// The letter itself is drawn over its outline. The outline makes room for it, else it would shine through while both fade.
float around(vec4 seen)
{
    return seen.g * (1.0 - seen.r) / max(1.0 - ink.a * seen.r, 0.001);
}

void main()
{
    vec4 color = ink, seen = look();
#if defined(EXACT_PICTURE) || defined(FINE_PICTURE) // neither holds letters
    if (how.y > 0.0) color *= seen;
#else
    int kind = int(how.y);
    if (kind != 0) color *= kind == 1 || kind >= 6 ? seen : vec4(kind == 2 ? seen.r : kind == 3 ? around(seen) : kind == 4 ? seen.g : seen.g * seen.r);
#endif
    if (how.z > 0.0) color.rgb = vec3(dot(color.rgb, vec3(0.30, 0.59, 0.11)));
    color.a *= 1.0 - how.w / 255.0; // without opacity of its own, light is added to what is behind
    result = color;
}
#endif
