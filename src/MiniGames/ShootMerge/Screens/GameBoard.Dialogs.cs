namespace ShootMerge;

// What the board opens by itself, one after the other, whenever it has come to rest; and what those dialogs ask of it.
public sealed partial class GameBoard
{
    const float FailAfter = 0.3f, DialogAfter = 1.7f;

    bool isEnding;

    bool IsDialogDue => Map.StageDue > 0 || Map.DoubleItem is not null || Map.IsClearingDue;

    /// <summary>Ends the game for good, without a further offer to revive.</summary>
    public void GameOver()
    {
        Map.IsOver = Map.IsEnded = isEnding = true;
        game.Save();
    }

    public void Revive()
    {
        foreach (var item in game.Items) item.ClearGrey();
        isEnding = false;
        game.Play(game.Rules.Revive());
    }

    public void ClearMinItems()
    {
        if (Map.Mode == GameMode.Normal) Progress.BlockNum = game.Rules.MinNumber;
        game.Play(game.Rules.ClearMinItems());
        SpawnItem();
    }

    void ShowWhatIsDue()
    {
        if (isEnding) return;
        if (Map.StageDue > 0) StageDialog.Show(Map.StageDue); // also when the time has run out while its chain was acted out
        else if (Map.IsOver) OfferRevival();
        else if (Map.DoubleItem is { } repeated) DoubleBlockDialog.Show(repeated.Number);
        else if (Map.IsClearingDue) UnlockBlockDialog.Show();
    }

    void OfferRevival()
    {
        bool canRevive = Map.CanReviveTime > 0;
        if (canRevive) isEnding = true;
        else GameOver();
        foreach (var item in game.Items) item.ShowGrey();
        Run(ShowTheEnd(canRevive));
    }

    IEnumerator<Wait> ShowTheEnd(bool canRevive)
    {
        yield return Wait.Seconds(FailAfter);
        AudioManager.Play("battle/lose");
        yield return Wait.Seconds(DialogAfter);
        yield return Wait.Until(() => !IsCovered); // whoever has opened the shop meanwhile looks round in peace
        if (canRevive) ReviveDialog.Show();
        else ResultDialog.Show();
    }
}
