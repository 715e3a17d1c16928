// What every 3D vertex shader gets: a corner of the mesh, and the place and colors of the instance it belongs to.
layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec3 cornerNormal;
layout(location = 3) in vec4 cornerColor;
layout(location = 4) in vec3 cornerGrow;
layout(location = 5) in vec4 placeX;
layout(location = 6) in vec4 placeY;
layout(location = 7) in vec4 placeZ;
layout(location = 8) in vec4 lowColor;
layout(location = 9) in vec4 highColor;
layout(location = 10) in vec2 finish;

uniform mat4 camera;

vec3 toWorld(vec3 point) {
    vec4 p = vec4(point, 1.0);
    return vec3(dot(placeX, p), dot(placeY, p), dot(placeZ, p));
}

// Right for uneven and mirrored scales too.
vec3 turnToWorld(vec3 way) {
    vec3 x = cross(placeY.xyz, placeZ.xyz);
    vec3 turned = vec3(dot(x, way), dot(cross(placeZ.xyz, placeX.xyz), way), dot(cross(placeX.xyz, placeY.xyz), way));
    return normalize(turned * sign(dot(placeX.xyz, x)) + vec3(0.0, 1e-9, 0.0));
}

vec4 instanceColor() { return cornerColor * mix(lowColor, highColor, clamp(cornerUv.y, 0.0, 1.0)); }
