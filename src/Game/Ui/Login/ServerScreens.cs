namespace GameUI;

/// <summary>The last screen before the game: the chosen server and the button that leads in.</summary>
public sealed class EnterServer : LoadUI
{
    public static void Show() => throw new NotImplementedException();

    /// <summary>Takes the player into the chosen server.</summary>
    public static void DoEnter() => throw new NotImplementedException();
}

/// <summary>The choice of a server.</summary>
public sealed class ServerList : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}
