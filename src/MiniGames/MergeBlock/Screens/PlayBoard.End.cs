namespace MergeBlock;

// How a game ends, or goes on after all.
public sealed partial class PlayBoard
{
    const float FailedSoundAfter = 0.3f, DyingTime = 2;

    public void Revive()
    {
        Show();
        board.SetGray(false);
        Sound.Play(MusicEnum.Revive);
        Game.Revive();
        ClientData.Game.Keep(Game);
    }

    /// <summary>Ends the game for good and shows its result, after what it has reached.</summary>
    public void GiveUp()
    {
        Show();
        Game.GiveUp();
        Finish();
        Run(ShowWhatIsPending(Game, () => GameOverDialog.Show(Game, ShowNewBest)));
    }

    /// <summary>Counts and reports the game, if it was begun and that hasn't been done.</summary>
    void Finish()
    {
        if (!IsUnderWay) return;
        Game.GiveUp();
        ClientData.Game.Forget(Game.Mode);
        ClientData.Game.FinishedGames++;
        ClientData.GameData.ReportBestScore();
        var times = ("times", (object?)Game.ReviveCount);
        var number = ("number", (object?)Game.MaxNumber);
        if (Game.Mode == GameMode.Endless) Stats.Level_Endless_Finish.Trigger(times, number);
        else
        {
            Stats.Level_Ordinary_Finish.Trigger(times);
            if (Game.Count26 > 0) Stats.Level_Finish_Get25.Trigger(("count", Game.Count26));
            else Stats.Level_Finish_Disget25.Trigger(number);
        }
    }

    void FollowEnd() => Game.Ended += () =>
    {
        board.SetGray(true);
        Sound.DelayPlay(MusicEnum.Failed, FailedSoundAfter);
        var lost = Game;
        After(DyingTime, () => Run(ShowWhatIsPending(lost, () =>
        {
            if (lost.ReviveCount < GameManager.MaxReviveCount) ReviveDialog.Show();
            else GiveUp();
        })));
    };

    /// <summary>Opens what an ended game has reached, one after another, and then goes on, unless another game has begun.</summary>
    IEnumerator<Wait> ShowWhatIsPending(GameManager ended, Action then)
    {
        yield return Wait.Until(IsBoardClear); // the shop can be opened at any time
        while (Game == ended && pending.TryDequeue(out var earned))
        {
            earned();
            yield return Wait.Until(IsBoardClear);
        }
        if (Game == ended) then();

        bool IsBoardClear() => IsUppermost && !PropPage.Node.Active;
    }
}
