using Realm.Modules;

namespace Realm.Players;

/// <summary>
/// A player for trying things out: the highest level and VIP level, so that every feature is open, all heroes, and plenty of everything.
/// The road lies behind them up to its last fight. Five heroes, a pet, a mount and an artifact are strong enough for every fight; the other
/// heroes are new, for all their growth.
/// </summary>
sealed partial class TestPlayer(Player player, Request request)
{
    const int Plenty = 10_000, PlentyOfMoney = 500_000_000, Eggs = 10; // of each kind; they lie in the nests one by one

    readonly GameTables tables = request.Realm.Tables;
    readonly Heroes heroes = new(player, request.Realm.Tables);

    public void Fill()
    {
        ReachHighestLevels();
        MeetAllHeroes();
        FillBag();
        RaiseTeam();
        if (request.Realm.SkipsTravels) return;
        ChooseCompanions();
        Travel();
    }

    void ReachHighestLevels()
    {
        var profile = player.Profile;
        if (tables.All<Rows.Player>() is [.., var before, var last])
        {
            profile.Level = last.Level;
            profile.Exp = before.Exp;
        }
        if (tables.All<Rows.VIP>() is [.., var lower, var highest])
        {
            profile.VipLevel = highest.VipLevel;
            profile.VipPaidGem = lower.PaidGem;
        }
    }

    void MeetAllHeroes()
    {
        if (heroes.Count == 0) heroes.AddFirst(Heroes.Leads[0]);
        foreach (var hero in tables.All<Rows.Hero>())
            if (hero.SoulStoneID is not null && heroes[hero.ID] is null) heroes.Add(hero.ID);
    }

    void FillBag()
    {
        var bag = request.BagOf(player);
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

    /// <summary>All levels are won but the story's last, so that every chapter can be entered and the story still has its end.</summary>
    void Travel()
    {
        var lastFight = tables.All<Rows.NewMainTask>().Last(static task => task.TaskType == "TaskCampaign");
        player["MainTask"]["TaskId"] = lastFight.ID;
        player.Profile.Nickname = "试灯人"; // as everybody who has set out has one
        var progress = new CampaignProgress(player, tables);
        foreach (var level in tables.All<CampaignRows.Campaign>())
            if (tables.Find<CampaignRows.Chapter>(level.ChapterID)!.ChapterType != CampaignType.Guild
                && level.ID != int.Parse(lastFight.TaskParam) && progress.IsOpen(level))
                progress.Count(level, CampaignInfo.AllStars);
        My<CampaignActions>().Stars.Enter(player.ID, progress.TotalRank);
    }

    T My<T>() where T : ModuleActions, new() => new() { Request = request, Me = player };

    static class Rows
    {
        public sealed record Hero(int ID, int? SoulStoneID);
        public sealed record Item(int ID, ItemType ItemType, ItemClass ItemClass);
        public sealed record NewMainTask(string ID, string TaskType, string TaskParam);
        public sealed record Player(int Level, int Exp);
        public sealed record VIP(int VipLevel, int PaidGem);
        public sealed record ExclusiveEquipment(int ID, int HeroID, int BasicLevelLimit, int BreakTime, string LevelLimit);
        public sealed record ExclusiveLevel(int Level, int Exp);
        public sealed record ArtifactLevel(int Level, int Exp);
    }
}
