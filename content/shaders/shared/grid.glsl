// The corners of a grid of cells that covers the whole view, two triangles each; they need no mesh.
uniform vec2 grid; // its columns and rows
vec2 corner() {
    int cell = gl_VertexID / 6, place = gl_VertexID % 6, columns = int(grid.x);
    bvec2 isFar = bvec2(place == 1 || place > 3, place == 2 || place == 3 || place == 5);
    return (vec2(cell % columns, cell / columns) + vec2(isFar)) / grid;
}
