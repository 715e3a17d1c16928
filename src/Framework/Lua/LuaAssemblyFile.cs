using OrvPlugin.Data.Json;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// The packed form of a <see cref="LuaAssembly"/>. People keep it as a folder with plain scripts and a file
/// "Assembly.json", which names them in their order, what has to run before, and the global name they define.
/// </summary>
public static class LuaAssemblyFile
{
    public const string Ending = ".assembly", Description = "Assembly.json";

    /// <summary>Packs a folder into one text.</summary>
    public static string Pack(string folder)
    {
        var assembly = ReadDescription(Path.Combine(folder, Description));
        assembly["Name"] = Path.GetFileName(folder);
        var texts = new JObject();
        foreach (string name in Names(assembly["Files"]))
            texts[name] = DESUtil.DefaultEncrypt(File.ReadAllText(Path.Combine(folder, name + ".lua")));
        assembly["Files"] = texts;
        return assembly.ToString()!;
    }

    static JObject ReadDescription(string file)
    {
        try { return JToken.Parse(File.ReadAllText(file))?.AsObject() ?? throw new InvalidDataException($"{file}: nothing is described"); }
        catch (JsonException fault) { throw new InvalidDataException($"{file}: {fault.Message}", fault); }
    }

    internal static LuaAssembly Read(string text)
    {
        var assembly = JToken.Parse(text)?.AsObject() ?? throw new InvalidDataException("The bundle is empty");
        return new(assembly["Name"].AsString(), assembly["Namespace"].OptString(), Names(assembly["DependList"]),
            [.. assembly["Files"].AsObject().Select(static file => new TextResource(file.Name!, file.AsString()))]);
    }

    static string[] Names(JToken list) => [.. list.OptArray().Select(static name => name.AsString())];
}
