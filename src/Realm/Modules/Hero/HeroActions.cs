namespace Realm.Modules;

/// <summary>Getting heroes, and making them stronger.</summary>
sealed partial class HeroActions : ModuleActions
{
    /// <summary>Gives the new amounts of the hero's soul stones and of gold, and the rows of all that has changed.</summary>
    public JArray UnlockHero(int heroID)
    {
        var hero = Tables.Find<Hero>(heroID);
        Check(hero is { SoulStoneID: not null }, "没有这样的英雄");
        Check(Heroes[heroID] is null, "您已拥有该英雄");
        var price = Tables.Find<HeroRank>(hero.InitRank)!;
        var stones = Bag.Take(hero.SoulStoneID.Value, price.UnlockSoulStone);
        var gold = Bag.Take(ItemType.Gold, price.UnlockGold);
        Heroes.Add(heroID);
        Bag.Give(ItemType.CommonStone, price.SoulStoneReward);
        return [stones[1], gold[1], Bag.Rows];
    }

    /// <summary>A new player chooses a hero and a name.</summary>
    public void FirstUnlockHero(int heroID, string nickname)
    {
        Check(Heroes.Count == 0, "您已经选择过英雄了");
        Check(Heroes.Leads.Contains(heroID), "不能选择该英雄");
        Nickname.Check(nickname);
        Heroes.AddFirst(heroID);
        Me.Profile.Nickname = nickname;
    }

    sealed record Hero(int ID, int InitRank, int? SoulStoneID);
    sealed record HeroRank(int Rank, int UnlockSoulStone, int UnlockGold, int SoulStoneReward, int SoulStoneConvert);
}
