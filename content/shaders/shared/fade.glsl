// Lets solid things fade without sorting: some of their pixels are left out, in a fine even pattern.
// A shader that may leave pixels out is run for hidden ones too, so only the forms that need it can.
void fade(float opacity) {
#if defined(FADING) || defined(PICTURE)
    if (opacity >= 0.999) return;
    ivec2 at = ivec2(gl_FragCoord.xy) & 3;
    int mixed = at.x ^ at.y, rank = (mixed & 1) << 3 | (at.y & 1) << 2 | mixed & 2 | at.y >> 1;
    if (opacity <= (float(rank) + 0.5) / 16.0) discard;
#endif
}
