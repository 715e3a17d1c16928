// Lets solid things fade without sorting: some of their pixels are left out, in a fine even pattern.
void fade(float opacity) {
    if (opacity >= 0.999) return;
    ivec2 at = ivec2(gl_FragCoord.xy) & 3;
    int rank[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
    if (opacity <= (float(rank[at.y * 4 + at.x]) + 0.5) / 16.0) discard;
}
