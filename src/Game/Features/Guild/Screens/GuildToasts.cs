namespace GameUI;

/// <summary>Tells who comes, goes and rises in the player's guild.</summary>
public sealed class GuildToasts : UIListener
{
    static readonly Color DutyColor = new(1, 235 / 255f, 4 / 255f), GuildColor = new(0.45f, 0.7f, 1);

    /// <summary>What guilds are called in this edition.</summary>
    public static string Guild => Client.FuncMgr.GetFunc("Guild")!.DisplayName;

    public override void Register()
    {
        Toast(EventEnum.Guild_OnRequest, static args => $"{Named(args[0])}申请加入您的{Guild}");
        Toast(EventEnum.Guild_OnAccept, static (_, name, by) => $"您已被{Named(by)}同意加入{Guild}{GuildName(name)}");
        Toast(EventEnum.Guild_OnRefuse, static (_, name, by) => $"您被{Named(by)}拒绝加入{Guild}{GuildName(name)}");
        Toast(EventEnum.Guild_OnMemberAccept, static (id, by) => $"{Member(id)}被{Named(by)}同意加入{Guild}");
        Toast(EventEnum.Guild_OnMemberEnter, static args => $"{Member(args[0])}加入了{Guild}");
        Toast(EventEnum.Guild_OnMemberLeave, static (_, name) => $"{Named(name)}离开了{Guild}");
        Toast(EventEnum.Guild_OnKickout, static (_, name, by) => $"您被{Named(by)}踢出了{Guild}{Named(name)}");
        Toast(EventEnum.Guild_OnMemberKickout, static (_, name, by) => $"{Named(name)}被{Named(by)}踢出了{Guild}");
        Toast(EventEnum.Guild_OnMasterChange, static (_, now, _, former) => $"{Named(former)}将{Guild}转让给了{Named(now)}");
        Toast(EventEnum.Guild_OnDutyChange, static (_, name, former, now, by) =>
            $"{Named(name)}的职位被{Named(by)}由{Duty(former)}变更为{Duty(now)}");
        Toast(EventEnum.Guild_OnApplyMaster, static (_, _, _, now) => $"{Named(now)}成为了新任帮主");
    }

    static string GuildName(object name) => UIData.ColorText(Label.Escape($"{name}"), GuildColor);
    static string Member(object id) => Named(Client.Me.Guild?.GetMember($"{id}")?.GetNickName() ?? id);
    static string Duty(object duty) => UIData.ColorText(GuildInfo.NameOfDuty((GuildDuty)duty) ?? "帮众", DutyColor);
}
