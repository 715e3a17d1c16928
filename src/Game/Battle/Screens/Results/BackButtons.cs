using OrvPlugin.Focus;

namespace GameUI;

// The ways out of a battle. Each sits on a button.

/// <summary>Leads home, and is there only where that is so: most modes bring everybody back to their own menu.</summary>
public sealed class BackToMainButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => UI.Interface.ExitGame(UIBackType.Main);

    // Before the board is first drawn, or what isn't offered would flash up on it.
    protected override void OnEnable()
    {
        if (!UI.Interface.CanExitToCity) Node.Active = false;
    }
}

/// <summary>Leads to where the level was chosen.</summary>
public sealed class BackToMapBoardButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => UI.Interface.ExitGame(IsFromItem ? UIBackType.Main : UIBackType.Back);

    static bool IsFromItem => UIInfo.GetItemPlace && Client.Game.MapInfo == GameLevelInfoDialog.battleLevel;

    protected override void OnStart() => Client.EventMgr.Send(new WayBackShown(UIType.Menu_Victory));
}

/// <summary>Leads to the same level again, and is there only where that can be played.</summary>
public sealed class BackToLevelInfoButton : Component, IClickable
{
    // What costs no stamina is only asked about in a pause, where a fight would be lost by it.
    public void OnClick(Pointer pointer)
    {
        if (Client.Game.Mode is not (GameMode.TaskCampaign or GameMode.ExpTower)) BackToLevelTipDialog.Show();
        else if (Node.GetAbove<PauseDialog>() is not { } pause) TryAgain();
        else if (Client.Game.MapInfo is ExpTowerInfo { IsRun: true }) pause.GiveUp();
        else NoticeTip.Show(NoticeTipData.Loss("本场战斗会作废。\n是否离开，重新挑战？", TryAgain));
    }

    // A pause offers it everywhere but in the conquest, or nobody would have to bear the wounds of a fight that goes badly.
    protected override void OnEnable()
    {
        bool isOffered = Node.GetAbove<PauseDialog>() != null ? Client.Game.MapInfo is not ConquestInfo : CanPlayAgain;
        if (!isOffered) Node.Active = false;
    }

    bool CanPlayAgain => LevelOffer.Of(Client.Game.MapInfo) is { CanPlayAgain: true }
        || Client.Game.MapInfo is TaskCampaignInfo && Node.GetAbove<DefeatBoard>() != null;

    static void TryAgain() => UI.Interface.ExitGame(UIBackType.Retry);
}

/// <summary>Leads to the next level of the chapter; grey when there is none that can be entered yet.</summary>
public sealed class BackToNextLevelInfoButton : Component, IClickable
{
    CampaignInfo? next;

    bool LeadsOn => next is { CanEnter: true, IsOverMainTask: false };

    public void OnClick(Pointer pointer)
    {
        if (next is null) TextTip.Show("这是本章的最后一关");
        else if (next.IsOverMainTask) TextTip.Show(Client.MainTask.CurTaskInfo.WhyWaits("下一关"));
        else if (CampaignEnterMsg.Allows(next.GetEnterState()))
        {
            GameLevelInfoDialog.battleLevel = next;
            AdventureLevelBoard.nowChapterData = next.Data.Chapter;
            UI.Interface.ExitGame(UIBackType.Next);
        }
    }

    // Before the board is first drawn, or it would flash up in color.
    protected override void OnEnable()
    {
        if (Client.Game.MapInfo is not CampaignInfo level) Node.Active = false;
        else if (level != level.Data.Chapter?.LastCampaign)
            next = (level.Data.CampaignType == CampaignType.Normal ? level.NextCanEnterCampaign : null) ?? level.NextCampaign;
        this.SetGrey(!LeadsOn);
        Node.GetOrAdd<FocusItem>().FirstFocus = LeadsOn; // else the way back is what there is to do
    }

    // A press may have brought the stamina that was missing.
    protected override void OnStart() => this.EachSecond(() => this.SetGrey(!LeadsOn));
}
