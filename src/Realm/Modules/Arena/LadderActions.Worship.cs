namespace Realm.Modules;

// Each of the first three can be worshipped once a day by those behind them, and both get gold for it.
abstract partial class LadderActions
{
    /// <summary>The gold that waits for the player.</summary>
    protected int WorshipMoney { get => Mine["WorshipMoney"].OptInt(0); private set => Mine["WorshipMoney"] = value; }

    JObject Worshipped => Me.Today.OpenObject($"{Keys.Prefix}_Worshipped");

    /// <summary>Who has no place stands behind everybody.</summary>
    protected bool MayWorship(int playerID)
    {
        int place = Ladder.PlaceOf(playerID), own = Ladder.PlaceOf(Me.ID);
        return place is > 0 and <= ModArena.WorshipRank && (own == 0 || own > place) && !Worshipped[playerID].IsValid;
    }

    /// <summary>Worships somebody or refuses; tells the gold that it has brought.</summary>
    protected int BowTo(string playerID)
    {
        Settle();
        int idol = NumberOf(playerID);
        Check(!Worshipped[idol].IsValid, "您已经膜拜过该玩家");
        Check(MayWorship(idol), "只能膜拜排在自己前面的前三名");
        Worshipped[idol] = true;
        Twin(idol).WorshipMoney += Misc("BeWorshippedReward");
        Bag.Give(ItemType.Gold, Misc("WorshipReward"));
        return Misc("WorshipReward");
    }

    /// <summary>Gives the gold that the player has now, and how much of it is new.</summary>
    protected JArray CollectWorship()
    {
        Settle();
        (int collected, WorshipMoney) = (WorshipMoney, 0);
        Bag.Give(ItemType.Gold, collected);
        return [Bag.AmountOf(ItemType.Gold), collected];
    }

    /// <summary>What the residents have left in a day at this place.</summary>
    protected void PayWorship(int place)
    {
        if (place <= ModArena.WorshipRank) WorshipMoney += Misc("BeWorshippedReward") * Misc("ResidentWorshippers");
    }
}
