/*
 * Loses a fight on purpose and follows the button on the defeat menu to the place it leads to.
 * Each test enters a fight its own way, a trial or a duel; LoseAndFollow then ends it as lost,
 * waits for the menu and presses the button.
 */
using Game.Tests.Features;
using Game.Tests.Scene;

namespace Game.Tests.Battle;

/// <summary>Whoever has lost alone is told to take others along, and comes to the team that has lost.</summary>
public sealed class DefeatGuideTests : IDisposable
{
    readonly SignedInStage stage = new(clock: TrialSamples.Wednesday);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void InATrialAllPlacesAreTakenThenAlsoThePets()
    {
        var level = Client.Trial[411001]!;
        // One hero alone is saved as the trial's team, so whoever else stands in it afterwards was
        // added by the guide.
        var alone = new TeamInfo();
        alone.SetHero(Client.Me.GetMyHeros()[0], -1);
        // Without a pet of one's own there would be none to take along.
        Kennel.Give(Kennel.Fox);
        GameLevelInfoDialog.Show(level, false, -1);
        stage.Run(1);
        level.SaveTeam(alone, Assert.True);
        stage.Run();
        PlayedLevel.Enter(() => level.StartGame(Assert.True));
        LoseAndFollow();
        // The board may exist while the loading bar still covers it, so both are waited for.
        stage.Until(static () => FightPrepareBoard.instance is not null && !LoadingBar.IsShowing, "the trial's team");
        var team = FightPrepareBoard.instance!.TeamInfo;
        Assert.Equal(FightPrepareClass.Trials, FightPrepareBoard.instance.Class);
        Assert.Equal((Client.Game.OpenTeamPlaces, true), (team.HeroCount, team.PetInfo is not null));
    }

    [Fact]
    public void AfterADuelTheArenaOpens()
    {
        ArenaBoard.Show();
        stage.Run(1);
        Duels.Rehearse(PlayedLevel.TeamAtPace(1), PlayedLevel.TeamAtPace(1));
        LoseAndFollow();
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Arena, "the arena");
    }

    void LoseAndFollow()
    {
        PlayedLevel.Driver.GameFail();
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat, "the defeat");
        stage.Run(1);
        stage.Press("带齐人手");
    }
}
