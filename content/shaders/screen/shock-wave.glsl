// Up to four rings of ripples that run out from explosions and die away with the distance.
#ifdef VERTEX
#include "shared/grid"
// For each: where, how high and how close its ripples are; 1 / its reach, its speed, when it starts, and 1 if it is there.
uniform vec4 _Wave0ParamSet0; uniform vec4 _Wave0ParamSet1;
uniform vec4 _Wave1ParamSet0; uniform vec4 _Wave1ParamSet1;
uniform vec4 _Wave2ParamSet0; uniform vec4 _Wave2ParamSet1;
uniform vec4 _Wave3ParamSet0; uniform vec4 _Wave3ParamSet1;
uniform vec4 _UVOffsAndAspectScale; uniform float levelTime;
out vec2 uv; // from where the picture comes here
out float light;

float hump(float x) { return smoothstep(1.0, 0.0, abs(x)); }

// How far it moves the picture at a place, and how bright its first crest is there.
vec3 wave(vec2 place, vec4 shape, vec4 course) {
    vec2 way = (place - shape.xy) * _UVOffsAndAspectScale.zw;
    float far = length(way) + 1e-5, behind = (levelTime - course.z) * course.y - far;
    float phase = max(behind, 0.0) * shape.w, left = max(0.0, 1.0 - far * course.x);
    float force = shape.z * left * smoothstep(0.0, 0.06, far) * course.w;
    return vec3(way / far * sin(phase) * hump(phase / 9.0), hump((phase - 1.6) / 1.2)) * force;
}

void main() {
    vec2 place = corner();
    vec3 sum = wave(place, _Wave0ParamSet0, _Wave0ParamSet1) + wave(place, _Wave1ParamSet0, _Wave1ParamSet1)
        + wave(place, _Wave2ParamSet0, _Wave2ParamSet1) + wave(place, _Wave3ParamSet0, _Wave3ParamSet1);
    uv = place - sum.xy * 0.12 / _UVOffsAndAspectScale.zw;
    light = sum.z * 1.7;
    gl_Position = vec4(place * 2.0 - 1.0, 1.0, 1.0);
}
#else
in vec2 uv; in float light;
uniform sampler2D frame; uniform vec4 _WaveColor;
out vec4 result;

void main() { result = texture(frame, uv) + vec4(_WaveColor.rgb * (_WaveColor.a * light), 0.0); }
#endif
