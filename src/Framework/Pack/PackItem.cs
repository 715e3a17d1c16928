using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Pack;

/// <summary>
/// A request to the game server: a module word, an action word and parameters. <see cref="Msg"/> holds the result.
/// What the server sends by itself has the same form.
/// </summary>
public sealed partial class PackItem
{
    /// <summary>How many of the latest requests the server knows by their numbers.</summary>
    public const int Remembered = 32;

    /// <summary>Stands for the account's token in a request that says who speaks. The token itself is put in where that is sent.</summary>
    public const string Token = "{token}";

    const string NotShown = "(not shown)";

    public PackItem() { }

    /// <summary>Reads a message of the server.</summary>
    public PackItem(JObject json)
    {
        id = json["id"].OptInt(0);
        M = json["M"].AsString();
        A = json["A"].AsString();
        P = json["P"].AsArray();
    }

    /// <summary>Its number, which it keeps when it is sent again, so that the server never does a thing twice.</summary>
    public int id { get; set; } = -1;

    public string M { get; set; } = "";
    public string A { get; set; } = "";
    public JArray? P { get; set; }

    /// <summary>Hears the settled request.</summary>
    public Action<PackItem>? CallBack { get; set; }

    /// <summary>Hears after <see cref="CallBack"/> whether it succeeded.</summary>
    public Action<bool>? OnDone { get; set; }

    /// <summary>Hears that it was dropped, so that nobody waits for it among others.</summary>
    internal Action? Dropped { get; set; }

    /// <summary>Waits until the waiting requests are released.</summary>
    public bool NotAutoSend { get; set; }

    /// <summary>Runs in the background: no waiting mark and no error message.</summary>
    public bool NotShowWating { get; set; }

    /// <summary>Goes out without the player's doing, so it keeps no clicks away. They still hear when it fails.</summary>
    public bool IsUnasked { get; set; }

    /// <summary>Lets what the player asks for go first, however late that comes.</summary>
    public bool CanWait { get; set; }

    /// <summary>Isn't tried again by itself, since its sender sees to a failure.</summary>
    public bool FailsAtOnce { get; set; }

    /// <summary>For a report on how something stands: how many of the parameters say what that is.</summary>
    public int? Subject { get; set; }

    /// <summary>When it was last queued or sent, by <see cref="RealTime"/>.</summary>
    public double StartTime { get; set; }

    public int SendTimes { get; set; }
    public JArray? Response { get; set; }
    public ErrorCode RetCode { get; set; } = ErrorCode.DEFAULT;

    /// <summary>When the server did what was asked, by its clock; null when it hasn't said so.</summary>
    public long? DoneAt { get; set; }

    /// <summary>Whether a reply came, whatever it says.</summary>
    public bool IsAnswered { get; set; }

    /// <summary>The result of a successful request.</summary>
    public JArray Msg { get; set; } = new();

    public bool Success => RetCode;

    /// <summary>The request whose callbacks run right now.</summary>
    public static PackItem? NowInvokingPack { get; private set; }

    /// <summary>Whether both are reports on the same thing, of which the newer one says all.</summary>
    public bool IsOnSameAs(PackItem other) => Subject is not null && (M, A, Subject) == (other.M, other.A, other.Subject)
        && P!.Take(Subject.Value).Select(TextOf).SequenceEqual(other.P!.Take(Subject.Value).Select(TextOf));

    /// <summary>The message that is sent.</summary>
    public JObject ToJson() => new() { ["id"] = id, ["M"] = M, ["A"] = A, ["P"] = P?.Copy() };

    /// <summary>Runs the callbacks; false when one failed.</summary>
    public bool InvokeCallback()
    {
        NowInvokingPack = this;
        bool isSound = true;
        // Each runs whatever the one before did: a group of requests may wait for the last.
        foreach (var callBack in Delegate.EnumerateInvocationList(CallBack)) isSound &= Try(callBack);
        if (isSound) isSound = Try(static pack => pack.OnDone?.Invoke(pack.Success));
        NowInvokingPack = null;
        return isSound;
    }

    /// <summary>The request for the log.</summary>
    public override string ToString() => $"Pack({id})[{M}.{A}] P={(IsSecret ? NotShown : TextOf(P))}";

    /// <summary>The reply for the log.</summary>
    public string ResponseToString() => IsSecret ? NotShown : TextOf(Response);

    internal static string TextOf(JToken? token) => token?.ToString() ?? "null";

    // The answers to these hold all that the player owns, or what is meant for one reader alone.
    internal bool IsSecret => M is "PrivateChat" or "Mail" || IsGreeting;

    /// <summary>Whether it tells the server who speaks on a new connection, where nothing else may arrive before it.</summary>
    internal bool IsGreeting => M == "System" && A is "Login" or "ReConnect";

    bool Try(Action<PackItem> callBack)
    {
        try
        {
            callBack(this);
            return true;
        }
        catch (Exception fault)
        {
            bool isJson = fault is JsonException;
            RetCode = isJson ? ErrorCode.NET_MSG_ERROR : ErrorCode.CALLBACK_EXCEPTION;
            Log.Exception($"[PackItem] {this} {(isJson ? "Json" : "Callback")} exception!\nResponse={ResponseToString()}", fault);
            return false;
        }
    }
}
