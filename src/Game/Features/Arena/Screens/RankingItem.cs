namespace GameUI;

/// <summary>A row of the arena's ranking. The first three can be worshipped by those behind them; a click shows the team.</summary>
public sealed class RankingItem : PlayerRankingItem
{
    public Button WorshipBtn = null!;

    ArenaEnemy Rival => (ArenaEnemy)data;

    public override void RefreshData()
    {
        base.RefreshData();
        bool isAhead = Client.Arena.Ranking == 0 || Client.Arena.Ranking > Rival.Ranking;
        WorshipBtn.SetShown(Rival.Ranking <= ModArena.WorshipRank && isAhead);
        WorshipBtn.SetGrey(!Rival.CanBeWorship);
    }

    public override void ShowPlayer()
    {
        var rival = Rival;
        Client.Arena.GetPlayerDetail(rival, isThere =>
        {
            if (isThere && !IsDestroyed) TeamInfoDialog.Show(rival);
        });
    }

    public void WorshipPlayer()
    {
        if (!FeatureDoor.IsOpen(Client.Arena.GetFunc())) return;
        if (!Rival.CanBeWorship) TextTip.Show(Rival.WhyNoWorship);
        else Client.Arena.WorshipPlayer(Rival, isDone =>
        {
            if (isDone) NoticeTip.Show(new($"膜拜获得{Client.Arena.WorshipReward}金币", 1, "确定", null));
            if (!IsDestroyed) RefreshData();
        });
    }
}

/// <summary>Collects the gold that others' worship has left; it is there for the first three, and for whoever still has some.</summary>
public sealed class AreanaWorshipMoney : Component
{
    public void Refresh(bool isArenaShown)
    {
        Node.Active = isArenaShown && Client.Arena is ({ Ranking: > 0 and <= ModArena.WorshipRank } or { WorshipMoney: > 0 });
        this.SetGrey(Client.Arena.WorshipMoney == 0);
    }

    public void GetMoneyByWorship() => Client.Arena.BeWorshipGetMoney((isDone, gold) =>
    {
        if (!isDone) return;
        TextTip.Show(gold == 0 ? "不要着急，请等待他人对您膜拜" : $"通过别人对您的膜拜，您获得了{gold}金币，请再接再厉");
        if (!IsDestroyed) this.SetGrey(true);
    });
}
