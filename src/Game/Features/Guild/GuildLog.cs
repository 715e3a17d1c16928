/*
 * Turns one entry of a guild's event log into a sentence for the screen. GuildInfo.GetEventLog
 * makes a GuildLog from each object in the reply. The members read the JSON anew on every call,
 * and GetDescription picks the sentence by Type and puts the coloured names and numbers into it.
 */
namespace GameClient;

/// <summary>
/// The numbers come from the JSON, so the order must stay: Create is 1, KillBoss 13, and
/// AddActivity skips to 15.
/// </summary>
public enum GuildLogType
{
    Unknown, Create, ChangeNotice, ChangeSetting, MemberEnter, AcceptMember, DutyChange, MemberLeave, KickoutMember, ChangeMaster,
    GetReward, AddExp, LevelUp, KillBoss, AddActivity = 15,
}

/// <summary>Something that has happened in a guild.</summary>
public sealed class GuildLog(JObject json) : DayLog(json)
{
    /// <summary>
    /// A missing type reads as 0, Unknown, and ends as an empty description.
    /// </summary>
    public GuildLogType Type => (GuildLogType)Json["Type"].OptInt(0);

    /// <summary>Who has done it, and to whom.</summary>
    public string Executor(string color) => NameOf("Executor", color);
    public string Player(string color) => NameOf("Player", color);

    public string Duty(string color) => AddColor(GuildInfo.NameOfDuty((GuildDuty)Json["Duty"].OptInt(0)), color);
    /// <summary>
    /// Serves both AddExp and AddActivity, whose amounts stand under the same key.
    /// </summary>
    public string Exp(string color) => AddColor($"{Json["Exp"].OptInt(0)}", color);
    public string Level(string color) => AddColor($"{Json["Level"].OptInt(0)}", color);

    public override string GetDescription(string color)
    {
        // Both names are looked up for every type, even for LevelUp, which uses neither.
        string guild = Client.Guild.GetFunc().DisplayName, executor = Executor(color), player = Player(color);
        return Type switch
        {
            GuildLogType.Create => $"{executor} 创建了{guild}。",
            GuildLogType.ChangeNotice => $"{executor} 更改了公告。",
            GuildLogType.ChangeSetting => $"{executor} 修改了设置。",
            GuildLogType.MemberEnter => $"{executor} 加入了本{guild}，成为了我们的小伙伴。",
            GuildLogType.AcceptMember => $"{executor} 同意了 {player} 的入会申请。",
            GuildLogType.DutyChange => $"{player} 的职位被 {executor} 调整为：{Duty(color)}。",
            GuildLogType.MemberLeave => $"{executor} 离开了{guild}，太遗憾了！",
            GuildLogType.KickoutMember => $"{executor} 将 {player} 踢出了{guild}。",
            GuildLogType.ChangeMaster => $"{executor} 将帮主转交给了 {player}。",
            GuildLogType.GetReward => $"{executor} 领取了{guild}俸禄。",
            GuildLogType.AddExp => $"{executor} 为{guild}贡献了 {Exp(color)} 点声望。",
            GuildLogType.LevelUp => $"太好了！我们的{guild}等级已经提升到 {Level(color)} 级！",
            GuildLogType.KillBoss => "在帮众们浴血奋战下，帮会副本已被攻陷",
            GuildLogType.AddActivity => $"{executor} 为{guild}贡献了 {Exp(color)} 点活跃度。",
            _ => "",
        };
    }
}
