using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// How a surface covers what is behind. A glowing one brightens and covers at once: its shader gives the light, and as opacity how much it
/// covers.
/// </summary>
public enum Blend { Solid, Transparent, Additive, Glowing }

/// <summary>
/// How a surface is drawn: a shader and values for it. Many things share one; <see cref="Copy"/> gives one of your own.
/// A file names the shader, then its settings and values: <c>plain blend=additive wave=0.3</c>.
/// </summary>
public sealed class Material
{
    record struct Value(string Name, int Parts, Vector4 Numbers, Texture? Picture);

    static int made;
    readonly List<Value> values = [];
    Shader? shader;
    bool looked;

    static Material() => Resources.DefineKind<Material>(".material", Read);

    public Material(string shader = "lit") => ShaderName = shader;

    /// <summary>The usual surface, lit by sun and lamps.</summary>
    public static Material Lit { get; } = new();

    /// <summary>Effects: color without light, over what is behind.</summary>
    public static Material Plain { get; } = new Material("plain") { Blend = Blend.Transparent }.Set("additive", 0f);

    /// <summary>Effects made of light, which brighten what is behind.</summary>
    public static Material Light { get; } = new Material("plain") { Blend = Blend.Additive }.Set("additive", 1f);

    public string ShaderName { get; }

    /// <summary>What it is known by: the path of its file, or else something that no other is called.</summary>
    public string Name { get => field ??= $"{ShaderName} {Number}"; set; }

    public Blend Blend { get; init; }

    /// <summary>Whether its back faces can be seen too.</summary>
    public bool DoubleSided { get; init; }

    /// <summary>Transparent things with lower numbers are drawn first, whatever their distance.</summary>
    public int Queue { get; set; }

    /// <summary>A material of the same kind and values that can be changed on its own; with another shader if one is named.</summary>
    public Material Copy(string? shader = null)
    {
        var copy = new Material(shader ?? ShaderName) { Blend = Blend, DoubleSided = DoubleSided, Queue = Queue };
        copy.values.AddRange(values);
        return copy;
    }

    public Material Set(string name, float value) => Set(new(name, 1, new(value, 0, 0, 0), null));
    public Material Set(string name, Vector2 value) => Set(new(name, 2, new(value, 0, 0), null));
    public Material Set(string name, Vector4 value) => Set(new(name, 4, value, null));
    public Material Set(string name, Color value) => Set(name, value.Parts);
    public Material Set(string name, Texture value) => Set(new(name, 0, default, value));

    /// <summary>One of its numbers, or what is given here if it has none of this name.</summary>
    public float GetNumber(string name, float otherwise = 0) => GetVector(name, new(otherwise)).X;

    public Color GetColor(string name, Color otherwise) => new(GetVector(name, otherwise.Parts));

    public Vector4 GetVector(string name, Vector4 otherwise = default)
    {
        int at = IndexOf(name);
        return at >= 0 ? values[at].Numbers : otherwise;
    }

    internal bool HasPicture => IndexOf("picture") >= 0;

    internal Shader? Shader
    {
        get
        {
            if (!looked)
            {
                looked = true;
                shader = Engine.Shader.Named(ShaderName);
            }
            return HasPicture ? shader?.With("PICTURE") : shader;
        }
    }

    /// <summary>Tells it from all others, to sort by.</summary>
    internal int Number { get; } = Interlocked.Increment(ref made);

    /// <summary>Hands its values to the form of its shader that is in use.</summary>
    internal void Apply(Shader to)
    {
        to.Set("picture", Texture.White.Id, 0);
        int slot = 2; // 0 is the usual picture's, 1 the shadow's
        foreach (var value in values)
            switch (value.Parts)
            {
                case 0: to.Set(value.Name, value.Picture!.Id, value.Name == "picture" ? 0 : slot++); break;
                case 1: to.Set(value.Name, value.Numbers.X); break;
                case 2: to.Set(value.Name, new Vector2(value.Numbers.X, value.Numbers.Y)); break;
                case 3: to.Set(value.Name, new Vector3(value.Numbers.X, value.Numbers.Y, value.Numbers.Z)); break;
                default: to.Set(value.Name, value.Numbers); break;
            }
    }

    Material Set(Value value)
    {
        int at = IndexOf(value.Name);
        if (at < 0) values.Add(value); else values[at] = value;
        return this;
    }

    int IndexOf(string name)
    {
        for (int i = 0; i < values.Count; i++) if (values[i].Name == name) return i;
        return -1;
    }

    static Material Read(ResourceFile file)
    {
        if (TreeFile.Read(file.File, file.ReadText()) is not [{ Children: [] } written])
            throw new ContentException(file.File, 1, "a material is one line: its shader and values for it");
        var blend = Blend.Solid;
        bool doubleSided = false;
        int queue = 0;
        var values = new List<Value>();
        foreach (var (name, text, line) in written.Settings)
            switch (name)
            {
                case "blend": blend = TreeFile.Value<Blend>(file.File, line, text); break;
                case "doubleSided": doubleSided = TreeFile.Value<bool>(file.File, line, text); break;
                case "queue": queue = TreeFile.Value<int>(file.File, line, text); break;
                default:
                    values.Add(TryRead(name, text, out var value)
                        ? value
                        : throw new ContentException(file.File, line, $"\"{text}\" is neither a color nor up to four numbers"));
                    break;
            }
        var material = new Material(written.Kind) { Name = file.Path, Blend = blend, DoubleSided = doubleSided, Queue = queue };
        material.values.AddRange(values);
        return material;
    }

    static bool TryRead(string name, string text, out Value value)
    {
        if (Color.TryParse(text, out var color))
        {
            value = new(name, 4, color.Parts, null);
            return true;
        }
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        Span<float> numbers = stackalloc float[4];
        value = default;
        if (parts.Length > 4) return false;
        for (int i = 0; i < parts.Length; i++) if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) return false;
        value = new(name, parts.Length, new(numbers[0], numbers[1], numbers[2], numbers[3]), null);
        return true;
    }
}
