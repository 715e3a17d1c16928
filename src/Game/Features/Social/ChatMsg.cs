namespace GameClient;

/// <summary>What somebody has said in a chat.</summary>
public partial class ChatMsg
{
    public PlayerInfo Player { get; set; } = new();
    public string Msg { get; set; } = "";
}
