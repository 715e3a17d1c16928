using OrvPlugin.UI;

namespace GameUI;

/// <summary>A row of a ranking: the place, with a medal for the first three, and the player, whose card a click opens.</summary>
public abstract class BaseRankingItem : BaseLoopListItem
{
    const int Medals = 3;

    public CommonPlayerIcon playerIcon = null!;
    public Picture imgRankIcon = null!;
    public Label labRanking = null!, labScore = null!;

    /// <summary>What marks the player's own row.</summary>
    public Node ownMark = null!;

    [NotASetting] public IPlayerLeader data { get; private set; } = null!;

    public override void OnSetItemData(int index, object row)
    {
        base.OnSetItemData(index, row);
        data = (IPlayerLeader)row;
        RefreshData();
    }

    public override void RefreshData()
    {
        int place = data.RankingIndex;
        playerIcon.SetData(data.Player);
        ownMark.Active = data.Player.IsMe;
        imgRankIcon.SetShown(place <= Medals);
        if (place <= Medals) imgRankIcon.Show(AtlasManager.UIAtlasName, $"Text_Rank_{place}");
        labRanking.Text = place <= Medals ? "" : $"{place}";
        labScore.Text = data.RankingText;
    }

    public virtual void ShowPlayer() => ChatPlayerInfoDialog.Show(data.Player);
}

/// <summary>A player with a score, and on the own row the button that takes the title of the place.</summary>
public class PlayerRankingItem : BaseRankingItem
{
    public Node? btnRobTitle;

    public override void RefreshData()
    {
        base.RefreshData();
        if (btnRobTitle != null) btnRobTitle.Active = data.TitleRobNotify;
    }

    public void BtnRobTitle()
    {
        if (data is not LeaderInfo { RobType: { } type } leader) return;
        Client.Leaderboard.TitleRob(type, leader.Ranking, isDone =>
        {
            if (!isDone) return;
            TextTip.Show("抢夺称号成功");
            leader.RobNotify!.ChangeNotify(false);
            RankingBoard.instance?.SetData();
        });
    }
}

public sealed class AdvancedLevelRankingItem : BaseRankingItem
{
    public AdvancedRankIcon rank = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        labScore.Text = $"飞升{data.RankingText}";
        rank.SetData(data.Player.AdvancedRank);
    }
}

/// <summary>A member of the guild with their damage; a click shows with whom they fought.</summary>
public sealed class DamageRankingItem : PlayerRankingItem
{
    public override void ShowPlayer() => DamageRankingPlayerInfoDialog.Show((TeamCampaignLeaderInfo)data);
}

/// <summary>Shows a remark on a ranking that its layout is told of.</summary>
public sealed class ShowRankItemInfo : Component
{
    public Label infoLabel = null!;

    public void ShowInfo(string info) => infoLabel.Text = info;
}
