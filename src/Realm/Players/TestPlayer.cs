using Realm.Modules;

namespace Realm.Players;

/// <summary>
/// A player for trying things out: the highest level and VIP level, so that every feature is open, all heroes, and plenty of everything.
/// Five heroes are as far as a steady player's at that level, so that every fight can be tried; the others are new, for all their growth.
/// </summary>
static class TestPlayer
{
    const int Plenty = 10_000, PlentyOfMoney = 500_000_000, Eggs = 10; // of each kind; they lie in the nests one by one

    static readonly int[] team = [8006, 8026, 8028, 8024, 8025]; // a guard, a healer, and three who attack, each in a way of their own

    public static void Fill(Player player, Request request)
    {
        var tables = request.Realm.Tables;
        var bag = request.BagOf(player);
        var heroes = new Heroes(player, tables);
        var profile = player.Profile;
        if (tables.All<Rows.Player>() is [.., var before, var last]) (profile.Level, profile.Exp) = (last.Level, before.Exp);
        if (tables.All<Rows.VIP>() is [.., var lower, var highest])
            (profile.VipLevel, profile.VipPaidGem) = (highest.VipLevel, lower.PaidGem);
        if (heroes.Count == 0) heroes.AddFirst(Heroes.Leads[0]);
        foreach (var hero in tables.All<Rows.Hero>())
            if (hero.SoulStoneID is not null && heroes[hero.ID] is null) heroes.Add(hero.ID);
        foreach (int hero in team) HeroGrowth.AtPace(hero, profile.Level, tables).WriteTo(heroes.Find(hero));
        new CampaignProgress(player, tables).Team = JArray.From(team, static id => id);
        foreach (var item in tables.All<Rows.Item>())
            if (Receivers.Find(item.ItemType) is not null) bag.Give(item.ID, item.ItemType == ItemType.RewardHero ? 0 : 1);
            else if (item.ItemClass != ItemClass.Reward && item.ItemType != ItemType.GoldTicket) // every shop would ask to buy those
                bag.Give(item.ID, item.ItemType switch
                {
                    ItemType.Gold or ItemType.Gem => PlentyOfMoney,
                    ItemType.PetEgg => Eggs,
                    _ => Plenty,
                });
    }

    static class Rows
    {
        public sealed record Hero(int ID, int? SoulStoneID);
        public sealed record Item(int ID, ItemType ItemType, ItemClass ItemClass);
        public sealed record Player(int Level, int Exp);
        public sealed record VIP(int VipLevel, int PaidGem);
    }
}
