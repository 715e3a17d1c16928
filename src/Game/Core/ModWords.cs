using OrvPlugin.Security;
using OrvPlugin.Update;
using Vexa;

namespace GameClient;

public sealed partial class Client
{
    public static ModWords Words => Find<ModWords>();
}

/// <summary>Filters what players write, invents names and holds the user agreement.</summary>
public sealed class ModWords : ClientModule
{
    const int MostDraws = 50;
    readonly List<string> prefixList = [], lastList = [];

    /// <summary>The text with the forbidden words, parted by commas or lines.</summary>
    public string DFAFileName { get; set; } = "DFA";

    /// <summary>The text with the parts of names: first part, a comment and last part, parted by commas or lines.</summary>
    public string NickNameFileName { get; set; } = "NickName";

    /// <summary>The text of the user agreement, its pages parted by "|".</summary>
    public string UserProtocolFileName { get; set; } = "UserProtocol";

    /// <summary>Reads the lists of words and names.</summary>
    public void InitDFA()
    {
        DFAUtil.Init(Read(DFAFileName));
        InitRandomNickName();
    }

    public void InitRandomNickName()
    {
        string[] fields = Read(NickNameFileName).Split([',', '\n']);
        for (int i = 0; i + 2 < fields.Length; i += 3)
        {
            Add(prefixList, fields[i]);
            Add(lastList, fields[i + 2]);
        }
    }

    /// <summary>The text with forbidden words masked, and whether there were any.</summary>
    public string Filter(string input, out bool isFilter) => DFAUtil.FilterWords(input, out isFilter);

    public string GetNextNickName() => prefixList.Random() + lastList.Random();

    /// <summary>A random name that passes the filter.</summary>
    public string GetFilteredNickName()
    {
        for (int i = 0; i < MostDraws; i++)
        {
            string name = GetNextNickName();
            Filter(name, out bool isFilter);
            if (!isFilter && name.Length > 0) return name;
        }
        return "侠客" + Random.Shared.Next(100000, 1000000);
    }

    /// <summary>The pages of the user agreement.</summary>
    public string[] GetUserProtocal() => Read(UserProtocolFileName).Split('|');

    static string Read(string name) =>
        GameResources.Load<TextResource>(name)?.Text ?? throw new FileNotFoundException($"There is no text \"{name}\"");

    static void Add(List<string> list, string field)
    {
        if (field.Trim() is { Length: > 0 } part) list.Add(part);
    }
}
