// One ring of water with a colored crest; with TWIRL it also turns what lies under it.
#include "shared/pass"
#ifndef VERTEX
uniform vec2 _Center; uniform vec4 _Ratio; uniform vec4 _PeakColor;
uniform float _Radius; uniform float _Width; uniform float _Height;
uniform vec4 _RotationMatrix; // its two columns

void main() {
    vec2 way = (uv - _Center) * _Ratio.xy;
    float crest = hump((length(way) - _Radius) / max(_Width, 1e-4));
#ifdef TWIRL
    way = mix(way, mat2(_RotationMatrix.xy, _RotationMatrix.zw) * way, crest);
#endif
    result = texture(frame, _Center + way * (1.0 + crest * _Height) / _Ratio.xy);
    result.rgb += _PeakColor.rgb * (_PeakColor.a * crest * crest * min(1.0, abs(_Height) * 10.0));
}
#endif
