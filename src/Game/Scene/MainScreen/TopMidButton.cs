namespace GameUI;

/// <summary>
/// Folds the rarer entries at the top away. They come back as the player left them, also after a restart. What the guide has brought out
/// goes back by itself.
/// </summary>
public sealed class TopMidButton : GroupToggle
{
    const string Setting = "MainScreenUnfolded";
    const int SecondsAfterHint = 4;

    int untilAway = SecondsAfterHint;

    /// <summary>What the player has chosen on this device.</summary>
    public static bool StaysOut { get => CommonUtil.GetDataBool(Setting, false); set => CommonUtil.SetDataBool(Setting, value); }

    public override void OnClick(Pointer pointer)
    {
        base.OnClick(pointer);
        StaysOut = value;
    }

    protected override void OnStart() => Every(1, PutAway);

    protected override void OnEnable()
    {
        value = StaysOut;
        effectList.Finish();
    }

    // A press on an entry has to find it where it was.
    void PutAway()
    {
        if (!value || StaysOut || Signpost.Target != null) untilAway = SecondsAfterHint;
        else if (--untilAway <= 0) value = false;
    }
}
