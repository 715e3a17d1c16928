using System.Security.Cryptography;
using System.Text;
using Engine;
using OrvPlugin.Data.Json;
using OrvPlugin.Security;

namespace OrvPlugin.Update;

/// <summary>A file of an update: its version, its size in kilobytes and its digest.</summary>
public sealed record Patch(int Version, float Size, string MD5)
{
    /// <summary>Whether the file has to go instead of being there.</summary>
    public bool NeedDelete => MD5.Length == 0;
}

/// <summary>The files of an update: those that the service offers, or those that lie here.</summary>
public sealed class PatchIndex : IToJson
{
    /// <summary>The version of the program to which they belong.</summary>
    public int Version { get; init; }

    /// <summary>The update that is complete.</summary>
    public int PatchVersion { get; set; }

    /// <summary>The link to a file, with {0} for its name and {1} for its version.</summary>
    public string PatchBaseURL { get; init; } = "";

    /// <summary>What the player reads about the update.</summary>
    public string PatchInfo { get; init; } = "";

    public OrderedDictionary<string, Patch> Patches { get; init; } = [];

    /// <summary>Reads a reply or the file of <see cref="Save"/>; throws when it is malformed or holds unsafe names.</summary>
    public static PatchIndex Read(JObject json, int defaultVersion) => new()
    {
        Version = json["Version"].OptInt(defaultVersion),
        PatchVersion = json["PatchVersion"].OptInt(0),
        PatchBaseURL = json["URL"].OptString(),
        PatchInfo = json["Info"].OptString(),
        Patches = ReadPatches(json["Patches"].OptObject()),
    };

    /// <summary>Reads what <see cref="Save"/> wrote; null when there is nothing or it can't be read.</summary>
    public static PatchIndex? Load(string file, int defaultVersion)
    {
        if (!File.Exists(file)) return null;
        try
        {
            return Read(JObject.Parse(DESFileUtil.DefaultRead(file)) ?? throw new InvalidDataException("There is no index in it"),
                defaultVersion);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException
            or FormatException or CryptographicException or JsonException)
        {
            Log.Error($"[Update] {file} can't be read and is given up: {fault.Message}");
            return null;
        }
    }

    /// <summary>Keeps it in a file. Without that, everything is only fetched again at the next start.</summary>
    public void Save(string file)
    {
        try { WholeFile.Write(file, Encoding.UTF8.GetBytes(DESUtil.DefaultEncrypt(ToJson().ToString()))); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Exception($"[Update] {file} can't be written", fault);
        }
    }

    public JObject ToJson()
    {
        var patches = new JObject();
        foreach (var (name, patch) in Patches)
            patches[name] = new JObject { ["Version"] = patch.Version, ["Size"] = patch.Size, ["MD5"] = patch.MD5 };
        return new() { ["Version"] = Version, ["PatchVersion"] = PatchVersion, ["PatchBaseURL"] = PatchBaseURL, ["Patches"] = patches };
    }

    static OrderedDictionary<string, Patch> ReadPatches(JObject json)
    {
        var patches = new OrderedDictionary<string, Patch>();
        foreach (string name in json.Keys)
        {
            if (json[name].IsNull) continue;
            ResManager.Ins.PlaceOf(name);
            var patch = json[name].AsObject();
            patches.Add(name, new(patch["Version"].OptInt(0), patch["Size"].OptFloat(0), patch["MD5"].OptString()));
        }
        return patches;
    }
}
