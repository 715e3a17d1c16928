namespace GameUI;

/// <summary>A place for a spirit stone on the rating page; it lights up when the stone is set.</summary>
public sealed class SpiritIcon : Component
{
    const float Unset = 0.45f; // the opacity of a stone that isn't set yet

    /// <summary>The colors of the plus while the hero's level is too low; otherwise it is green.</summary>
    static readonly Color[] yellow = [new(0.3f, 0.18f, 0), new(0.95f, 0.7f, 0.15f), Color.White];

    SpiritInfo? info;

    public Fade stone = null!;
    public Picture sprFrame = null!, sprIcon = null!, sprPlus = null!;
    public Label labAmount = null!;
    public TimedMotion light = null!;

    public void SetInfo(SpiritInfo shown)
    {
        Listen(false);
        info = shown;
        Listen(IsWorking);
        var item = shown.Slot.Data;
        var state = shown.GetEquipState();
        sprIcon.Show(item.Icon.Content);
        sprFrame.ShowFrame(item.Rating);
        stone.Grey = state == SpiritEquipState.NotHave;
        stone.Opacity = shown.Equiped ? 1 : Unset;
        sprPlus.SetShown(state is SpiritEquipState.CanEquip or SpiritEquipState.RequireLevel);
        sprPlus.Tones = state == SpiritEquipState.RequireLevel ? yellow : [];
        labAmount.Text = shown.Equiped ? "" : $"{item.NowAmount}/{shown.Slot.Amount}";
    }

    public void ShowSpiritEquipt() => SpiritEquiptDialog.Show(info!);

    protected override void OnEnable() => Listen(true);
    protected override void OnDisable() => Listen(false);

    void Listen(bool isListening)
    {
        if (info is null) return;
        info.OnEquipChange -= OnEquipt;
        if (isListening) info.OnEquipChange += OnEquipt;
    }

    void OnEquipt()
    {
        SetInfo(info!);
        if (!info!.Equiped) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Equipment);
        light.Restart();
    }
}
