namespace GameUI;

/// <summary>Celebrates that the player has risen a level.</summary>
public sealed class TeamUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TeamUp, [BackGround, "UI/Dialog/Misc/TeamUpDialog"])
    {
        IsOnCloseClear = true
    };

    public ValueRise TeamLevel { get; set; } = null!;
    public ValueRise NowStamina { get; set; } = null!;
    public ValueRise MaxStamina { get; set; } = null!;
    public ValueRise MaxHeroLevel { get; set; } = null!;
    public AutoShowText lines { get; set; } = null!;
    public CharacterRotate figure { get; set; } = null!;

    public static void Show(PlayerLevelState oldState, PlayerLevelState newState) =>
        UI.Dialog.ShowUI<TeamUpDialog>(ThisInfo, dialog => dialog.SetData(oldState, newState));

    // Other good news may open over it, such as what the task brought that gave the level. Seen through one another nobody could read them.
    public override void PauseUI()
    {
        base.PauseUI();
        Node.Active = false;
    }

    public override void Renew() => Celebrate();

    public void SetData(PlayerLevelState oldState, PlayerLevelState newState)
    {
        TeamLevel.SetData(oldState.Level, newState.Level);
        NowStamina.SetData(oldState.NowStamina, newState.NowStamina);
        MaxStamina.SetData(oldState.MaxStamina, newState.MaxStamina);
        MaxHeroLevel.SetData(oldState.MaxHeroLevel, newState.MaxHeroLevel);
        if (newState.MaxHeroLevel == oldState.MaxHeroLevel) LeaveOut(MaxHeroLevel.Node); // heroes may reach ten from the beginning
        figure.ShowSingleHero(Client.Me.Figure);
        Celebrate();
    }

    void LeaveOut(Node line)
    {
        lines.texts.RemoveAll(part => part.Node == line);
        line.Active = false;
    }

    void Celebrate()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Team_Up);
        figure.Perform("win");
        figure.ShowEffect("effects/Rising");
    }
}
