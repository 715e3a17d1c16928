using System.Numerics;

namespace Game.Tests.Battle;

static class LevelSheets
{
    /// <summary>A fight in each scene of the campaign.</summary>
    [Sheet]
    static void Lands(Studio studio)
    {
        studio.SignIn();
        foreach (var level in FirstInEachScene)
        {
            Enter(level);
            PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
            studio.Run(2.5f);
            studio.Shoot(level.Data.MapName);
        }
    }

    /// <summary>All five yards of each scene, as the camera sees them from behind a hero in their middle.</summary>
    [Sheet]
    static void Yards(Studio studio)
    {
        studio.SignIn();
        foreach (var level in FirstInEachScene)
        {
            Enter(level);
            studio.Run(4); // until the level's name has gone
            var camera = MoxCamera.Ins!;
            camera.Enabled = false;
            for (int yard = 0; yard < 5; yard++)
            {
                camera.Node.WorldPosition = camera.Node.Parent!.Find($"Yard{yard}")!.WorldPosition
                    + new Vector3(0, camera.Height, camera.Distance);
                camera.Node.Angles = camera.RotOffset with { Y = 180 };
                studio.Run(0.1f);
                studio.Shoot(level.Data.MapName);
            }
        }
    }

    /// <summary>Each chapter's map, and its chief before the same painting.</summary>
    [Sheet]
    static void Maps(Studio studio)
    {
        studio.SignIn();
        foreach (var chapter in Chapters)
        {
            AdventureLevelBoard.Show(chapter, true, false);
            studio.Run(2);
            studio.Shoot(chapter.Name);
            GameLevelInfoDialog.Show(chapter.Campaigns.Values.Last(), false, -1);
            studio.Run(1);
            studio.Shoot(chapter.Name);
            UI.Dialog.CloseUI();
            UI.Dialog.CloseUI();
        }
    }

    /// <summary>From the end of a wave through a gate to the next.</summary>
    [Sheet]
    static void March(Studio studio)
    {
        studio.SignIn();
        Enter(Client.Campaign[7001]!);
        PlayedLevel.Until(static () => GameModeCampaign.Ins!.nextAreaIndex == 1, PlayedLevel.KillEnemies);
        studio.Strip(1, 0.25f);
        studio.Strip(5, 1.3f);
    }

    static IEnumerable<ChapterData> Chapters => Client.Campaign.GetAllChapters(CampaignType.Normal);

    static IEnumerable<CampaignInfo> FirstInEachScene => Chapters
        .SelectMany(static chapter => chapter.Campaigns.Values).DistinctBy(static level => level.Data.SceneName);

    static void Enter(CampaignInfo level)
    {
        PlayedLevel.Rehearse(level, PlayedLevel.TeamAtPace(Math.Max(20, level.Data.EnemyHighestLevel)));
        PlayedLevel.Driver.AutoUseSkill = true;
    }
}
