namespace GameUI;

/// <summary>The first few of a field and the player's own place, kept up to date while the fight goes on.</summary>
public sealed class BossRace : Component
{
    const float LookSeconds = 5;

    bool isAsking;

    public WorldBossRankItem[] rows = [];
    public Label labMyRank = null!;

    public void Follow(BossInfo field)
    {
        Node.Active = true;
        Ask(field);
        Every(LookSeconds, () => Ask(field));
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
        }
    }
}
