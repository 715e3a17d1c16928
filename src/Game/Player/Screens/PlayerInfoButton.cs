namespace GameUI;

/// <summary>The player's picture, name and experience in the corner of the main screen; it leads to the profile.</summary>
public sealed class PlayerInfoButton : Component, IClickable
{
    static readonly EventEnum[] changes =
    [
        EventEnum.Player_ChangeName, EventEnum.Player_VIPLevelUp, EventEnum.Player_ChangeAvatar, EventEnum.Player_LevelUp,
        EventEnum.Player_ExpChange,
    ];

    public CommonPlayerIcon PlayerIcon = null!;
    public ProgressBar LevelProgress = null!;
    public Label levelProgressTxt = null!;

    (int AdvancedExp, bool IsMaxExp) shown;

    public void OnClick(Pointer pointer) => PlayerInfoDialog.Show();

    protected override void OnCreate() => this.Hear(Refresh, changes);
    protected override void OnEnable() => Refresh();

    static (int AdvancedExp, bool IsMaxExp) Now => (Client.Me.Level.advancedExp, Client.Me.Level.IsMaxExp);

    // No event tells of advanced experience, nor that the world's level has risen with the day.
    protected override void OnLateFrame()
    {
        if (shown != Now) Refresh();
    }

    void Refresh()
    {
        PlayerIcon.SetData(Client.Me);
        var level = Client.Me.Level;
        shown = Now;
        if (!shown.IsMaxExp)
        {
            LevelProgress.Value = level.Progress;
            levelProgressTxt.Text = LevelBar.ExpOf(level);
            return;
        }
        LevelProgress.Value = level.AdvancedProgress; // what is gained at the highest level goes on there
        levelProgressTxt.Text = $"飞升 {level.NowAdvancedExp}/{level.NowAdvancedMaxExp}";
    }
}
