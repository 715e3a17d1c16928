/*
 * Checks what the story's panel suggests once its last task is reached, in a fixed order: elite
 * stars, then the pinnacle arena, then the arena, then nothing of the kind. The test uses up one
 * suggestion at a time, and Leads checks the words and the screen behind them before it goes back
 * to the main screen. ChampionActions is the realm's side of the last step, called through the
 * data pack to put the player at the top of the ladder.
 */
using Game.Tests.Scene;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Where the story's paper was, its end leaves one that goes on to lead somewhere.</summary>
public sealed class AfterStoryTests : IDisposable
{
    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ItLeadsToWhatIsStillToBeWonToday()
    {
        CampaignShortcuts.WinUpTo(1009);
        CampaignShortcuts.WinUpTo(101003);
        StoryShortcuts.ComeTo(ModMainTask.VeteransTask);
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        Client.Campaign[101003]!.SetClearRank(2); // the next is harder
        int seconds = Client.Campaign[101006]!.Data.StarAcchievementLimitTime;
        Leads($"精英关还差3颗星：队伍无伤亡，打完至少剩{seconds}秒。", UIType.Dialog_GameLevel_Info);

        // Marks the elite levels as played up to their daily limit, so that the suggestion has to
        // move on although stars are still missing there.
        foreach (var level in Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values))
            Client.System.DailyValue[CampaignInfo.PlayedKey(level.Data.MapID)] = level.Data.PlayLimit;
        Leads($"今天还能挑战{Client.PinnacleArena.RemainPlayTimes}场。", UIType.Menu_PinnacleArena);

        Client.PinnacleArena.TodayPlayedTimes = Client.PinnacleArena.PlayLimit;
        Client.Arena.Ranking = 12;
        Leads($"现在第12名，今天还能挑战{Client.Arena.RemainPlayTimes}场。", UIType.Menu_Arena);

        Client.DataPack.Ask("Champion", "Win", null, Assert.True);
        ArenaBoard.Show();
        stage.Run(1);
        // The zero must be replaced on the way back to the main screen: the ranking there has to
        // read 1 again, and no further fights are suggested to whoever is first.
        Client.Arena.Ranking = 0; // as after a login
        UI.Dialog.BackToMainMenu();
        stage.Run(1);
        Assert.Equal(1, Client.Arena.Ranking);
        Assert.DoesNotContain(stage.Texts(), static text => text.Contains("今天还能挑战"));
    }

    /// <summary>
    /// Needs the main screen, where the panel is, and returns to it, so that calls can follow one
    /// another.
    /// </summary>
    void Leads(string words, UIType screen)
    {
        stage.Until(() => stage.Texts().Contains(words), words);
        stage.Press("Afterwards");
        Assert.Equal(screen, UI.Dialog.CurrentStack.Top);
        UI.Dialog.BackToMainMenu();
        stage.Run(1);
    }

    [Sheet]
    static void AfterStory(Studio studio)
    {
        studio.SignIn();
        StoryShortcuts.ComeTo(ModMainTask.VeteransTask);
        Town.Enter(PortalEnum.ZhuCheng);
        studio.Run(3);
        studio.Shoot("after the story");
    }
}

sealed class ChampionActions : ModuleActions
{
    /// <summary>
    /// The player has to be on the ladder before overtaking, hence Join first. Taking the place of
    /// whoever stands at 1 gives the ranking that the test reads.
    /// </summary>
    public void Win()
    {
        var arena = My<ArenaActions>();
        arena.Settle();
        arena.Ladder.Join(Me.ID);
        arena.Ladder.Overtake(Me.ID, arena.Ladder[1]);
    }
}
