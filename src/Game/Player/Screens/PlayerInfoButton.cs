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

    public void OnClick(Pointer pointer) => PlayerInfoDialog.Show();

    protected override void OnEnable()
    {
        foreach (var change in changes) Client.EventMgr.AddListener(change, Refresh);
        Refresh(EventEnum.None, []);
    }

    protected override void OnDisable()
    {
        foreach (var change in changes) Client.EventMgr.RemoveListener(change, Refresh);
    }

    void Refresh(EventEnum change, object[] args)
    {
        PlayerIcon.SetData(Client.Me);
        LevelProgress.Value = Client.Me.Level.Progress;
        levelProgressTxt.Text = LevelBar.ExpOf(Client.Me.Level);
    }
}
