namespace Realm.Modules;

// The ranking, which those may read too who can't fight yet, and the worship of its first three.
sealed partial class ArenaActions
{
    public ArenaLeadersReply GetLeaderBoard()
    {
        Settle();
        var leaders = JArray.From(Ladder.Players.Take(Ranking.Shown), id => WithStanding(ProfileOf(id), id));
        return new(Ladder.PlaceOf(Me.ID), leaders, WorshipMoney);
    }

    public JArray GetTopOneInfo()
    {
        Settle();
        return [ShowRival(Ladder[1])];
    }

    /// <summary>Gives those who defend somebody's place.</summary>
    public DefendersReply GetPlayerDetail(string playerID)
    {
        Check(Ladder.PlaceOf(NumberOf(playerID)) > 0, "玩家不存在");
        var rival = ShowRival(NumberOf(playerID));
        return new(rival["Team"].Copy().AsArray(), rival["Pet"].OptObject().Copy().AsObject(), rival["BattlePoint"].AsInt());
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
