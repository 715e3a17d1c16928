using GameClient;

namespace Game.Tests.Steady;

/// <summary>Goes on along the road as far as strength and the story allow, and spends the rest of the stamina behind it.</summary>
sealed class SteadyCampaign : SteadyHabit
{
    const float Hope = 1.03f; // how much stronger they want to be before they try a lost level again

    readonly Dictionary<int, int> lostWith = [];

    /// <summary>The level that they have lost last and not won since; 0 for none.</summary>
    public int Barrier { get; private set; }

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
        Player.My<SteadyHeroes>().Act();
        var team = Player.My<SteadyHeroes>().Team();
        if (!level.CanEnter || team.TotalBattlePoint < Hope * lostWith.GetValueOrDefault(level.Data.MapID)) return false;
        if (!team.IsSame(Client.Campaign.Team)) Ask(onDone => Client.Campaign.SaveTeam(team, onDone));
        bool isWon = Player.Fight(level.StartGame);
        if (isWon) lostWith.Remove(level.Data.MapID);
        else lostWith[level.Data.MapID] = team.TotalBattlePoint;
        if (!level.IsElite) Barrier = isWon ? 0 : level.Data.MapID;
        return isWon;
    }

    static CampaignInfo? Next(CampaignType type) =>
        Levels(type).FirstOrDefault(static level => level is { IsNewLevel: true, IsOverMainTask: false });

    void SpendStamina()
    {
        var won = Levels(CampaignType.Elite).Reverse().Concat(Levels(CampaignType.Normal).Reverse())
            .Where(static level => level is { Data.IsRepeat: true, ClearRank: > 0 });
        foreach (var level in won.ToList())
            while (level.CanEnter)
            {
                if (level.ClearRank < CampaignInfo.AllStars)
                {
                    if (!Try(level) || level.ClearRank < CampaignInfo.AllStars) break;
                }
                else if (!Ask(onDone => level.Sweep(1, false, (isDone, _) => onDone(isDone)))) Player.Replay(level);
            }
    }
}
