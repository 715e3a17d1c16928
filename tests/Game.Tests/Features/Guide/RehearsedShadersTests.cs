using Engine.Tests;

namespace Game.Tests.Features.Guide;

/// <summary>Without a graphics card, whatever the rehearsal leaves out stutters when a new player first sees it.</summary>
[Long]
public sealed class RehearsedShadersTests
{
    const int Glances = 5; // between two pictures

    [Fact]
    public void TheFirstEveningDrawsNothingThatTheRehearsalHasNotDrawn() => DrawnFrames.Run(static () =>
    {
        DrawnFrames.Resize(new(RehearsalStage.Width, RehearsalStage.Height));
        using var rehearsed = new DrawnWays();
        RehearsalStage.DrawAll();
        rehearsed.Dispose();
        using var played = new DrawnWays();
        using var novice = new Novice();
        int glances = 0;
        novice.FollowUntil(() =>
        {
            if (glances++ % Glances == 0) novice.Game.Draw("evening");
            return Client.Me.Level >= 3;
        });
        Assert.NotEmpty(played.All);
        Assert.Empty(played.All.Except(rehearsed.All));
        return true;
    });
}
