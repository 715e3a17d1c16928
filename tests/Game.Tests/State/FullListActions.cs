/*
 * Runs on the realm's side for FullListTests and overfills each bounded list through the rules
 * that write to it. Lists maps a name to a pair: one function adds an entry marked with a number,
 * the other reads the numbers still there. Fill calls the first for 0 to 119 and then the second
 * once, so the caller can tell from the numbers alone which entries were kept. A new bounded list
 * needs a row whose name, up to any colon, is that of the file that adds to it.
 */
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.State;

/// <summary>Fills lists past their bounds by the rules that add to them, and reads them as games do.</summary>
sealed class FullListActions : ModuleActions
{
    /// <summary>More than any of them keeps.</summary>
    public const int Added = 120;

    const int Hero = 8001, Gift = 48001;

    /// <summary>Each begins with the file that adds to the list.</summary>
    public static string[] Names => [.. new FullListActions().Lists(0).Keys];

    /// <summary>Adds to a list again and again, and gives which are still there.</summary>
    public JArray Fill(string name, int friend)
    {
        // An unknown name throws here, so callers take theirs from Names.
        var (add, read) = Lists(friend)[name];
        for (int number = 0; number < Added; number++) add(number);
        // The list is wrapped once more because the tests read it as the first element of the
        // reply.
        return [JArray.From(read(), static number => number)];
    }

    /// <summary>Writes a full log as earlier versions did, the newest first, adds a fight and gives them as they are read.</summary>
    public JArray AddToOldLog()
    {
        // Each fight goes in at the front, so the log begins with number 19 and ends with 0, and
        // the times fall along with the numbers.
        var log = Me.List("_ArenaLog");
        for (int number = 0; number < 20; number++)
            log.Insert(0, Fight(number).Merge(new() { ["Enemy"] = 5001, ["Time"] = Now + number }));
        // Number 20 is the twenty-first fight and the latest of all. Adding it has to cope with
        // the reversed order and still drop number 0.
        My<ArenaActions>().NoteFight(5001, Now + 20, true, false, Fight(20));
        return [JArray.From(Numbers(My<ArenaActions>().GetBattleLog(), "Index"), static number => number)];
    }

    /// <summary>
    /// Building the table runs none of its functions; they only capture the friend. That is why
    /// Names can pass 0 and use an instance that serves no player. Readers that go through Numbers
    /// skip entries whose mark is no whole number from 0 up, so greetings or notes of other kinds
    /// do no harm.
    /// </summary>
    Dictionary<string, (Action<int> Add, Func<IEnumerable<int>> Read)> Lists(int friend) => new()
    {
        ["TicketActions: arena"] = (number => My<ArenaActions>().NoteFight(5001, Now + number, true, false, Fight(number)),
            () => Numbers(My<ArenaActions>().GetBattleLog(), "Index")),
        ["TicketActions: glory"] = (number => My<GloryActions>().NoteFight(5001, Now + number, true, false, Fight(number)),
            () => Numbers(My<GloryActions>().GetBattleLog(1), "Index")),
        ["TicketActions: summit"] = (number => My<PinnacleArenaActions>().NoteFight(5001, Now + number, true, false, Fight(number)),
            () => Numbers(My<PinnacleArenaActions>().GetBattleLog(), "Index")),
        ["Guild: log"] = (number => My<GuildActions>().Own.Note(GuildLogType.AddExp, Now)["Exp"] = number,
            () => Numbers(My<GuildActions>().GetEventLog(), "Exp")),
        ["Guild: turned away"] = (number => My<GuildActions>().Own.TurnAway(Residents.FirstID + number),
            () => My<GuildActions>().Own.TurnedAway.Select(static id => id.AsInt() - Residents.FirstID)),
        ["FriendActions.Gifts"] = (number =>
        {
            // The amount itself is the mark. It is one more than the number, as number 0 would
            // otherwise give nothing away, and the reader takes the one off again: 1 is read as 0,
            // 120 as 119.
            Bag.Give(Gift, number + 1);
            My<FriendActions>().GiveItem($"{friend}", Gift, number + 1);
        }, () => Numbers(My<FriendActions>().GetLog(), "Count").Select(static amount => amount - 1)),
        ["ChatActions: public"] = (number => My<PublicChatActions>().Say($"{number}"),
            () => Numbers(My<PublicChatActions>().GetMsg(), "Msg")),
        ["ChatActions: guild"] = (number => My<GuildChatActions>().Say($"{number}"),
            () => Numbers(My<GuildChatActions>().GetMsg(), "Msg")),
        ["ChatActions: private"] = (number =>
        {
            Me.List("_Said").Clear(); // who talks so fast is asked to wait
            My<PrivateChatActions>().Send($"{friend}", $"{number}");
        }, () => Numbers([My<PrivateChatActions>().GetMsg()[0][0]["List"]], "Msg")),
        ["BroadcastActions"] = (number => My<BroadcastActions>().Send($"{number}"), () => Numbers(My<BroadcastActions>().GetMsg(), "Msg")),
        ["MailActions"] = (number => My<MailActions>().Send($"{number}", "灯"), () => Numbers(My<MailActions>().FetchMailList(), "Title")),
        ["HeroJudgeActions"] = (number =>
        {
            // Today's entry is removed and the hero is set to the least level and rank before each
            // judgement, so that the same player can judge the same hero 120 times.
            Me.Today.Remove("Judge");
            (Heroes.Find(Hero).Level, Heroes.Find(Hero).Rank) = (HeroCommentRules.LeastLevel, HeroCommentRules.LeastRank);
            My<HeroJudgeActions>().Judge(Hero, $"{number}");
        }, () => Numbers([World.List($"Judge{Hero}")], "Msg")),
        ["HeroActions.Talents"] = (number =>
        {
            // The costs are given anew for each reset. The number is written on the talent at
            // index 0 beforehand, and the reader looks for it among the talents that were
            // discarded.
            Bag.Give(ItemType.SoulStuff, 1000);
            Bag.Give(ItemType.TalentLock, 2);
            Heroes.Find(Hero).Talent[0]["Mark"] = number;
            My<HeroActions>().ResetTalent(Hero, [1, 2]);
        }, () => Numbers([Me["_DiscardedTalent"][Hero]], "Mark")),
        ["GuildRaid"] = (number => Raid.NoteOpened(friend, number),
            () => Enumerable.Range(0, Added).Where(number => Raid.HasOpened(friend, number))),
    };

    /// <summary>
    /// Made anew at each use over the same section of the guild, so what NoteOpened writes has to
    /// be in that section for HasOpened to find it. The reader asks for each number from 0 to 119,
    /// as it gets no list.
    /// </summary>
    GuildRaid Raid => new(My<GuildActions>().Own.Section("Campaign"), Tables);

    /// <summary>
    /// Only Index differs from fight to fight; the arena readers tell the fights apart by it.
    /// </summary>
    static JObject Fight(int number) => new() { ["Index"] = number, ["Ranking"] = 1, ["RankingChange"] = 0 };

    /// <summary>Without what was there before.</summary>
    static IEnumerable<int> Numbers(JArray reply, string mark) => reply[0].AsArray()
        .Select(entry => int.TryParse($"{entry[mark]}".Trim('"'), out int number) ? number : -1).Where(static number => number >= 0);
}
