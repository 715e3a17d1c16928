/*
 * Compares what each post in a guild may do with what it gets, once at the realm and once in the
 * client. For the realm, accounts in all four posts send the same requests through Tries, which
 * restores the guilds after each one, so that rows don't influence each other. For the client, the
 * signed-in player takes one post and the CanSet and CanKickout questions are put to one member of
 * each other post.
 */
using static Game.Tests.Features.GuildShortcuts;
using static GameClient.GuildDuty;

namespace Game.Tests.Features;

/// <summary>Every operation from every post: by accounts that send what they like, and by the game, which has to know beforehand.</summary>
public sealed class GuildRightsTests : IDisposable
{
    /// <summary>
    /// The order counts: officers is filled before all uses it, and the tables of rights are
    /// compared as text in the order of all.
    /// </summary>
    static readonly GuildDuty[] officers = [Elder, TempMaster, Master], deputies = [TempMaster, Master], all = [Member, .. officers];

    readonly SignedInStage stage = new();
    readonly List<OtherPlayer> accounts = [];

    public void Dispose()
    {
        foreach (var account in accounts) account.Dispose();
        stage.Dispose();
    }

    [Fact, Logs("该申请已失效")]
    public void TheRealmAllowsEachPostWhatItMayAndNoMore()
    {
        // Creates the accounts in the order of all, so accounts[0] is the plain member and
        // accounts[3] the master. Tries relies on this when it picks a witness.
        var actors = all.ToDictionary(duty => duty, duty => Account($"Post{(int)duty}", Open, duty));
        OtherPlayer stranger = Account("Stranger", Closed, Master), loner = Account("Loner"), asker = Account("Asker");
        // With NeedAccept the asker's request stays open, so there is something to accept or
        // refuse in the rows below.
        actors[Master].Do("Guild", "ChangeSetting", 550, (int)GuildJoinPolicy.NeedAccept, 1);
        asker.Do("Guild", "RequestJoinGuild", Open);
        var guild = Join();
        // Must come after all joins and the open request, because this is the state to which Tries
        // returns.
        loner.Do("GuildShortcut", "Keep");
        // The members acted upon are the signed-in player and two residents, not the acting
        // accounts, so that no post is tried on itself except the master's.
        string member = Client.Me.PlayerID, elder = Resident(guild, Elder), deputy = Resident(guild, TempMaster),
            master = actors[Master].ID;

        (string Action, JToken[] Parameters, GuildDuty[] Allowed)[] onOthers =
        [
            ("AcceptJoin", [asker.ID], officers), ("RefuceJoin", [asker.ID], officers), ("AcceptJoin", [loner.ID], []),
            ("ChangeDuty", [member, 5], deputies), ("ChangeDuty", [elder, 1], deputies), ("ChangeDuty", [deputy, 5], [Master]),
            ("ChangeDuty", [master, 5], []), ("ChangeDuty", [member, 9], []), ("ChangeDuty", [elder, 10], []),
            ("ChangeDuty", [member, 0], []), ("KickoutMember", [member], officers), ("KickoutMember", [elder], deputies),
            ("KickoutMember", [deputy], [Master]), ("KickoutMember", [master], []), ("KickoutMember", [loner.ID], []),
            ("ChangeMaster", [member], [Master]), ("ChangeMaster", [deputy], [Master]), ("ChangeMaster", [master], []),
            ("ChangeMaster", [asker.ID], []),
        ], onOwnGuild =
        [
            ("GetRequestJoinList", [], officers), ("ChangeNotice", ["收工"], officers), ("ChangeName", ["新招牌"], officers),
            ("ChangeSetting", [550, 2, 30], officers), ("LeaveGuild", [], [Member, Elder, TempMaster]), ("DismissGuild", [], []),
            ("GuildApplyMaster", [], []), ("GetEventLog", [], all), ("GetDailyReward", [], all), ("Pray", [2], all),
            ("CreateGuild", ["另立门户", 550, ""], []), ("RequestJoinGuild", ["1008"], []),
        ];
        // Both sides are built as text, for instance "KickoutMember Elder TempMaster Master", so a
        // failure names the action and the posts. The allowed posts must be listed in the order of
        // all.
        foreach (var (action, parameters, allowed) in onOthers.Concat(onOwnGuild))
            Assert.Equal($"{action} {string.Join(' ', allowed)}",
                $"{action} {string.Join(' ', all.Where(duty => Tries(actors[duty], action, parameters)))}");
        // Being master of another guild gives no power over the members of this one.
        Assert.DoesNotContain(onOthers, row => Tries(stranger, row.Action, row.Parameters));
        // Without a guild, only founding one and asking to join one can succeed. The restore after
        // each try keeps the loner without a guild for the next row.
        Assert.Equal(["CreateGuild", "RequestJoinGuild"],
            onOthers.Concat(onOwnGuild).Where(row => Tries(loner, row.Action, row.Parameters)).Select(row => row.Action));
    }

    [Theory]
    [InlineData(Member, "", "", "", "")]
    [InlineData(Elder, "", "", "", "Member")]
    [InlineData(TempMaster, "Member", "Elder", "", "Member Elder")]
    [InlineData(Master, "Member", "Elder TempMaster", "Member Elder TempMaster", "Member Elder TempMaster")]
    public void TheGameKnowsWhomAPostCommands(GuildDuty mine, string raises, string lowers, string crowns, string expels)
    {
        var guild = Join(mine);
        // Takes one member for each post, without the player. Reversing puts the lower posts
        // first, as the expected texts have them: for TempMaster, expels reads "Member Elder".
        var others = guild.GetMemberList().Where(member => !member.IsMe).DistinctBy(member => member.Duty).Reverse().ToArray();
        Func<GuildPlayer, GuildOperationState>[] questions =
            [member => member.CanSetHigherDuty(), member => member.CanSetLowerDuty(), member => member.CanSetAsMaster(),
                member => member.CanKickout()];
        Assert.Equal([raises, lowers, crowns, expels], questions.Select(can =>
            string.Join(' ', others.Where(member => can(member) == GuildOperationState.OK).Select(member => member.Duty))));
        // Asked about the player themselves, all four questions must answer ThisIsMe, whatever the
        // post.
        Assert.All(questions, can => Assert.Equal(GuildOperationState.ThisIsMe, can(guild.MyPlayer!)));
    }

    /// <summary>
    /// The bound on the ID passes over the test's own accounts, who hold the same posts. First
    /// throws if the guild has no such resident.
    /// </summary>
    static string Resident(GuildInfo guild, GuildDuty duty) =>
        guild.GetMemberList().First(member => member.Duty == duty && int.Parse(member.PlayerID) < 10000).PlayerID;

    // Whatever came of it, the guild has one master; then all is as before.
    bool Tries(OtherPlayer actor, string action, JToken[] parameters)
    {
        // The same tokens are sent again for the other posts, so each request gets copies.
        bool isDone = actor.Ask("Guild", action, [.. parameters.Select(parameter => parameter.Copy())]).Code == 0;
        // The witness has to be in the guild still. The plain member serves for that, except with
        // LeaveGuild, which would take them out; then it is the master, who may not leave.
        var witness = accounts[action == "LeaveGuild" ? all.Length - 1 : 0];
        Assert.Single(witness.Do("Guild", "GetMyGuildInfo")[0]["Members"].AsObject(), member => member["Duty"].AsInt() == (int)Master);
        actor.Do("GuildShortcut", "Restore");
        return isDone;
    }

    /// <summary>
    /// Adds to the list that Dispose clears up and from which Tries takes its witness, so accounts
    /// for the posts have to be made first.
    /// </summary>
    OtherPlayer Account(string name, string? guildID = null, GuildDuty duty = None)
    {
        var account = new OtherPlayer(name);
        accounts.Add(account);
        account.Do("RandomPlay", "Give", 10200, 5000);
        if (guildID is not null) account.Do("GuildShortcut", "Join", guildID, (int)duty);
        return account;
    }
}
