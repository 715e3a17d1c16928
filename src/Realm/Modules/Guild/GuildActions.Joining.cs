/*
 * Brings a player from the search for a guild to membership in one. Applicants pass through Knock,
 * which admits them at once under the EveryOne policy and otherwise stores the time of asking
 * under their number in the guild's requests; AcceptJoin and RefuceJoin take that entry out again
 * with TakeRequest. Residents use the same path: AttractResidents calls Knock for them, and
 * CatchUp calls AcceptJoin in the name of a resident master. Guilds come through Own, Ranked or
 * Live, which first make up for what residents had to do, so even a search can change them.
 */
namespace Realm.Modules;

// Finding, founding and joining a guild, and the officers' answers.
sealed partial class GuildActions
{
    /// <summary>Gives the guilds that have room and take people in; first those for which the player has the level.</summary>
    [Feature("Guild")]
    public JArray FindGuildList()
    {
        var open = ShowRanked(Ranked, static guild => guild.JoinPolicy != GuildJoinPolicy.RefuceAll && guild.FreePlaces > 0);
        // ShowRanked has already cut the list to the first 50 by renown. The sort is stable and
        // false comes before true, so each half keeps that order: at level 30, guilds asking 20 or
        // 30 come before one asking 31.
        return [new JArray(open.OrderBy(guild => guild["RequireLevel"].AsInt() > Me.Profile.Level).Select(static guild => guild.Copy()))];
    }

    /// <summary>Gives the guild of this number, and those with the text in their names.</summary>
    [Feature("Guild")]
    public JArray FindGuild(string text)
    {
        string name = Letters.Seen(text);
        return [ShowRanked(Ranked, IsMeant)];

        bool IsMeant(Guild guild) => $"{guild.ID}" == name || Guilds.NameOf(guild).Contains(name, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Gives the player's gems and the guild's number.</summary>
    [Feature("Guild")]
    public JArray CreateGuild(string name, int iconID, string notice)
    {
        CheckUnattached(Tables.Number("Guild.CreateRequireLevel"));
        CheckName(name);
        CheckIcon(iconID);
        CheckNotice(notice);
        Bag.Take(ItemType.Gem, Tables.Number("Guild.CreateGemCost"));
        var guild = Guilds.Found(name, Me.ID);
        guild.IconID = iconID;
        guild.Notice = notice;
        guild.JoinPolicy = GuildJoinPolicy.NeedAccept;
        guild.RequireLevel = Tables.Number("Guild.JoinRequireLevel");
        // Dates the first knock back so that several are due at once. With FirstKnocks at 3 and an
        // interval of 600, NextKnock is Now - 1200, and AttractResidents takes a turn for Now -
        // 1200, Now - 600 and Now, as long as MostKnocks allows three.
        guild.NextKnock = Now - (Tables.Number("Guild.FirstKnocks") - 1) * KnockInterval;
        guild.Note(GuildLogType.Create, Now, MyName);
        return [Bag.AmountOf(ItemType.Gem), $"{guild.ID}"];
    }

    /// <summary>Gives whether the player is in; otherwise the request waits.</summary>
    [Feature("Guild")]
    public JArray RequestJoinGuild(string guildID)
    {
        var guild = Live(Guilds.Find(guildID) ?? throw Refusal.Because("无法加入该帮会，该帮会可能已解散"));
        CheckUnattached(guild.RequireLevel);
        Check(guild.JoinPolicy != GuildJoinPolicy.RefuceAll, "该帮会暂不收人");
        Check(guild.FreePlaces > 0, "帮会人数已满");
        Knock(guild, Me.ID, Now);
        // Knock gives nothing back, so membership shows the outcome: under NeedAccept the player
        // is still missing from the guild here.
        return [guild[Me.ID] is not null];
    }

    public JArray IsNewRequest()
    {
        // May get the player admitted by a resident master, so it has to run before the guild is
        // looked up.
        CatchUp();
        return [OwnOrNone is { } guild && AreRequestsWaiting(guild)];
    }

    /// <summary>Gives the profiles of those who wait, as they came, each with its "Time".</summary>
    public JArray GetRequestJoinList()
    {
        var requests = Guilds.RequestsTo(OwnAs(GuildDuty.Elder)).OrderBy(static request => request.AsLong());
        return [JArray.From(requests, request =>
        {
            var shown = ProfileOf(request.Name!);
            shown["Time"] = request.AsLong();
            return shown;
        })];
    }

    /// <summary>Gives the new member.</summary>
    public JArray AcceptJoin(string playerID)
    {
        var guild = OwnAs(GuildDuty.Elder);
        int id = TakeRequest(guild, playerID);
        var member = Guilds.Admit(guild, id, Now);
        guild.Note(GuildLogType.AcceptMember, Now, MyName)["Player"] = NameOf(id);
        Of<GuildActions>(id).Push("Guild.OnAccept", new GuildAnswerNews($"{guild.ID}", Guilds.NameOf(guild), MyName));
        // The officer learns of it from the reply and the newcomer from the push above, so both
        // are left out.
        Tell(guild, "Guild.OnMemberAccept", [Show(member), MyName], other => other.ID != Me.ID && other.ID != id);
        Greet(guild, id);
        return [Show(member)];
    }

    public void RefuceJoin(string playerID)
    {
        var guild = OwnAs(GuildDuty.Elder);
        var asker = Of<GuildActions>(TakeRequest(guild, playerID));
        if (IsResident(asker.Me.ID)) guild.TurnAway(asker.Me.ID);
        asker.Push("Guild.OnRefuse", new GuildAnswerNews(guild.ID, Guilds.NameOf(guild), MyName));
    }

    bool AreRequestsWaiting(Guild guild) => guild[Me.ID]!.IsOfficer && Guilds.RequestsTo(guild).Count > 0;

    void CheckUnattached(int level)
    {
        Check(!Guilds.HasGuild(Me.ID), "你已经在帮会中");
        Check(Me.Profile.Level >= level, "玩家等级不足");
    }

    /// <summary>Somebody who may join comes in, or waits for an officer.</summary>
    void Knock(Guild guild, int playerID, long time)
    {
        Residents.Notice(playerID, time);
        if (guild.JoinPolicy == GuildJoinPolicy.EveryOne)
        {
            var member = Guilds.Admit(guild, playerID, time);
            guild.Note(GuildLogType.MemberEnter, Now, NameOf(playerID));
            Tell(guild, "Guild.OnMemberEnter", [Show(member)], other => other.ID != playerID);
            Greet(guild, playerID);
            return;
        }
        var requests = Guilds.RequestsTo(guild);
        Check(requests[playerID].IsNone, "已向此帮会提交过加入申请");
        // Counted before the entry is added, so the list can reach MostRequests but not pass it.
        Check(requests.Count < Tables.Number("Guild.MostRequests"), "该帮会的申请列表已满");
        requests[playerID] = time;
        Tell(guild, "Guild.OnRequest", [NameOf(playerID)], static member => member.IsOfficer);
    }

    int TakeRequest(Guild guild, string playerID)
    {
        var requests = Guilds.RequestsTo(guild);
        // Knock writes the keys from numbers, so text that is no number finds no entry and is
        // refused before int.Parse sees it.
        if (requests[playerID].IsNone) throw new Refusal(new(GuildRequestJoin.GoneCode, ErrorCodeType.Tip, "该申请已失效", null));
        requests.Remove(playerID);
        return int.Parse(playerID);
    }
}
