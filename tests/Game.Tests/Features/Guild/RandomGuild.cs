/*
 * Supplies random guild actions for a longer play with many features, and describes the state they
 * leave. Prepare gives the means, Requests offers the actions, and Finish fetches what residents
 * may have changed before Describe is compared. Most actions ignore their outcome, since a random
 * request may well be refused. Only Read and AskWrongly insist on a result.
 */
namespace Game.Tests.State;

/// <summary>Founding, joining and running guilds, among residents.</summary>
sealed class RandomGuild : RandomFeature
{
    /// <summary>
    /// Mixes good names with awkward ones: an empty one, one with a space, one that looks like
    /// markup, and one of eight characters where the form allows seven.
    /// </summary>
    static readonly string[] names = ["花果山", "水帘洞", "五庄观", "添油会", "", "a b", "<b>", "官方客服", new('长', 8)];

    /// <summary>
    /// Guilds seen so far, from which Join picks. Look replaces the list, or keeps it if no answer
    /// comes, and Search adds to it, so the same guild can stand here twice.
    /// </summary>
    List<GuildInfo> found = [];

    public override void Prepare()
    {
        Give(ItemType.Gold, 500_000);
        Give(ItemType.Gem, 100_000);
        Give(ItemType.PrayCoin, 9);
    }

    /// <summary>
    /// Found, Answer and Command stand twice, which gives them a larger share when one is drawn at
    /// random.
    /// </summary>
    public override Action[] Requests =>
    [
        Look, Search, Join, Found, Found, Leave, Dissolve, Answer, Answer, Command, Command, Arrange, TakeSalary, Pray, Read, Say, Wait,
        AskWrongly,
    ];

    // Residents act when somebody looks at their guild; what they tell comes before the next answer.
    public override void Finish()
    {
        Client.Guild.GetMyGuildInfo(null);
        Client.Chat.GuildChat.GetMsg(null); // somebody may have been taken off the black list since
        Client.System.SyncTime();
    }

    /// <summary>
    /// Works without a guild too: the members then give no lines and the last line is empty. Salary
    /// and prayers are read from objects that belong to no joined guild, so they can be told even
    /// then.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        $"requests wait {Client.Guild.NewRequestMark.IsNotify}, gems {Client.Me.Gem.Amount}, guild's coins {Client.Me.GuildCoin.Amount}",
        $"salary {new GuildInfo().TodayGetGuildReward}, prayed {Client.Guild.Levels[1].GoldPrayInfo.TodayPrayedTime}",
        .. Client.Chat.GuildChat.MsgList.Where(static msg => !msg.Player.IsInBlackList)
            .Select(static msg => $"said in the guild: {msg.Msg}"),
        .. Mine?.GetMemberList().Select(member => $"member {member.PlayerID}: {member.Duty}, {member.TotalDevote}") ?? [],
        Mine is { } guild ? $"guild {guild.ID} {guild.Name} {guild.Notice} {guild.IconID} {guild.JoinPolicy} {guild.Level.Exp}" : "",
    ];

    static GuildInfo? Mine => Client.Me.Guild;
    string AnyName => Any(names)!;
    int AnyIcon => Any(Client.Guild.GetAvailableIcons())!.ID;
    bool Sometimes => Random.Next(4) == 0;

    void Look() => Client.Guild.FindGuildList((_, guilds) => found = guilds ?? found);
    /// <summary>
    /// The upper bound is excluded, so the IDs run from 1001 to 1009.
    /// </summary>
    void Search() => Client.Guild.FindGuild($"{Random.Next(1001, 1010)}", (_, guilds) => found.AddRange(guilds ?? []));
    void Join() => Any(found)?.RequestJoin(null);
    void Found() => Client.Guild.CreateGuild(AnyName + Random.Next(99), AnyIcon, AnyName, null);
    void Leave() => Mine?.Leave(null);
    void TakeSalary() => Mine?.GetDailyReward(null);
    void Pray() => (Mine is { } guild ? Any([guild.GoldPrayInfo, guild.GemPrayInfo, guild.BestPrayInfo]) : null)?.Pray(null);
    void Say() => Client.Chat.GuildChat.SendMsg(AnyName, null);
    /// <summary>
    /// Up to 19,999 seconds, a little over five and a half hours, so several waits can carry the
    /// play into another day.
    /// </summary>
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(20_000));

    void Dissolve()
    {
        // Only a master gets further, and only one time in four, so that guilds live long enough
        // for the other actions.
        if (Mine is not { MyDuty: GuildDuty.Master } guild || !Sometimes) return;
        foreach (var member in guild.GetMemberList()) member.Kickout(null);
        // The removals must be through before the request to dissolve, which is refused while
        // other members remain.
        Play.Settle();
        guild.Dismiss(null);
    }

    void Answer() => Mine?.GetRequestJoinList((_, requests) =>
    {
        // Refuses about one in four and accepts the rest. With no requests Any finds nothing, and
        // nothing is sent.
        if (Sometimes) Any(requests ?? [])?.Refuce(null); else Any(requests ?? [])?.Accept(null);
    });

    void Command()
    {
        if (Any(Mine?.GetMemberList() ?? []) is not { } member) return;
        Any<Action<Action<GuildOperationState>?>>([member.SetHigherDuty, member.SetLowerDuty, member.Kickout, member.SetAsMaster])!(null);
    }

    void Arrange() => Any<Action>(
    [
        () => Mine?.ChangeName(AnyName, null),
        () => Mine?.ChangeNotice(AnyName, null),
        () => Mine?.ChangeSetting(AnyIcon, (GuildJoinPolicy)Random.Next(3), Random.Next(60), null),
    ])!();

    void Read()
    {
        Client.Guild.GetLeaderBoard(static (_, guilds) => Assert.InRange(guilds!.Count, 8, 50));
        Mine?.GetEventLog(static (_, log) => Assert.InRange(log!.Count, 1, 80));
    }

    /// <summary>
    /// Each of these must be refused whatever the state of play. Policy 3 lies just past the last
    /// one that Arrange uses, and the Master's post cannot be given through ChangeDuty, even by a
    /// master. Without a guild, 5001 stands in as the player.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Guild", "Pray", 4),
        () => Refused("Guild", "RequestJoinGuild", "nowhere"),
        () => Refused("Guild", "KickoutMember", "1"),
        () => Refused("Guild", "ChangeDuty", Any(Mine?.GetMemberList() ?? [])?.PlayerID ?? "5001", (int)GuildDuty.Master),
        () => Refused("Guild", "ChangeSetting", AnyIcon, 3, 1),
        () => Refused("Guild", "ChangeSetting", -5, 0, 1),
        () => Refused("Guild", "GuildApplyMaster"),
    ])!();
}
