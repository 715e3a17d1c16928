namespace GameUI;

/// <summary>A piece of equipment in its frame; on a hero also the empty place, and what could be done about it.</summary>
public sealed class EquipmentIcon : Component
{
    const float ShadowOpacity = 0.25f;

    EquipInfo? info;

    public Picture sprFrame = null!, sprIcon = null!, sprAdvice = null!;
    public Label txtLevel = null!;
    public Node goEquipFlowingLight = null!;

    /// <summary>What it shows faintly while nothing is worn.</summary>
    public ImagePath emptyPicture;

    public void SetInfo(EquipInfo? info)
    {
        this.info = info;
        goEquipFlowingLight.Active = info is { IsRare: true };
        sprFrame.ShowFrame(info?.Rating ?? 0);
        if (info is null)
        {
            sprIcon.Path = emptyPicture;
            sprIcon.Enabled = true;
        }
        else sprIcon.Show(info.Data.Icon);
        sprIcon.Grey = info is null;
        sprIcon.SetAlpha(info is null ? ShadowOpacity : 1);
        txtLevel.Text = info is { EnhantLevel: > 0 } ? $"+{info.EnhantLevel}" : "";
        UpdateEquipState(EquipState.NotHave);
    }

    public void UpdateEquipState(EquipState state)
    {
        sprAdvice.Path = state switch
        {
            EquipState.CanEquip => "ui/add",
            EquipState.CanReplaced => "ui/glyph/arrow-rise",
            EquipState.CanUpgrade when info is { CanGrow: true } => "icons/item/hammer",
            _ => "",
        };
        sprAdvice.Enabled = !sprAdvice.Path.IsNone;
    }

    /// <summary>Answers the putting on of a piece.</summary>
    public void ShowEquiptEffect()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Equipment);
        Jump();
    }

    public void Jump()
    {
        Node.Scale = new(1.35f);
        Node.ScaleTo(1, 0.35f).Ease(Easing.OutBack);
    }
}
