namespace GameUI;

/// <summary>Folds the rarer entries at the top away. They come back as the player left them, also after a restart.</summary>
public sealed class TopMidButton : GroupToggle
{
    const string Setting = "MainScreenUnfolded";

    /// <summary>What the player has chosen on this device.</summary>
    public static bool StaysOut { get => CommonUtil.GetDataBool(Setting, false); set => CommonUtil.SetDataBool(Setting, value); }

    public override void OnClick(Pointer pointer)
    {
        base.OnClick(pointer);
        StaysOut = value;
    }

    protected override void OnEnable()
    {
        value = StaysOut;
        effectList.Finish();
    }
}
