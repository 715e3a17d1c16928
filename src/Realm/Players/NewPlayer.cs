namespace Realm.Players;

/// <summary>What a player has at the very beginning. Each feature adds its own start here.</summary>
static class NewPlayer
{
    public static void Fill(Player player, Request request)
    {
        var profile = player.Profile;
        profile.ID = player.ID.ToString();
        profile.Nickname = "";
        profile.Level = 1;
        profile.CreateAt = request.Now;
        profile.HasLateFeatures = true;
        var bag = request.BagOf(player);
        foreach (var (item, amount) in request.Realm.Tables.All<StartItem>()) bag.Give(item, amount);

        // 0 leaves the first hero to the player's choice.
        int hero = request.Realm.SkipsGuide ? Heroes.Leads[0] : request.Realm.Tables.Number("Player.StartHero");
        if (hero != 0) new Heroes(player, request.Realm.Tables).AddFirst(hero);
    }

    sealed record StartItem(int ID, int Amount);
}
