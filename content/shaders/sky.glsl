// Night or dusk: a gradient, stars, a disc with its halo, and rows of far hills that drown in mist.
#ifdef VERTEX
#include "screen"
#else
in vec2 uv;
uniform mat4 toSky; // from the view's corners to directions in the world
uniform vec3 skyTop; uniform vec3 skyMiddle; uniform vec3 skyBottom; uniform vec3 hillColor;
uniform vec3 discWay; uniform vec3 discColor;
uniform vec4 skyNumbers; // disc size, halo, hill height, stars
uniform float time; uniform float flip;
out vec4 result;

float noise(float x) {
    float i = floor(x), f = fract(x);
    f = f * f * (3.0 - 2.0 * f);
    return mix(fract(sin(i * 127.1) * 43758.5453), fract(sin((i + 1.0) * 127.1) * 43758.5453), f);
}

float hash(vec3 p) { return fract(sin(dot(p, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }

void main() {
    vec4 far = toSky * vec4((uv * 2.0 - 1.0) * vec2(1.0, flip), 1.0, 1.0);
    vec3 way = normalize(far.xyz);
    float up = way.y;
    vec3 color = up > 0.0 ? mix(skyMiddle, skyTop, 1.0 - exp(-up * 3.2)) : mix(skyMiddle, skyBottom, min(1.0, -up * 4.0));

    float toDisc = acos(clamp(dot(way, discWay), -1.0, 1.0));
    float disc = smoothstep(skyNumbers.x, skyNumbers.x * 0.96, toDisc);
    float halo = exp(-max(0.0, toDisc - skyNumbers.x) * 7.0) * 0.55 + exp(-max(0.0, toDisc - skyNumbers.x) * 2.2) * 0.25;
    color += discColor * halo * skyNumbers.y;

    if (up > 0.02 && skyNumbers.w > 0.0) {
        vec3 cell = floor(way * 90.0), off = fract(way * 90.0) - 0.5;
        float luck = hash(cell);
        float star = smoothstep(0.30, 0.05, length(off)) * step(0.985, luck);
        color += skyNumbers.w * star * smoothstep(0.02, 0.35, up) * (0.55 + 0.45 * sin(time * 2.0 + luck * 900.0)) * (1.0 - disc);
    }
    vec3 face = discColor * (1.0 - 0.10 * noise(toDisc * 60.0 + way.x * 40.0));
    color = mix(color, face, disc);

    // Thin bands of cloud.
    float turn = atan(way.x, way.z);
    float cloud = noise(turn * 5.0 + time * 0.01 + up * 9.0) * noise(up * 46.0 + noise(turn * 9.0) * 2.0);
    color = mix(color, skyMiddle + discColor * halo * 0.5, smoothstep(0.35, 0.8, cloud) * 0.45 * smoothstep(0.02, 0.12, up) * smoothstep(0.6, 0.2, up));

    for (int i = 0; i < 3 && skyNumbers.z > 0.0; i++) {
        float row = float(i), wide = 4.0 + row * 2.6;
        float t = turn * wide + row * 17.0;
        float ridge = pow(noise(t), 1.6) + noise(t * 2.7) * 0.30 + noise(t * 7.1) * 0.09;
        float top = skyNumbers.z * (1.0 - row * 0.27) * (0.30 + ridge);
        float edge = smoothstep(top + 0.0015, top - 0.0015, up);
        vec3 hill = mix(skyMiddle, hillColor, (0.30 + row * 0.25) * smoothstep(-0.02, top, up));
        color = mix(color, hill + discColor * halo * 0.12, edge);
    }
    result = vec4(color, 1.0);
}
#endif
