/*
 * Shows how a battle in the tower has ended, or that a floor has been opened.
 * ExpTowerGetRewardDialog reads a settled ExpTowerInfo, so the rewards must have been applied
 * before Show. The two dialogs built on TowerFloorNews share its texts, and the one that follows a
 * battle also has a way out of it.
 */
namespace GameUI;

/// <summary>What a run has brought; the player's experience counts up.</summary>
public sealed class ExpTowerGetRewardDialog : DialogUI, IExpAnimation
{
    const int MostInARow = 8;
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ExpTowerGetReward, [BackGroundNoClick, "UI/Dialog/Misc/ExpTowerGetRewardDialog"]);

    ExpTowerInfo run = null!;

    public LoopListContent content = null!;
    public ExpGainBar playerLevel = null!;
    public Label txtTitle = null!, txtKills = null!;
    public Node goNoDrops = null!;

    /// <summary>
    /// Hands over the run that SetData reads without a test for null, so the dialog has to be
    /// opened through here.
    /// </summary>
    public static void Show(ExpTowerInfo settled) => UI.Dialog.ShowUI<ExpTowerGetRewardDialog>(ThisInfo, dialog => dialog.run = settled);

    public override void SetData()
    {
        // The world level's bonus is already part of EarnedExp; it is named apart only when there
        // is one.
        txtKills.Text = $"打倒{run.Kills}只妖怪，得到{run.EarnedExp}点经验"
            + (run.WorldBonus > 0 ? $"，其中{run.WorldBonus}点是世界等级加成" : "");
        // Drops decide first, then experience: no drops and 40 experience give the second title,
        // neither gives the third.
        txtTitle.Text = run.Drops.Count > 0 ? "满载下塔" : run.EarnedExp > 0 ? "历练而归" : "空手下塔";
        goNoDrops.Active = run.Drops.Count == 0;
        // From the experience before the battle to the level as it stands now.
        playerLevel.SetData(Client.Game.GameInfo.MeOldExp, Client.Me.Level);
        content.ShowCentered(run.Drops, MostInARow);
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
    }

    public void PlayPlayerAnimation() => playerLevel.Play();

    public void BackHome() => UI.Interface.ExitGame(UIBackType.Back);
}

/// <summary>Shows a storey whose lamps have just been lit.</summary>
public abstract class TowerFloorNews : DialogUI
{
    public Label txtTitle = null!, txtTip = null!, txtLevel = null!;

    protected static BaseUIInfo InfoOf(UIType type, string layout) =>
        new(type, [BackGroundNoClick, $"UI/Dialog/ExpTower/{layout}"]);

    protected void SetData(int level)
    {
        txtTip.Text = $"已解锁第{level}层锁妖塔";
        txtLevel.Text = $"{level}";
        // The title from the layout stays, except on the last floor: with 10 floors, level 10
        // changes it.
        if (level == Client.ExpTower.TowerLevels.Count) txtTitle.Text = "登上塔尖";
    }
}

/// <summary>The end of a keeper's battle.</summary>
public sealed class TowerBossVictoryBoard : TowerFloorNews
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Tower_BossVictory, nameof(TowerBossVictoryBoard));

    public static void show(int level) => UI.Dialog.ShowUI<TowerBossVictoryBoard>(ThisInfo, board => board.SetData(level));

    public void BackHome() => UI.Interface.ExitGame(UIBackType.Back);
}

/// <summary>The same news without a battle before it.</summary>
public sealed class ExpTowerUnlockDialog : TowerFloorNews
{
    static readonly BaseUIInfo ThisInfo = InfoOf(UIType.Dialog_ExpTowerUnlock, nameof(ExpTowerUnlockDialog));

    public static void Show(int level) => UI.Dialog.ShowUI<ExpTowerUnlockDialog>(ThisInfo, dialog => dialog.SetData(level));
}
