// Up to four rings of ripples that run out from explosions and die away with the distance.
#include "shared/pass"
#ifndef VERTEX
// For each: where, how high and how close its ripples are; 1 / its reach, its speed, when it starts, and 1 if it is there.
uniform vec4 _Wave0ParamSet0; uniform vec4 _Wave0ParamSet1;
uniform vec4 _Wave1ParamSet0; uniform vec4 _Wave1ParamSet1;
uniform vec4 _Wave2ParamSet0; uniform vec4 _Wave2ParamSet1;
uniform vec4 _Wave3ParamSet0; uniform vec4 _Wave3ParamSet1;
uniform vec4 _UVOffsAndAspectScale; uniform vec4 _WaveColor; uniform float levelTime;

// How far it moves the picture here, and how high it is.
vec3 wave(vec4 shape, vec4 course) {
    vec2 way = (uv - shape.xy) * _UVOffsAndAspectScale.zw;
    float far = length(way) + 1e-5, behind = (levelTime - course.z) * course.y - far;
    float phase = max(behind, 0.0) * shape.w, left = max(0.0, 1.0 - far * course.x);
    float height = sin(phase) * hump(phase / 9.0) * shape.z * left * smoothstep(0.0, 0.06, far) * course.w;
    return vec3(way / far, 1.0) * height;
}

void main() {
    vec3 sum = wave(_Wave0ParamSet0, _Wave0ParamSet1) + wave(_Wave1ParamSet0, _Wave1ParamSet1)
        + wave(_Wave2ParamSet0, _Wave2ParamSet1) + wave(_Wave3ParamSet0, _Wave3ParamSet1);
    result = frameBeside(sum.xy * -0.12);
    result.rgb += _WaveColor.rgb * (_WaveColor.a * max(sum.z, 0.0) * 0.7);
}
#endif
