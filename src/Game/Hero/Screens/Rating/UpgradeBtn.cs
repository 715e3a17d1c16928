namespace GameUI;

/// <summary>
/// For the button that fills the meridians of the hero on the character board, again and again while it is held. Once they are full
/// a new press raises the rank: <c>clicked=Press</c>.
/// </summary>
public sealed class UpgradeBtn : Component
{
    public Button button = null!;
    public Label upgradeText = null!;

    /// <summary>Whether the meridians that are shown are those of a rank that lies behind the hero.</summary>
    [NotASetting]
    public bool IsPast
    {
        get;
        set
        {
            field = value;
            button.SetGrey(value);
        }
    }

    /// <summary>Asks for one more stone to be put in.</summary>
    public Signal Inject { get; } = new();

    /// <summary>Asks for the next rank.</summary>
    public Signal Rise { get; } = new();

    public void Press()
    {
        var hero = CharacterBoard.ShowHeroInfo;
        if (!hero.IsUnlocked) TextTip.Show("请先获得该英雄");
        else if (IsPast) SayFull();
        else if (hero.Meridian is not { UpgradeState: true }) Inject.Send();
        else if (button.IsPressed) StopAtFull(); // only a repeat comes while it is still down
        else Rise.Send();
    }

    public void CancelCallFunc() => button.StopRepeating();

    void StopAtFull()
    {
        SayFull();
        upgradeText.Text = "升 星";
    }

    void SayFull()
    {
        CancelCallFunc();
        TextTip.Show("经脉已注满");
    }
}
