using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// A program for the graphics card, from one file under content/shaders. The file is compiled twice, with VERTEX defined and
/// without; <c>#include "name"</c> brings in another file. A processor pays for every branch in every pixel, taken or not,
/// so what only some things need stands under <c>#ifdef</c>, and each form is compiled when it is first used.
/// </summary>
public sealed class Shader
{
    const string Version = "#version 330\n#extension GL_ARB_texture_gather : enable\n";
    const int RoundsKept = 4;

    static readonly Rhythm rounds = new(TimeSpan.FromSeconds(30));
    static readonly List<Shader> compiledOnes = [];
    static int round;

    readonly string path, source;
    readonly Dictionary<string, int> places = [];
    readonly Dictionary<string, Shader> forms = [];
    uint id;
    bool compiled;
    int lastRound;

    static Shader() => Resources.DefineKind<Shader>(".glsl", static file => new(file.Path, WithIncludes(file.File, 0)));

    Shader(string path, string source)
    {
        this.path = path;
        this.source = source;
    }

    /// <summary>The shader of this name; a missing one is logged and gives null.</summary>
    public static Shader? Named(string name) => Resources.Load<Shader>($"shaders/{name}");

    /// <summary>Its form with something defined, such as "FADING" or "SPRITE 7"; itself if it takes no notice of that.</summary>
    public Shader With(string definition)
    {
        if (forms.TryGetValue(definition, out var form)) return form;
        bool matters = source.Contains(definition.Split(' ')[0]);
        return forms[definition] = matters ? new($"{path} {definition}", $"#define {definition}\n{source}") : this;
    }

    /// <summary>Whether it makes use of a value of this name; only for the thread that draws.</summary>
    public bool Has(string name) => Id != 0 && Place(name) >= 0;

    /// <summary>Makes it the one that draws. False if it has a mistake, which the log tells once.</summary>
    public bool Use()
    {
        if (Id == 0) return false;
        Rlgl.EnableShader(Id);
        InUse = this;
        return true;
    }

    /// <summary>Its number in the graphics memory, or 0 if it has a mistake; only for the thread that draws.</summary>
    public uint Id
    {
        get
        {
            lastRound = round;
            if (!compiled)
            {
                compiled = true;
                id = Compile();
            }
            return id;
        }
    }

    /// <summary>Gives it a value while it is in use; it keeps it until it gets another.</summary>
    public unsafe void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public unsafe void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    public unsafe void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public unsafe void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public unsafe void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    public unsafe void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* data = values) Set(name, data, ShaderUniformDataType.Vec3, values.Length);
    }

    public unsafe void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* data = values) Set(name, data, ShaderUniformDataType.Vec4, values.Length);
    }

    public void Set(string name, in Matrix4x4 value)
    {
        int place = Place(name);
        if (place >= 0) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value)); // the library counts in columns
    }

    /// <summary>Gives it a picture by one of the card's slots, 0 to 14.</summary>
    public void Set(string name, uint texture, int slot)
    {
        if (Place(name) < 0) return;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        Set(name, slot);
    }

    /// <summary>The one that draws now.</summary>
    internal static Shader? InUse { get; private set; }

    /// <summary>Those in the graphics memory; only for the thread that draws.</summary>
    internal static IReadOnlyList<Shader> Compiled => compiledOnes;

    /// <summary>
    /// Ends a round that has lasted long enough, and frees what nothing was drawn with in the last few. Without a graphics card each takes
    /// over 1 MB of memory, and the driver's cache on the disk gives it back within a few milliseconds.
    /// </summary>
    internal static void EndRoundWhenDue()
    {
        if (!rounds.Comes()) return;
        round++;
        for (int i = compiledOnes.Count - 1; i >= 0; i--) // whoever is unloaded leaves the list
            if (round - compiledOnes[i].lastRound > RoundsKept) compiledOnes[i].Unload();
        GraphicsDriver.RestCompiler(); // it keeps 6 MB, and has next to nothing to compile once the driver's cache has been filled
    }

    /// <summary>Takes it out of the graphics memory, where it returns when something is drawn with it.</summary>
    internal void Unload()
    {
        if (!compiledOnes.Remove(this)) return;
        Rlgl.UnloadShaderProgram(id);
        compiled = false;
        id = 0;
        places.Clear();
    }

    /// <summary>Its path and what is defined in this form.</summary>
    public override string ToString() => path;

    internal Shader For(Manner manner)
    {
        var form = (manner & Manner.Fading) != 0 ? With("FADING") : this;
        return (manner & Manner.LitAtCorners) != 0 ? form.With("LIT_AT_CORNERS") : form;
    }

    unsafe void Set(string name, void* value, ShaderUniformDataType type, int count = 1)
    {
        if (count == 0) return;
        int place = Place(name);
        if (place >= 0) Rlgl.SetUniform(place, value, (int)type, count);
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
        nint vertex = Marshal.StringToCoTaskMemUTF8($"{Version}#define VERTEX\n{source}");
        nint pixel = Marshal.StringToCoTaskMemUTF8(Version + source);
        uint made = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)pixel);
        Marshal.FreeCoTaskMem(vertex);
        Marshal.FreeCoTaskMem(pixel);
        if (made != 0 && made != Rlgl.GetShaderIdDefault())
        {
            compiledOnes.Add(this);
            return made;
        }
        Log.Error($"[Drawing] The shader {path} can't be compiled");
        return 0;
    }

    static string WithIncludes(string file, int depth)
    {
        var lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            if (!lines[i].StartsWith("#include")) continue;
            string name = lines[i]["#include".Length..].Trim(' ', '"');
            if (depth > 4 || Resources.FindFile($"shaders/{name}.glsl") is not { } included)
                throw new ContentException(file, i + 1, $"there is no shader \"{name}\" to include");
            lines[i] = WithIncludes(included, depth + 1);
        }
        return string.Join('\n', lines);
    }
}
