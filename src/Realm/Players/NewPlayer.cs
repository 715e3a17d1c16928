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
    }
}
