namespace Realm.Modules;

// The ranking, which those may read too who can't fight yet, and the worship of its first three.
sealed partial class ArenaActions
{
    const int BoardSize = 50;

    /// <summary>Gives the player's place, the first players, and the gold that worship has left for the player.</summary>
    public JArray GetLeaderBoard()
    {
        Settle();
        return [Ladder.PlaceOf(Me.ID), JArray.From(Ladder.Players.Take(BoardSize), id => WithStanding(ProfileOf(id), id)), WorshipMoney];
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
        Settle();
        var idol = Other<ArenaActions>(playerID);
        Check(!Worshipped[idol.Me.ID].IsValid, "您已经膜拜过该玩家");
        Check(MayWorship(idol.Me.ID), "只能膜拜排在自己前面的前三名");
        Worshipped[idol.Me.ID] = true;
        idol.WorshipMoney += Misc("BeWorshippedReward");
        Bag.Give(ItemType.Gold, Misc("WorshipReward"));
        Me.Deeds.Add("Worship");
        return [Bag.AmountOf(ItemType.Gold)];
    }

    /// <summary>Gives the gold that the player has now, and how much of it is new.</summary>
    [Feature(Arena)]
    public JArray BeWorshipGetMoney()
    {
        Settle();
        (int collected, WorshipMoney) = (WorshipMoney, 0);
        Bag.Give(ItemType.Gold, collected);
        return [Bag.AmountOf(ItemType.Gold), collected];
    }

    int WorshipMoney { get => Mine["WorshipMoney"].OptInt(0); set => Mine["WorshipMoney"] = value; }
    JObject Worshipped => Me.Today.OpenObject("Arena_Worshipped");

    // Who has no place stands behind everybody.
    bool MayWorship(int playerID) => Ladder.PlaceOf(playerID) is > 0 and <= ModArena.WorshipRank and var place
        && Ladder.PlaceOf(Me.ID) is var own && (own == 0 || own > place) && !Worshipped[playerID].IsValid;
}
