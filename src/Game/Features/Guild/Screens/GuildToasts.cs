namespace GameUI;

/// <summary>Tells who comes, goes and rises in the player's guild.</summary>
public sealed class GuildToasts : UIListener
{
    static readonly Color DutyColor = new(1, 235 / 255f, 4 / 255f), GuildColor = new(0, 0, 1);

    /// <summary>What guilds are called in this edition.</summary>
    public static string Guild => Client.FuncMgr.GetFunc("Guild")!.DisplayName;

    public override void Register()
    {
        Toast(EventEnum.Guild_OnRequest, static args => $"{Named(args[0])}申请加入您的{Guild}");
        Toast(EventEnum.Guild_OnAccept, static args => $"您已被{Named(args[2])}同意加入{Guild}{GuildName(args[1])}");
        Toast(EventEnum.Guild_OnRefuse, static args => $"您被{Named(args[2])}拒绝加入{Guild}{GuildName(args[1])}");
        Toast(EventEnum.Guild_OnMemberAccept, static args => $"{Member(args[0])}被{Named(args[1])}同意加入{Guild}");
        Toast(EventEnum.Guild_OnMemberEnter, static args => $"{Member(args[0])}加入了{Guild}");
        Toast(EventEnum.Guild_OnMemberLeave, static args => $"{Named(args[1])}离开了{Guild}");
        Toast(EventEnum.Guild_OnKickout, static args => $"您被{Named(args[2])}踢出了{Guild}{Named(args[1])}");
        Toast(EventEnum.Guild_OnMemberKickout, static args => $"{Named(args[1])}被{Named(args[2])}踢出了{Guild}");
        Toast(EventEnum.Guild_OnMasterChange, static args => $"{Named(args[3])}将{Guild}转让给了{Named(args[1])}");
        Toast(EventEnum.Guild_OnDutyChange, static args => $"{Named(args[1])}的职位被{Named(args[4])}由{Duty(args[2])}变更为{Duty(args[3])}");
        Toast(EventEnum.Guild_OnApplyMaster, static args => $"{Named(args[3])}成为了新任帮主");
    }

    static string GuildName(object name) => UIData.ColorText(Label.Escape($"{name}"), GuildColor);
    static string Member(object id) => Named(Client.Me.Guild?.GetMember($"{id}")?.GetNickName() ?? id);
    static string Duty(object duty) => UIData.ColorText(GuildInfo.NameOfDuty((GuildDuty)duty) ?? "帮众", DutyColor);
}
