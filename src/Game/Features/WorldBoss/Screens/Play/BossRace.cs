namespace GameUI;

/// <summary>The first few of a field and the player's own place, kept up to date while the fight goes on.</summary>
public sealed class BossRace : Component
{
    const float LookSeconds = 5;

    BossInfo? field;
    bool isAsking;
    long ownDamage;

    public WorldBossRankItem[] rows = [];
    public Label labMyRank = null!;

    public void Follow(BossInfo fought)
    {
        field = fought;
        Node.Active = true;
        Ask();
        Every(LookSeconds, Ask);
    }

    /// <summary>The player's own damage doesn't wait for the server, nor does the place that it has earned.</summary>
    public void ShowOwn(long damage)
    {
        ownDamage = damage;
        Show();
    }

    // Whole profiles only when the order has changed.
    void Ask()
    {
        if (isAsking || field is not { IsOpening: true } || Client.Game.MapInfo != field) return;
        isAsking = true;
        if (field.Leader.Count == 0 || field.LeaderUpdated != field._LeaderUpdated) field.UpdateLeader(OnTold);
        else field.UpdateLeaderDamage(OnTold);
    }

    void OnTold(bool _)
    {
        isAsking = false;
        if (!IsDestroyed) Show();
    }

    void Show()
    {
        if (field is null) return;
        field.CountOwn(ownDamage);
        rows.ShowEach(field.Leader, static (row, leader) => row.SetItemData(leader));
        labMyRank.Text = BossWords.Place(field.Leader.Find(static leader => leader.IsMe)?.Ranking ?? field.Ranking);
    }
}
