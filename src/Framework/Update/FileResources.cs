using Engine;

namespace OrvPlugin.Update;

/// <summary>A text that comes with the game or an update.</summary>
public sealed class TextResource(string name, string text)
{
    static TextResource()
    {
        foreach (string ending in new[] { ".txt", ".lua" })
            Resources.DefineKind(ending, static file => new TextResource(file.Path, file.ReadText()));
    }

    public string Name => name;
    public string Text => text;
}

/// <summary>Data that comes with the game or an update and that only their owner can read.</summary>
public sealed class BytesResource(string name, byte[] bytes)
{
    static BytesResource() => Resources.DefineKind(".bytes", static file => new BytesResource(file.Path, File.ReadAllBytes(file.File)));

    public string Name => name;
    public byte[] Bytes => bytes;
}
