using OrvPlugin.Common;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Pack;

/// <summary>
/// A request to the game server: a module word, an action word and parameters. <see cref="Msg"/> holds the result.
/// </summary>
public sealed class PackItem
{
    public PackItem() { }
    public PackItem(JObject json) => throw new NotImplementedException();

    public int id { get; set; } = -1;
    public string M { get; set; } = "";
    public string A { get; set; } = "";
    public JArray? P { get; set; }

    /// <summary>Hears the settled request.</summary>
    public Action<PackItem>? CallBack { get; set; }

    /// <summary>Hears after <see cref="CallBack"/> whether it succeeded.</summary>
    public Action<bool>? OnDone { get; set; }

    /// <summary>Waits until the waiting requests are released.</summary>
    public bool NotAutoSend { get; set; }

    /// <summary>Runs in the background: no waiting mark and no error message.</summary>
    public bool NotShowWating { get; set; }

    public float StartTime { get; set; }
    public int SendTimes { get; set; }
    public JArray? Response { get; set; }
    public ErrorCode RetCode { get; set; } = ErrorCode.DEFAULT;

    /// <summary>Whether a reply came, whatever it says.</summary>
    public bool IsAnswered { get; set; }

    /// <summary>The result of a successful request.</summary>
    public JArray Msg { get; set; } = new();

    public bool Success => RetCode;

    /// <summary>The request whose callbacks run right now.</summary>
    public static PackItem? NowInvokingPack => throw new NotImplementedException();

    public JObject ToJson() => throw new NotImplementedException();

    /// <summary>Takes over the server's reply.</summary>
    public void SetNetMsg(JArray netMsg) => throw new NotImplementedException();

    /// <summary>Runs the callbacks; false when one failed.</summary>
    public bool InvokeCallback() => throw new NotImplementedException();
}
