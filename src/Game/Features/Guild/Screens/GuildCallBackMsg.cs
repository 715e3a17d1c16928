namespace GameUI;

/// <summary>What the player reads of a guild's operations, posts and policies.</summary>
public static class GuildCallBackMsg
{
    static string Guild => GuildToasts.Guild;

    /// <summary>Says why an operation has failed; of a failed request the player has heard already.</summary>
    public static void ShowCallBack(GuildOperationState state)
    {
        if (state == GuildOperationState.NoGem) GameUIInterface.ShowNoGemTip();
        else if (ReasonOf(state) is { } reason) TextTip.Show(reason);
    }

    /// <summary>Whether the state is OK; otherwise the player is told why not.</summary>
    public static bool Passes(GuildOperationState state)
    {
        ShowCallBack(state);
        return state == GuildOperationState.OK;
    }

    /// <summary>A callback that goes on after a success, with a toast first, and tells of anything else.</summary>
    public static Action<GuildOperationState> Then(string toast, Action? next = null) => state =>
    {
        if (!Passes(state)) return;
        TextTip.Show(toast);
        next?.Invoke();
    };

    public static string GetGuildDutyName(GuildDuty duty) => GuildInfo.NameOfDuty(duty) ?? "帮众";

    public static string GetGuildJoinPolicy(GuildJoinPolicy policy) => policy switch
    {
        GuildJoinPolicy.RefuceAll => "不可加入",
        GuildJoinPolicy.NeedAccept => "需要审核",
        _ => "任何人",
    };

    static string? ReasonOf(GuildOperationState state) => state switch
    {
        GuildOperationState.RequireLevel => "玩家等级不足",
        GuildOperationState.NotInGuild => $"你当前不在{Guild}中",
        GuildOperationState.AlreadyInGuild => $"你已经在{Guild}中",
        GuildOperationState.NeedGuildInfo => $"未获得{Guild}信息",
        GuildOperationState.NotMyGuild => $"此{Guild}不是你所在的{Guild}",
        GuildOperationState.RequireHigherDuty => "此操作需要更高权限",
        GuildOperationState.DutyTooHigh => "职位太高",
        GuildOperationState.AlreadyGotReward => "今天的俸禄已经领过了哦",
        GuildOperationState.AlreadyRequestJoin => $"已向此{Guild}提交过加入申请",
        GuildOperationState.NotGuildMember => $"该玩家不是{Guild}成员",
        GuildOperationState.ThisIsMe => "不能对自己进行操作",
        GuildOperationState.RequestIsDealt => "请求已处理",
        GuildOperationState.NoHigherDuty => "职位已最高",
        GuildOperationState.NoLowerDuty => "职位已最低",
        GuildOperationState.HasOtherMember => $"{Guild}还有其他成员，不能解散哦",
        _ => null,
    };
}
