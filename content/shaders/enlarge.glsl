// A picture that was filmed smaller, over the whole view. Between four pixels it blends along the edge that runs through them and hardly
// across it, so that slanting edges show no steps and all stay crisp.
#ifdef VERTEX
#include "shared/screen"
#else
in vec2 uv;
uniform sampler2D frame;
out vec4 result;

const float Crispness = 1.5;

vec4 pixelAt(ivec2 place) { return texelFetch(frame, place, 0); }
float unlike(vec4 one, vec4 other) { return abs(dot(one - other, vec4(0.3, 0.6, 0.1, 0.0))); }

void main() {
    vec2 size = vec2(textureSize(frame, 0)), at = clamp(uv * size - 0.5, vec2(0.0), size - 1.001);
    vec2 way = clamp((fract(at) - 0.5) * Crispness + 0.5, 0.0, 1.0);
    ivec2 first = ivec2(at);
    vec4 a = pixelAt(first), b = pixelAt(first + ivec2(1, 0)), c = pixelAt(first + ivec2(0, 1)), d = pixelAt(first + ivec2(1, 1));

    // The two that are more alike are one side of a triangle with the nearer of the others. Where these are b and c, all is mirrored.
    bool mirrored = unlike(b, c) < unlike(a, d);
    float across = mirrored ? 1.0 - way.x : way.x, far = max(across, way.y), near = min(across, way.y);
    vec2 third = across > way.y ? vec2(far - near, 0.0) : vec2(0.0, far - near);
    vec4 shares = vec4(1.0 - far, third, near);
    if (mirrored) shares = shares.yxwz;
    result = a * shares.x + b * shares.y + c * shares.z + d * shares.w;
}
#endif
