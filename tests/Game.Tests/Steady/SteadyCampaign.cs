using GameClient;

namespace Game.Tests.Steady;

/// <summary>Goes on along the road as far as strength and the story allow, and spends the rest of the stamina behind it.</summary>
sealed class SteadyCampaign : SteadyHabit
{
    const float Hope = 1.03f; // how much stronger they want to be before they try a lost level again
    const int Tired = 60; // so much stamina is worth a potion
    const int ElitesADay = 10; // as curves.Campaign.lua reckons

    readonly Dictionary<int, int> lostWith = [];
    int day, elites;

    static IEnumerable<CampaignInfo> Levels(CampaignType type) =>
        Client.Campaign.GetAllChapters(type).Where(static chapter => chapter.Unlocked)
            .SelectMany(static chapter => chapter.Campaigns.Values);

    public override void Act()
    {
        while (Next(CampaignType.Normal) is { } level && Try(level)) { }
        if (IsOpen("Campaign.Elite")) while (Next(CampaignType.Elite) is { } level && Try(level)) { }
        SpendStamina();
    }

    /// <summary>Tries a level if that looks sensible. True for a win.</summary>
    public bool Try(CampaignInfo level)
    {
        Player.Do(Player.My<SteadyHeroes>());
        var team = Player.My<SteadyHeroes>().Team();
        if (!level.CanEnter || team.TotalBattlePoint < Hope * lostWith.GetValueOrDefault(level.Data.MapID)) return false;
        if (!team.IsSame(Client.Campaign.Team)) Ask(onDone => Client.Campaign.SaveTeam(team, onDone));
        bool isWon = Player.Fight(level.StartGame);
        if (isWon) lostWith.Remove(level.Data.MapID);
        else lostWith[level.Data.MapID] = team.TotalBattlePoint;
        return isWon;
    }

    static CampaignInfo? Next(CampaignType type) =>
        Levels(type).FirstOrDefault(static level => level is { IsNewLevel: true, IsOverMainTask: false });

    void SpendStamina()
    {
        if (day != Player.Day) (day, elites) = (Player.Day, 0);
        while (Worthwhile.FirstOrDefault(static level => level.CanEnter) is { } level)
        {
            if (level.IsElite) elites++;
            if (level.ClearRank < CampaignInfo.AllStars && Try(level)) continue;
            if (!Ask(onDone => level.Sweep(1, false, onDone))) Player.Replay(level);
            if (Client.Me.Stamina.NowValue < Tired) Drink(ItemType.StaminaPotion);
        }
    }

    // First what brings soul stones, best those of the five; then the spirit stones for which the weakest of them waits.
    IEnumerable<CampaignInfo> Worthwhile =>
    [
        .. Won(CampaignType.Elite).OrderByDescending(static level => level.Data.DropItems.Exists(static drop => IsForFive(drop.Item)))
            .Where(_ => elites < ElitesADay),
        .. SteadyHeroes.MissingStone is { } stone ? Won(CampaignType.Normal).Where(level => level.Data.DropItems.Exists(drop =>
            drop.Item.ID / 100 == stone.ID / 100 && drop.Item.ID <= stone.ID)) : [],
        .. Won(CampaignType.Normal),
    ];

    static IEnumerable<CampaignInfo> Won(CampaignType type) =>
        Levels(type).Where(static level => level is { Data.IsRepeat: true, ClearRank: > 0 }).Reverse();

    static bool IsForFive(ItemData item) => SteadyHeroes.Five.Exists(hero => hero.Data.SoulStone == item && !hero.Rank.IsMaxRank);
}
