/*
 * Plays whole fights several times and compares their courses line by line, where each line holds
 * one frame with everybody's place, life and pose. Between two runs it changes only what must not
 * matter: the world's age, the frame length while loading, the processor. Course seeds the luck
 * before each fight, so any difference comes from state left behind or from arithmetic.
 */
using Game.Tests.Features;

namespace Game.Tests.Battle;

/// <summary>A fight depends on its level, its teams and its luck, and on nothing else.</summary>
public sealed class CourseTests : IDisposable
{
    const int Road = 1009, Defense = 1005, Elite = 106009;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory, InlineData(Road), InlineData(Defense), InlineData(Elite)]
    public void AFightGoesTheSameWayWhateverWasBefore(int level)
    {
        var first = Course.Of(level);
        World.Current.Run(600, Time.LongestFrame);
        // Ends the long wait on an uneven fraction of a second, so the next fight doesn't start on
        // a round time.
        World.Current.Run(1, 1 / 47f);
        Assert.Equal(first, Course.Of(level, loadingFrame: 0.1f));
        Assert.Equal(first, Course.Of(level, loadingFrame: 0.0013f));
    }

    [Theory, InlineData(GameMode.Arena), InlineData(GameMode.Glory)]
    public void SoDoesADuel(GameMode mode)
    {
        var first = Fight(loadingFrame: 0.02f);
        World.Current.Run(60, Time.LongestFrame);
        Assert.Equal(first, Fight(loadingFrame: 0.0013f));

        List<string> Fight(float loadingFrame) =>
            Course.Of(() => PlayedLevel.Rehearse(Duels.With(Team()), Team(), mode, loadingFrame), luck: 1);

        // Makes new teams for each fight, so none carries over what the one before did to it.
        TeamInfo Team() => mode == GameMode.Glory
            ? Duels.GloryTeam(PlayedLevel.TeamAtPace(50).Heros.OfType<HeroInfo>()) : PlayedLevel.TeamAtPace(50);
    }

    [Fact]
    public void AFightGoesTheSameWayOnEveryComputer() => Assert.Equal(Course.Of(Elite), Course.ElsewhereOf(Elite));
}
