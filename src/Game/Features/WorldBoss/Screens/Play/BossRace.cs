namespace GameUI;

/// <summary>The first few of a field and the player's own place, kept up to date while the fight goes on.</summary>
public sealed class BossRace : Component
{
    const float LookSeconds = 5;

    bool isAsking;
    long ownDamage;

    public WorldBossRankItem[] rows = [];
    public Label labMyRank = null!;

    public void Follow(BossInfo field)
    {
        Node.Active = true;
        Ask(field);
        Every(LookSeconds, () => Ask(field));
    }

    /// <summary>The player's own row doesn't wait for the server.</summary>
    public void ShowOwn(long damage)
    {
        ownDamage = damage;
        Array.Find(rows, static row => row.Node.Active && row.goHalo.Active)?.lblDamage.WriteLarge(damage);
    }

    // Whole profiles only when the order has changed.
    void Ask(BossInfo field)
    {
        if (isAsking || !field.IsOpening || Client.Game.MapInfo != field) return;
        isAsking = true;
        if (field.Leader.Count == 0 || field.LeaderUpdated != field._LeaderUpdated) field.UpdateLeader(Show);
        else field.UpdateLeaderDamage(Show);

        void Show(bool _)
        {
            isAsking = false;
            if (IsDestroyed) return;
            rows.ShowEach(field.Leader, static (row, leader) => row.SetItemData(leader));
            labMyRank.Text = BossWords.Place(field.Ranking);
            ShowOwn(ownDamage);
        }
    }
}
