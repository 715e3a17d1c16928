/*
 * A roll costs gems and wins gems: the player's count of past rolls picks the table row, and the
 * win goes to the bag, the shared ranking and the ticker. CatRound matches the world's round to
 * the running activity and plays the residents' rolls up to now, so rankings are read and changed
 * only after that.
 */
namespace Realm.Modules;

// The lucky cat. Its activity says when it is there, and keeps how often the player has rolled.
sealed partial class MallActions
{
    [Feature("Mall")]
    public LuckyCatReply GetLuckyGem(int activityID)
    {
        var cat = My<ActivityActions>().Running(ActivityType.LuckyCat);
        Check(cat?.ID == activityID, "当前所售物品不在可购买时间内");
        int used = cat.Value.Stat[MallLuckyCat.CountKey].OptInt(0);
        // The count serves as index: after 2 rolls the third row applies, and past the last row
        // this is null, which refuses the roll.
        var roll = Tables.All<MallCat>().ElementAtOrDefault(used);
        Check(roll is not null && roll.NeedVip <= Me.Profile.VipLevel, "次数已用完，请下次再来");
        int won = Win(roll);
        Bag.Take(ItemType.Gem, roll.NeedGem);
        Bag.Give(ItemType.Gem, won);
        cat.Value.Stat[MallLuckyCat.CountKey] = used + 1;
        var round = CatRound()!;
        round.Ranking.Add(Me.ID, won);
        round.Tell(Me.Profile.Name, won, Now);
        return new(won, Bag.AmountOf(ItemType.Gem), used + 1);
    }

    public JArray GetLuckyGemRank(int activityID) => [CatRound()?.Ranking.Leaders("TotalCount") ?? new JArray()];

    Round? CatRound()
    {
        if (My<ActivityActions>().Running(ActivityType.LuckyCat) is not { } cat) return null;
        var round = RoundOf(MallType.LuckyCat);
        // Another start means another run, so ranking and ticker are emptied before residents
        // enter.
        if (round.Start != cat.Start) round.Begin(cat.Start);
        LetResidentsIn(round, Now, Tables.Number("Mall.LuckyCatVisitMinutes"), resident => RollFor(resident, round.Ranking));
        return round;
    }

    // A resident comes once, and stops when the purse or the nerve runs out.
    int RollFor(Resident resident, Ranking ranking)
    {
        if (ranking.ScoreOf(resident.ID) > 0) return 0;
        var allowed = Array.FindAll(Tables.All<MallCat>(), roll => roll.NeedVip <= resident.VipLevel);
        int[] wins = Array.ConvertAll(allowed[..(1 + Random.Next(allowed.Length))], Win);
        ranking.Enter(resident.ID, wins.Sum());
        // The ranking got the sum; the ticker tells only the last win.
        return wins[^1];
    }

    /// <summary>
    /// The upper bound of Next is exclusive, so the 1 added makes MaxGetGem reachable.
    /// </summary>
    int Win(MallCat roll) => Random.Next(roll.MinGetGem, roll.MaxGetGem + 1);

    sealed record MallCat(int ID, int NeedGem, int MinGetGem, int MaxGetGem, int NeedVip);
}
