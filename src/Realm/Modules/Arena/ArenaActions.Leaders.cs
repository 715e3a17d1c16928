namespace Realm.Modules;

// The ranking, which those may read too who can't fight yet, and the worship of its first three.
sealed partial class ArenaActions
{
    /// <summary>Gives the player's place, the first players, and the gold that worship has left for the player.</summary>
    public JArray GetLeaderBoard()
    {
        Settle();
        var leaders = JArray.From(Ladder.Players.Take(Ranking.Shown), id => WithStanding(ProfileOf(id), id));
        return [Ladder.PlaceOf(Me.ID), leaders, WorshipMoney];
    }

    public JArray GetTopOneInfo()
    {
        Settle();
        return [ShowRival(Ladder[1])];
    }

    /// <summary>Gives the heroes that defend somebody's place, their pet, and their power.</summary>
    public JArray GetPlayerDetail(string playerID)
    {
        Check(Ladder.PlaceOf(NumberOf(playerID)) > 0, "玩家不存在");
        var rival = ShowRival(NumberOf(playerID));
        return [rival["Team"].Copy(), rival["Pet"].OptObject()?.Copy(), rival["BattlePoint"].AsInt()];
    }

    /// <summary>Gives the gold that the player has now.</summary>
    [Feature(Arena)]
    public JArray Worship(string playerID)
    {
        BowTo(playerID);
        Me.Deeds.Add("Worship");
        return [Bag.AmountOf(ItemType.Gold)];
    }

    /// <summary>Gives the gold that the player has now, and how much of it is new.</summary>
    [Feature(Arena)]
    public JArray BeWorshipGetMoney() => CollectWorship();
}
