namespace Realm.Players;

/// <summary>What a player has at the very beginning. Each feature adds its own start here.</summary>
static class NewPlayer
{
    public static void Fill(Player player, long now, GameTables tables)
    {
        var profile = player.Profile;
        profile.ID = player.ID.ToString();
        profile.Nickname = "";
        profile.Level = 1;
        profile.CreateAt = now;
        var bag = new Bag(player);
        bag.Give(Bag.Gold, tables.Number("Player.StartGold"));
        bag.Give(Bag.Gem, tables.Number("Player.StartGem"));
        foreach (var start in tables.All<StartItem>()) bag.Give(start.ID, start.Amount);

        // 0 leaves the first hero to the player's choice.
        if (tables.Number("Player.StartHero") is not 0 and var hero) new Heroes(player, tables).AddFirst(hero);
    }

    sealed record StartItem(int ID, int Amount);
}
