namespace GameClient;

public sealed partial class Client
{
    public static ModNetwork Network => Find<ModNetwork>();
}

/// <summary>The list of game servers, the choice among them and the way in. Also keeps the waiting mark that all requests share.</summary>
public sealed class ModNetwork : ClientModule
{
    public List<ServerInfo> ServerList { get; } = [];

    /// <summary>The server where the player was last.</summary>
    [NotASetting] public ServerInfo? LastServer { get; set; }

    /// <summary>The chosen server.</summary>
    [NotASetting] public ServerInfo? NowServer { get; set; }

    /// <summary>The names of all servers by their ID.</summary>
    public Dictionary<string, string> ServerNames { get; } = [];

    /// <summary>Asks for the list of servers; without a callback the login notice follows.</summary>
    public void QueryServer(Action<bool>? onDone = null) => throw new NotImplementedException();

    /// <summary>Chooses a server by its place in the list.</summary>
    public void SelectServer(int index) => throw new NotImplementedException();

    /// <summary>Takes the player into the chosen server.</summary>
    public void DoEnterGame(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Shows the waiting mark until it was closed as often as it was shown.</summary>
    public void ShowWaiting() => throw new NotImplementedException();

    public void CloseWaiting() => throw new NotImplementedException();

    /// <summary>Shows an error as its type says; next follows when the player may go on, retry when they try again.</summary>
    public void ShowErrorDialog(ErrorCode code, Action? next, Action? retry) => throw new NotImplementedException();

    /// <summary>Forgets the servers.</summary>
    public void Reset() => throw new NotImplementedException();
}
