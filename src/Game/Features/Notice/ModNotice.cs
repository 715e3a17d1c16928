namespace GameClient;

public sealed partial class Client
{
    public static ModNotice Notice => Find<ModNotice>();
}

/// <summary>What the operator tells players before they enter the game.</summary>
public sealed class ModNotice : ClientModule
{
    /// <summary>Takes from the list of servers where notices are found.</summary>
    public void Init(JObject info) => Client.Config.NoticeURL = info["url"].OptString();
}
