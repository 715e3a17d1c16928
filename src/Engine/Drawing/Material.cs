using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>How a surface covers what is behind. A glowing one brightens and covers at once: its shader gives the light, and as opacity how much it covers.</summary>
public enum Blend { Solid, Transparent, Additive, Glowing }

/// <summary>
/// How a surface is drawn: a shader and values for it. Many things share one; <see cref="Copy"/> gives one of your own.
/// As a file it has a line for each setting and value: <c>shader = plain</c>, <c>blend = additive</c>, <c>wave = 0.3</c>.
/// </summary>
public sealed class Material
{
    record struct Value(string Name, int Parts, Vector4 Numbers, Texture? Picture);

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

    public Blend Blend { get; init; }

    /// <summary>Whether its back faces can be seen too.</summary>
    public bool DoubleSided { get; init; }

    /// <summary>Transparent things with lower numbers are drawn first, whatever their distance.</summary>
    public int Queue { get; init; }

    /// <summary>A material of the same kind and values that can be changed on its own.</summary>
    public Material Copy()
    {
        var copy = new Material(ShaderName) { Blend = Blend, DoubleSided = DoubleSided, Queue = Queue };
        copy.values.AddRange(values);
        return copy;
    }

    public Material Set(string name, float value) => Set(new(name, 1, new(value, 0, 0, 0), null));
    public Material Set(string name, Vector2 value) => Set(new(name, 2, new(value, 0, 0), null));
    public Material Set(string name, Vector3 value) => Set(new(name, 3, new(value, 0), null));
    public Material Set(string name, Vector4 value) => Set(new(name, 4, value, null));
    public Material Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));
    public Material Set(string name, Texture value) => Set(new(name, 0, default, value));

    internal Shader? Shader
    {
        get { if (!looked) (looked, shader) = (true, Engine.Shader.Named(ShaderName)); return shader; }
    }

    /// <summary>Hands its values to its shader, which is in use.</summary>
    internal void Apply()
    {
        var to = Shader!;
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
        int at = values.FindIndex(v => v.Name == value.Name);
        if (at < 0) values.Add(value); else values[at] = value;
        return this;
    }

    static Material Read(ResourceFile file)
    {
        string shader = "lit";
        var (blend, doubleSided, queue) = (Blend.Solid, false, 0);
        var values = new List<Value>();
        int number = 0;
        foreach (string line in file.ReadText().Split('\n', StringSplitOptions.TrimEntries))
        {
            number++;
            if (line is "" or ['/', '/', ..]) continue;
            if (line.Split('=', 2, StringSplitOptions.TrimEntries) is not [var name, var text]) throw new ContentException(file.File, number, "a line should read: name = value");
            bool understood = true;
            switch (name)
            {
                case "shader": shader = text; break;
                case "blend": understood = Enum.TryParse(text, true, out blend); break;
                case "doubleSided": understood = bool.TryParse(text, out doubleSided); break;
                case "queue": understood = int.TryParse(text, out queue); break;
                default: understood = TryRead(name, text, out var value); values.Add(value); break;
            }
            if (!understood) throw new ContentException(file.File, number, $"\"{text}\" is no value for {name}");
        }
        var material = new Material(shader) { Blend = blend, DoubleSided = doubleSided, Queue = queue };
        material.values.AddRange(values);
        return material;
    }

    static bool TryRead(string name, string text, out Value value)
    {
        if (Color.TryParse(text, out var color)) { value = new(name, 4, new(color.R, color.G, color.B, color.A), null); return true; }
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        Span<float> numbers = stackalloc float[4];
        value = default;
        if (parts.Length > 4) return false;
        for (int i = 0; i < parts.Length; i++) if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) return false;
        value = new(name, parts.Length, new(numbers[0], numbers[1], numbers[2], numbers[3]), null);
        return true;
    }
}
