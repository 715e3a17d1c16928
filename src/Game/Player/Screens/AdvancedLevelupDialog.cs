/*
 * Two dialogs follow one another: the first shows the advanced level and rank just reached, and
 * its OK button closes it and opens the second if there are rewards to list. The level and rank
 * are read from Client.Me when the first dialog is filled. The rank icon hides itself when it is
 * given no rank.
 */
namespace GameUI;

/// <summary>Celebrates a new rank of the advanced level; its rewards follow.</summary>
public sealed class AdvancedLevelupDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AdvancedLevelUpDialog,
        [BackGroundNoClick, "UI/Dialog/AdvancedLevelUpDialog/AdvancedLevelUpDialog"]);

    public AdvancedRankIcon rank = null!;
    public Label TxtLevel = null!;

    public static void Show() => UI.Dialog.ShowUI<AdvancedLevelupDialog>(ThisInfo);

    public override void SetData()
    {
        rank.SetData(Client.Me.AdvancedRank);
        TxtLevel.Text = $"{Client.Me.Level.advancedLevel}级";
    }

    public void OnClickOK()
    {
        CloseScreen();
        // Rewards are asked for only on OK. Null and an empty list both fail the pattern, so
        // nothing follows then.
        if (Client.Player.GetAdvancedLevelUpRewards() is { Count: > 0 } rewards) AdvancedLevelupGetRewardDialog.Show(rewards);
    }
}

/// <summary>Shows what advanced levels have brought.</summary>
public sealed class AdvancedLevelupGetRewardDialog : RewardListDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AdvancedLevelUpGetRewardDialog,
        [BackGroundNoClick, "UI/Dialog/AdvancedLevelUpDialog/AdvancedLevelUpGetRewardDialog"])
    {
        IsOnCloseClear = true,
    };

    public static void Show(List<ItemAmount> items) => UI.Dialog.ShowUI<AdvancedLevelupGetRewardDialog>(ThisInfo,
        dialog => dialog.ShowList("飞升奖励", GetItemDialog.strContentTips[0], items));
}

/// <summary>The sign of a rank of the advanced level, with its stars; gone below the first rank.</summary>
public sealed class AdvancedRankIcon : Component
{
    public Picture imgRank = null!, imgStar = null!;

    public void SetData(AdvancedLevelRankData? rank)
    {
        // Set before the early return, so that an icon which showed a rank before disappears on
        // null.
        Node.Active = rank is not null;
        if (rank is null) return;
        imgRank.Show(rank.RankIcon);
        imgStar.Show(AdvancedLevelRankData.StarIconAtlasName, rank.StarIconSpriteName);
    }
}
