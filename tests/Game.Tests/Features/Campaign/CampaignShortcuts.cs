using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Takes a signed-in player along the campaign without the battles.</summary>
static class CampaignShortcuts
{
    /// <summary>Gives so many stars to every level of a kind up to this one, in the realm and, once it has answered, in the game.</summary>
    public static void WinUpTo(int mapID, int stars = CampaignInfo.AllStars) =>
        Client.DataPack.Ask("CampaignShortcut", "WinUpTo", [mapID, stars], Assert.True, reply =>
        {
            foreach (var level in reply[0].AsObject()) Client.Campaign[int.Parse(level.Name!)]!.Init(level.AsObject());
            Client.Campaign.TotalRank = reply[1].AsInt();
        });

    /// <summary>Saves a team of these heroes for the campaign.</summary>
    public static void SaveTeam(params int[] heroes)
    {
        var team = new TeamInfo();
        foreach (int hero in heroes) team.SetHero(hero, -1);
        Client.Campaign.SaveTeam(team, Assert.True);
    }

    /// <summary>Puts all enemies of the level that has been started into the battle's record, as beating them would.</summary>
    public static void BeatEverybody()
    {
        foreach (var enemy in Client.Game.MapInfo!.LevelData.Enemies) Client.Game.OnKillEnemy(enemy);
    }
}

sealed class CampaignShortcutActions : ModuleActions
{
    public JArray WinUpTo(int mapID, int stars)
    {
        const int kind = 100_000;
        var progress = new CampaignProgress(Me, Tables);
        foreach (var level in Tables.All<CampaignRows.Campaign>())
            if (level.ID <= mapID && level.ID / kind == mapID / kind) progress.Count(level, stars);
        return [progress.Json["Info"].Copy(), progress.TotalRank];
    }
}
