namespace GameUI;

/// <summary>Celebrates that the player has risen a level.</summary>
public sealed class TeamUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TeamUp, [BackGround, "UI/Dialog/Misc/TeamUpDialog"])
    {
        IsOnCloseClear = true
    };

    PlayerLevelState before = null!;
    bool isCelebrated;

    public ValueRise TeamLevel { get; set; } = null!;
    public ValueRise NowStamina { get; set; } = null!;
    public ValueRise MaxStamina { get; set; } = null!;
    public ValueRise MaxHeroLevel { get; set; } = null!;
    public Label grown { get; set; } = null!;
    public AutoShowText lines { get; set; } = null!;
    public CharacterRotate figure { get; set; } = null!;

    public override bool HasTheStage => true;

    /// <summary>Who rises again meanwhile, as by the reward for what gave the first level, is congratulated on both together.</summary>
    public static void Show(PlayerLevelState oldState, PlayerLevelState newState)
    {
        if (UI.Dialog.CurrentScreen is TeamUpDialog { IsWorking: true } open) open.SetData(open.before, newState);
        else UI.Dialog.ShowUI<TeamUpDialog>(ThisInfo, dialog => dialog.SetData(oldState, newState));
    }

    // Other good news may open over it, such as what the task brought that gave the level. Seen through one another nobody could read them.
    public override void PauseUI()
    {
        base.PauseUI();
        Node.Active = false;
    }

    public void SetData(PlayerLevelState oldState, PlayerLevelState newState)
    {
        before = oldState;
        TeamLevel.SetData(oldState.Level, newState.Level);
        NowStamina.SetData(oldState.NowStamina, newState.NowStamina);
        MaxStamina.SetData(oldState.MaxStamina, newState.MaxStamina);
        MaxHeroLevel.SetData(oldState.MaxHeroLevel, newState.MaxHeroLevel);
        bool mayGrow = newState.MaxHeroLevel > oldState.MaxHeroLevel; // heroes may reach ten from the beginning
        ShowLast(MaxHeroLevel, mayGrow);
        grown.Text = $"{oldState.FullHeroes}位满级英雄也升级了";
        ShowLast(grown, mayGrow && oldState.FullHeroes > 0);
        figure.ShowSingleHero(Client.Me.Figure);
        isCelebrated = false;
    }

    // In the first frame that the player sees, and not again after what opens over it then.
    protected override void OnFrame()
    {
        if (isCelebrated) return;
        isCelebrated = true;
        Celebrate();
    }

    void ShowLast(Component part, bool isNews)
    {
        var line = part.Node.Get<TimedMotion>()!;
        lines.texts.Remove(line);
        if (isNews) lines.texts.Add(line);
        else line.Node.Active = false;
    }

    void Celebrate()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Team_Up);
        figure.Perform("win");
        figure.ShowEffect("effects/Rising");
    }
}
