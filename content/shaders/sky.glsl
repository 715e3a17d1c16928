// Night or dusk: a gradient, stars, a disc with its halo, and rows of far hills that drown in mist.
#ifdef VERTEX
#include "shared/screen"
#else
#include "shared/touch"
in vec2 uv;
uniform mat4 toSky; // from the view's corners to directions in the world
uniform vec3 skyTop; uniform vec3 skyMiddle; uniform vec3 skyBottom; uniform vec3 hillColor;
uniform vec3 discWay; uniform vec3 discColor;
uniform vec4 skyNumbers; // disc size, halo, hill height, stars
uniform float time; uniform float flip; uniform float glowInAlpha;
out vec4 result;

// Repeats after a whole period, so that nothing tears behind the viewer.
float noise(float x, float period) {
    float i = floor(x), f = fract(x);
    f = f * f * (3.0 - 2.0 * f);
    return mix(fract(sin(mod(i, period) * 127.1) * 43758.5453), fract(sin(mod(i + 1.0, period) * 127.1) * 43758.5453), f);
}

float hash(vec3 p) { return fract(sin(dot(p, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }

void main() {
    vec4 far = toSky * vec4((uv * 2.0 - 1.0) * vec2(1.0, flip), 1.0, 1.0);
    vec3 way = normalize(far.xyz);
    float up = way.y, turn = atan(way.x, way.z) / 6.2831853 + 0.5;
    vec3 color = up > 0.0 ? mix(skyMiddle, skyTop, 1.0 - exp(-up * 8.0)) : mix(skyMiddle, skyBottom, min(1.0, -up * 4.0));

    float toDisc = acos(clamp(dot(way, discWay), -1.0, 1.0)), beside = max(0.0, toDisc - skyNumbers.x);
    float disc = skyNumbers.x > 0.0 ? 1.0 - smoothstep(skyNumbers.x * 0.96, skyNumbers.x, toDisc) : 0.0;
    float halo = (exp(-beside * 16.0) * 0.5 + exp(-beside * 5.0) * 0.25) * skyNumbers.y * smoothstep(-0.25, -0.05, up);

    if (up > 0.02 && skyNumbers.w > 0.0) {
        vec3 cell = floor(way * 90.0), off = fract(way * 90.0) - 0.5;
        float luck = hash(cell);
        float star = smoothstep(0.30, 0.05, length(off)) * step(0.985, luck);
        color += skyNumbers.w * star * smoothstep(0.03, 0.25, up) * (0.55 + 0.45 * sin(time * 2.0 + luck * 900.0));
    }
    color = mix(color + discColor * halo, discColor * (1.0 - 0.07 * noise(way.x * 70.0 + way.y * 40.0, 999.0)), disc);

    // Thin bands of cloud, which the moon shines through.
    float drift = turn * 18.0 + time * 0.004;
    float bank = noise(drift + up * 12.0, 18.0) * 0.55 + noise(drift * 3.0 - up * 30.0, 54.0) * 0.30 + noise(drift * 7.0 + up * 60.0, 126.0) * 0.15;
    float layer = noise(up * 30.0 + noise(drift * 2.0, 36.0) * 1.2, 999.0);
    float cloud = smoothstep(0.62, 1.25, bank + layer * 0.6) * smoothstep(0.01, 0.05, up) * smoothstep(0.42, 0.12, up);
    color = mix(color, skyMiddle * 0.92 + discColor * halo, cloud * 0.7);

    float shining = disc * 0.8;
    for (int i = 0; i < 3 && skyNumbers.z > 0.0; i++) {
        float row = float(i), wide = 30.0 + row * 18.0;
        float t = turn * wide;
        float ridge = pow(noise(t, wide), 1.5) + noise(t * 3.0, wide * 3.0) * 0.28 + noise(t * 8.0, wide * 8.0) * 0.08;
        float top = skyNumbers.z * (1.0 - row * 0.30) * (0.22 + ridge * 0.78);
        vec3 hill = mix(skyMiddle, hillColor, (0.28 + row * 0.22) * smoothstep(-0.1, 1.0, up / top));
        float covered = smoothstep(top + 0.0012, top - 0.0012, up) * smoothstep(-0.25, 0.0, up);
        color = mix(color, hill + discColor * halo * 0.15, covered);
        shining *= 1.0 - covered;
    }
    result = vec4(touched(color) * cornersAt(uv * 2.0 - 1.0), 1.0 - shining * glowInAlpha);
}
#endif
