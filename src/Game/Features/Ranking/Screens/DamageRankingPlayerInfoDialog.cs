/*
 * Shows the card of a player on a damage board with their damage and their heroes. Show stores the
 * row in info, and SetData draws from it and lets PlayerCardDialog, which reads it through Player,
 * set up the buttons.
 */
namespace GameUI;

/// <summary>Somebody on a board of damage, with the team that did it.</summary>
public sealed class DamageRankingPlayerInfoDialog : PlayerCardDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_DamageRankingPlayerInfo,
        [BackGround, "UI/Dialog/Chat/DamageRankingPlayerInfoDialog"]);

    TeamCampaignLeaderInfo? info;

    public CommonPlayerIcon icon = null!;
    public Label labID = null!, labDamage = null!;
    public CommonHeroIconBase[] heros = [];

    protected override PlayerInfo? Player => info;

    public static void Show(TeamCampaignLeaderInfo info)
    {
        // The player's own row opens nothing.
        if (!IsOwn(info)) UI.Dialog.ShowUI<DamageRankingPlayerInfoDialog>(ThisInfo, dialog => dialog.info = info);
    }

    public override void SetData()
    {
        if (info is null)
        {
            // Without a row there is nobody to show, so the dialog closes once the current change
            // of dialogs is over, and the return keeps the lines below from reading null.
            UI.Dialog.AfterChange(CloseScreen);
            return;
        }
        icon.SetData(info);
        labID.Text = info.PlayerID;
        labDamage.Text = info.RankingText;
        heros.ShowTeam(info.Team?.Heros);
        ShowButtons();
    }
}
