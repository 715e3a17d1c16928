// Effects that fade out towards the edges of a rectangle, which UIParticleClip sets.
#define SOFT_CLIP
uniform vec2 origin; // of the effect, in the world
uniform vec4 _WorldPos; // the rectangle's place seen from there, and units of the effect in one of the world
uniform vec4 _ClipRange0; // from there to a square from -1 to 1: a shift and a scale
uniform vec4 _ClipArgs0; // how sharp its edges are, and the sine and cosine of its turn

float insideClip(vec2 world) {
    vec2 at = (world - origin) * _WorldPos.zw - _WorldPos.xy;
    at = vec2(at.x * _ClipArgs0.w - at.y * _ClipArgs0.z, at.x * _ClipArgs0.z + at.y * _ClipArgs0.w);
    vec2 inside = (1.0 - abs(at * _ClipRange0.zw + _ClipRange0.xy)) * _ClipArgs0.xy;
    return clamp(min(inside.x, inside.y), 0.0, 1.0);
}

#include "effect"
