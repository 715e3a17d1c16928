using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// A program for the graphics card, from one file under content/shaders. The file is compiled twice, with VERTEX defined and
/// without; <c>#include "name"</c> brings in another file.
/// </summary>
public sealed class Shader
{
    readonly string path, source;
    readonly Dictionary<string, int> places = [];
    uint id;

    static Shader() => Resources.DefineKind<Shader>(".glsl", static file => new(file.Path, WithIncludes(file.File, 0)));

    Shader(string path, string source) => (this.path, this.source) = (path, source);

    /// <summary>The shader of this name; a missing one is logged and gives null.</summary>
    public static Shader? Named(string name) => Resources.Load<Shader>($"shaders/{name}");

    /// <summary>Makes it the one that draws. False if it has a mistake, which the log tells once.</summary>
    internal bool Use()
    {
        if (id == 0) id = Compile();
        if (id == Broken) return false;
        Rlgl.EnableShader(id);
        return true;
    }

    const uint Broken = uint.MaxValue;

    internal unsafe void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    internal unsafe void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    internal unsafe void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    internal unsafe void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    internal unsafe void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    internal unsafe void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* data = values) Set(name, data, ShaderUniformDataType.Vec3, values.Length);
    }

    internal unsafe void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* data = values) Set(name, data, ShaderUniformDataType.Vec4, values.Length);
    }

    internal void Set(string name, in Matrix4x4 value)
    {
        if (Place(name) is >= 0 and var place) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value)); // the library counts in columns
    }

    internal void Set(string name, uint texture, int slot)
    {
        if (Place(name) < 0) return;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
    }

    unsafe void Set(string name, void* value, ShaderUniformDataType type, int count = 1)
    {
        if (count > 0 && Place(name) is >= 0 and var place) Rlgl.SetUniform(place, value, (int)type, count);
    }

    unsafe int Place(string name)
    {
        if (places.TryGetValue(name, out int place)) return place;
        nint text = Marshal.StringToCoTaskMemUTF8(name);
        place = Rlgl.GetLocationUniform(id, (sbyte*)text);
        Marshal.FreeCoTaskMem(text);
        return places[name] = place;
    }

    unsafe uint Compile()
    {
        nint vertex = Marshal.StringToCoTaskMemUTF8($"#version 330\n#define VERTEX\n{source}"), pixel = Marshal.StringToCoTaskMemUTF8($"#version 330\n{source}");
        uint made = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)pixel);
        Marshal.FreeCoTaskMem(vertex);
        Marshal.FreeCoTaskMem(pixel);
        if (made != 0 && made != Rlgl.GetShaderIdDefault()) return made;
        Log.Error($"[Drawing] The shader {path} can't be compiled");
        return Broken;
    }

    static string WithIncludes(string file, int depth)
    {
        var lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            if (!lines[i].StartsWith("#include")) continue;
            string name = lines[i]["#include".Length..].Trim(' ', '"');
            if (depth > 4 || Resources.FindFile($"shaders/{name}.glsl") is not { } included) throw new ContentException(file, i + 1, $"there is no shader \"{name}\" to include");
            lines[i] = WithIncludes(included, depth + 1);
        }
        return string.Join('\n', lines);
    }
}
