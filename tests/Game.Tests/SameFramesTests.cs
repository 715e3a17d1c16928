using App;
using Game.Tests.Scene;
using Game.Tests.Ui;
using OrvPlugin.Pack.Socket;

namespace Game.Tests;

public sealed class SameFramesTests
{
    /// <summary>The second time much is known already, and is there sooner.</summary>
    [Fact]
    public void WhoeverPlaysTheSameAgainMeetsTheSameInEachFrame()
    {
        string[] first = Play(), second = Play();
        Assert.True(first.Length > 50);
        Assert.Equal(first.Length, second.Length);
        foreach (var (before, after) in first.Zip(second)) Assert.Equal(before, after);
    }

    /// <summary>However quickly they pass: in two seconds of the computer's time a fight may have lasted five hundred.</summary>
    [Fact]
    public void ALostLineIsSoughtAgainAfterTwoSecondsOfFrames()
    {
        using var stage = new SignedInStage(Account.New);
        var time = World.Current.Time;
        double lost = time.RealNow;
        stage.CutTheLine();
        stage.Until(static () => WebSocketPack.Ins.IsAlive, "the line");
        Assert.InRange(time.RealNow - lost, 2, 2.5);
    }

    /// <summary>However slowly they pass: what was asked last is answered also on a computer that takes seconds for one of them.</summary>
    [Fact]
    public void TheEndWaitsForAnswersByTheFramesClock()
    {
        using var stage = new SignedInStage(Account.New);
        int answered = 0;
        for (int i = 0; i < 3; i++) Client.DataPack.AddPack(new() { M = "System", A = "TimeStamp", CallBack = _ => Answer() });
        LocalGame.Close(World.Current);
        Assert.Equal(3, answered);

        void Answer()
        {
            if (answered++ == 0) Thread.Sleep(2100);
        }
    }

    /// <summary>Nor have players' threads, where whoever asks for it fails.</summary>
    [Fact]
    public async Task OtherThreadsHaveNoWorldThatAPlaceBuiltBeforeHasLeft()
    {
        await Background.Run(static () => new World(), TaskCreationOptions.LongRunning);
        await Assert.ThrowsAsync<InvalidOperationException>(static () => Background.Run(static () => World.Current));
    }

    static string[] Play()
    {
        using var lines = new StringWriter();
        SameFrames.BeginAnew();
        Recorder.Target = lines;
        PlayedGame.Play(Account.New, static game => game.Run(2));
        Recorder.Target = null;
        return lines.ToString().Split('\n');
    }
}
