namespace GameClient;

/// <summary>Somebody who asks to join the player's guild.</summary>
public sealed class GuildRequestJoin : PlayerInfo
{
    /// <summary>The realm's error for a request that another officer has answered, or whose sender has found a guild meanwhile.</summary>
    public const int GoneCode = 201;

    public GuildRequestJoin(JObject json, GuildInfo target)
    {
        InitInfo(json);
        TargetGuild = target;
    }

    public GuildInfo TargetGuild { get; }
    public long Time { get; private set; }

    /// <summary>Whether it needs no answer any more, and the post that it has led to.</summary>
    public bool IsDealt { get; private set; }
    public GuildDuty DealtDuty { get; private set; }

    /// <summary>Whether it had lapsed before the player's answer came.</summary>
    public bool IsGone { get; private set; }

    public bool IsAccepted => IsDealt && DealtDuty > GuildDuty.None;
    public bool IsRefuced => IsDealt && DealtDuty == GuildDuty.None && !IsGone;
    public long RequestTimeBefore => Client.System.NowTimeStamp - Time;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Time = json["Time"].AsLong();
    }

    public void Accept(Action<GuildOperationState>? onDone) => Answer("AcceptJoin", onDone, reply =>
    {
        DealtDuty = GuildDuty.Member;
        Guild = TargetGuild;
        TargetGuild.AddMember(new(reply[0].AsObject(), TargetGuild));
    });

    public void Refuce(Action<GuildOperationState>? onDone) => Answer("RefuceJoin", onDone, null);

    // An answer that fails for any other reason leaves the request open.
    void Answer(string action, Action<GuildOperationState>? onDone, Action<JArray>? onSuccess)
    {
        var state = ModGuild.CheckOperationState(
            GuildCheck.NotMyGuild(TargetGuild), GuildCheck.RequestIsDealt(this), TargetGuild.OfficerState);
        if (state != GuildOperationState.OK) onDone?.Invoke(state);
        else Client.DataPack.AddPack(new()
        {
            M = "Guild", A = action, P = [PlayerID], OnDone = ModGuild.AsState(onDone),
            CallBack = pack =>
            {
                if (pack.Success) onSuccess?.Invoke(pack.Msg);
                IsGone = !pack.Success && pack.RetCode.Code == GoneCode;
                if (pack.Success || IsGone) Close();
            },
        });
    }

    void Close()
    {
        IsDealt = true;
        TargetGuild.RequsetList.RemoveAll(request => request.PlayerID == PlayerID);
        Client.Guild.NewRequestMark.ChangeNotify(TargetGuild.RequsetList.Count > 0);
    }
}
