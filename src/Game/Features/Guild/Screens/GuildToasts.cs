/*
 * Turns news about the player's guild into short messages on the screen. Register sets up one
 * handler for each kind of news, and the type of the lambda's parameter decides which kind it
 * answers. The handlers only put sentences together; the helpers at the end colour names and posts
 * and look up members by ID. Other screens read the Guild property too, so the word for a guild is
 * the same everywhere they use it.
 */
namespace GameUI;

/// <summary>Tells who comes, goes and rises in the player's guild.</summary>
public sealed class GuildToasts : UIListener
{
    /// <summary>
    /// The f makes 235 / 255f a float division, about 0.92; with whole numbers it would be 0.
    /// </summary>
    static readonly Color DutyColor = new(1, 235 / 255f, 4 / 255f), GuildColor = new(0.45f, 0.7f, 1);

    /// <summary>What guilds are called in this edition.</summary>
    public static string Guild => Client.FuncMgr.GetFunc("Guild")!.DisplayName;

    /// <summary>
    /// The lambdas are static and capture nothing, so each message is built from the news and the
    /// client's state when the news arrives.
    /// </summary>
    public override void Register()
    {
        Toast(static (GuildRequested news) => $"{Named(news.Name)}申请加入您的{Guild}");
        Toast(static (GuildJoined news) => $"您已被{Named(news.By)}同意加入{Guild}{GuildName(news.Name)}");
        Toast(static (GuildRefused news) => $"您被{Named(news.By)}拒绝加入{Guild}{GuildName(news.Name)}");
        Toast(static (MemberAccepted news) => $"{Member(news.Member)}被{Named(news.By)}同意加入{Guild}");
        Toast(static (MemberEntered news) => $"{Member(news.Member)}加入了{Guild}");
        Toast(static (MemberLeft news) => $"{Named(news.Name)}离开了{Guild}");
        Toast(static (GuildLost news) => $"您被{Named(news.By)}踢出了{Guild}{Named(news.Name)}");
        Toast(static (MemberSentAway news) => $"{Named(news.Name)}被{Named(news.By)}踢出了{Guild}");
        Toast(static (GuildHandedOver news) => $"{Named(news.FormerName)}将{Guild}转让给了{Named(news.Name)}");
        Toast(static (DutyChanged news) => $"{Named(news.Name)}的职位被{Named(news.By)}由{Duty(news.Former)}变更为{Duty(news.Duty)}");
        Toast(static (GuildTakenOver news) => $"{Named(news.Name)}成为了新任帮主");
    }

    static string GuildName(string name) => UIData.ColorText(Label.Escape(name), GuildColor);
    /// <summary>
    /// Falls back to the bare ID when the player has no guild or its list doesn't hold the member.
    /// </summary>
    static string Member(string id) => Named(Client.Me.Guild?.GetMember(id)?.GetNickName() ?? id);
    static string Duty(GuildDuty duty) => UIData.ColorText(GuildInfo.NameOfDuty(duty) ?? "帮众", DutyColor);
}
