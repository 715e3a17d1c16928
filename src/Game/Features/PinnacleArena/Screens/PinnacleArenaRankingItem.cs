/*
 * Draws one row of the pinnacle arena's board on top of what BaseRankingItem fills in, and answers
 * its clicks. A click on the player has their details fetched before the team dialog opens.
 * Worship goes through ModPinnacleArena and redraws the row afterwards.
 */
namespace GameUI;

/// <summary>A row of the pinnacle arena's ranking: a click shows the player's teams, and the first three can be worshipped.</summary>
public sealed class PinnacleArenaRankingItem : BaseRankingItem
{
    public Button WorshipBtn = null!;

    static ModPinnacleArena Arena => Client.PinnacleArena;
    PinnacleArenaEnemy Player => (PinnacleArenaEnemy)data;

    public override void RefreshData()
    {
        base.RefreshData();
        // Worship goes only to an equal or better place: at place 2 the button shows on rows 1 and
        // 2 but not on 3. A player without a place (0) may worship each of them.
        WorshipBtn.SetShown(Player.Ranking <= ModArena.WorshipRank && (Arena.Ranking == 0 || Arena.Ranking >= Player.Ranking));
        WorshipBtn.SetGrey(!Player.CanBeWorship);
    }

    public override void ShowPlayer()
    {
        // Held in a local because the row can be given other data before the reply comes.
        var player = Player;
        Arena.GetPlayerDetail(player, isDone =>
        {
            if (isDone && !IsDestroyed) PinnacleArenaTeamInfoDialog.Show(player);
        });
    }

    public void WorshipPlayer()
    {
        if (!FeatureDoor.IsOpen(Arena.GetFunc())) return;
        if (!Player.CanBeWorship) TextTip.Show(Player.WhyNoWorship);
        else Arena.WorshipPlayer(Player, (isDone, gold) =>
        {
            if (isDone) NoticeTip.Show(new($"膜拜获得{gold}金币", 1, "确定", null));
            if (!IsDestroyed) RefreshData();
        });
    }
}
