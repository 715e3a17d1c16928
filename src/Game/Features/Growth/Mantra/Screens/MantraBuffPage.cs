namespace GameUI;

/// <summary>A mantra's own page: its picture, with the skills that it teaches around it.</summary>
public sealed class MantraBuffPage : Component
{
    public MantraBuffIcon[] Buffs = [];

    /// <summary>Its colors; until the mantra is understood, it is but carved in stone.</summary>
    public Fade picture = null!;

    /// <summary>Closes as the mantra grows.</summary>
    public Picture sprRing = null!;

    [NotASetting] public MantraInfo Info { get; private set; } = null!;
    [NotASetting] public MantraBuffIcon? CurrentMantraIcon { get; private set; }

    /// <summary>Begins with no skill chosen.</summary>
    public void SetInfo(MantraInfo mantra)
    {
        Info = mantra;
        CurrentMantraIcon = null;
        Buffs.ShowEach(mantra.Buffs.Values, static (icon, buff) => icon.Info = buff);
    }

    public void ChooseBuffIcon(MantraBuffIcon icon)
    {
        CurrentMantraIcon = icon;
        Node.GetAbove<MantraDialog>()!.Refresh();
    }

    public void Refresh()
    {
        picture.Opacity = Info.Unlocked ? 1 : 0;
        sprRing.Filled = (float)Info.Level / Info.MaxLevel;
        foreach (var icon in Buffs.Take(Info.Buffs.Count)) icon.Refresh(icon == CurrentMantraIcon);
    }
}

/// <summary>A skill that a mantra teaches.</summary>
public sealed class MantraBuffIcon : Component
{
    public Picture sprIcon = null!;
    public Label labName = null!, labLevel = null!;
    public Node goChosen = null!;
    public Motion flash = null!;

    [NotASetting] public MantraBuffInfo Info { get; set; } = null!;

    public void Choose() => Node.GetAbove<MantraBuffPage>()!.ChooseBuffIcon(this);

    public void Refresh(bool isSelected)
    {
        sprIcon.Show(Info.BuffInfo.Data.Icon);
        sprIcon.SetGrey(!Info.Unlocked && !isSelected);
        labName.Text = Info.BuffInfo.Data.Name;
        labLevel.Text = $"({Info.BuffInfo.Level}/{Info.MaxLevel})";
        goChosen.Active = isSelected;
    }

    public void LevelUp()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
        flash.Restart();
    }
}

/// <summary>Leads to the page of a mantra; its picture is faint until that is understood.</summary>
public sealed class MantraToggleIcon : Component
{
    const float Faint = 0.2f;

    public int Id;
    public Picture sprIcon = null!;
    public Label labName = null!;
    public Node goHighlight = null!;

    public void SetData(MantraInfo mantra, bool isSelected)
    {
        sprIcon.SetAlpha(mantra.Unlocked ? 1 : Faint);
        labName.Text = mantra.Data.Name;
        goHighlight.Active = isSelected;
    }
}
