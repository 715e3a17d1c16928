using Game;
using OrvPlugin.Update;

namespace GameUI;

/// <summary>The fair with a stall for each casual game.</summary>
public sealed class GameCenterBoard : DialogUI
{
    const float FingerStays = 0.5f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GameCenter, [MenuBackground, "UI/Dialog/GameCenterBoard"]) { SortIndex = 0 };

    /// <summary>In the order of <see cref="GameCenterRankingType"/>.</summary>
    public List<Button> stalls = [];
    public List<Label> bestScores = [];

    bool wasAway;

    static bool IsAway => Client.GameCenter.Playing is not null;

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Client.GameCenter.GetFunc())) UI.Dialog.ShowUI<GameCenterBoard>(ThisInfo);
    }

    public override void ShowUI()
    {
        base.ShowUI();
        After(FingerStays, CloseTaskFinger);
    }

    // A record may also arrive after its game.
    protected override void OnCreate() => this.Hear(() => { if (!IsAway) SetData(); }, EventEnum.GameCenter_Record);

    public override void SetData()
    {
        foreach (var game in Enum.GetValues<GameCenterRankingType>())
        {
            stalls[(int)game].Usable = GameResources.ReqScene(ModGameCenter.SceneOf(game));
            if (game == GameCenterRankingType.TGame) ShowBest(game, Client.GameCenter.TGameHighestScore);
            else Client.GameCenter.GetOwnScore(game, score => ShowBest(game, score));
        }
    }

    public void On3GameClick() => Client.GameCenter.EnterGame(GameCenterRankingType.TGame);
    public void OnMergeBlockGameClick() => Client.GameCenter.EnterGame(GameCenterRankingType.MergeBlock);
    public void OnShootMergeClick() => Client.GameCenter.EnterGame(GameCenterRankingType.ShootMerge);

    /// <summary>By its name, since the casual games build on the game and not the other way round.</summary>
    public void OnLittleGameClick() => Screens.Show("LittleGameBoard");

    public void OpenGameCenterRankingBoard() => GameCenterRankingBoard.Show();
    public void OnShowRuleClick() => GameCenterRuleDialog.Show();

    // It stays open, unseen, while a game is played.
    protected override void OnFrame()
    {
        if (wasAway && !IsAway) SetData();
        wasAway = IsAway;
    }

    void ShowBest(GameCenterRankingType game, int score)
    {
        if (!IsDestroyed) bestScores[(int)game].Text = score > 0 ? $"最佳 {score}" : "等你开张";
    }

    /// <summary>The guide that pointed the way here has done its work.</summary>
    static void CloseTaskFinger()
    {
        if (UI.Help.CurrentHelp == UIType.Help_StoryGuide) UI.Help.CloseUI();
    }
}

public sealed class GameCenterRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GameCenterRule, [BackGround, "UI/Dialog/GameCenterRuleDialog"]);

    protected override string FuncName => "GameCenter";

    public static void Show() => UI.Dialog.ShowUI<GameCenterRuleDialog>(ThisInfo);
}

public sealed class GamePlatName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.GameCenter.GetFunc();

    public override void Show()
    {
        if (MainMenuGameCamera.Ins?.Target?.characterState.fsm.currentState() == CharacterFSM.State.Idle) GameCenterBoard.Show();
        else TextTip.Show("请站稳脚跟再开始游戏哦");
    }
}
