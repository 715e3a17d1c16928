namespace GameClient;

public sealed partial class Client
{
    public static ModWords Words => Find<ModWords>();
}

/// <summary>Filters what players write, invents names and holds the user agreement.</summary>
public sealed class ModWords : ClientModule
{
    /// <summary>Reads the lists of words and names.</summary>
    public void InitDFA() => throw new NotImplementedException();

    /// <summary>The text with forbidden words masked, and whether there were any.</summary>
    public string Filter(string input, out bool isFilter) => throw new NotImplementedException();

    /// <summary>A random name.</summary>
    public string GetNextNickName() => throw new NotImplementedException();

    /// <summary>A random name that passes the filter.</summary>
    public string GetFilteredNickName() => throw new NotImplementedException();

    /// <summary>The pages of the user agreement.</summary>
    public string[] GetUserProtocal() => throw new NotImplementedException();
}
