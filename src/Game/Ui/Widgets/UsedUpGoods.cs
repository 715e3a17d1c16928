using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// For a screen that goes on by itself with other goods, maybe dearer ones, once some are used up: whoever keeps pressing, or still holds
/// the button, means those that are gone, until they pause for a moment.
/// </summary>
public sealed class UsedUpGoods : Component
{
    float left;

    /// <summary>What a press still means, or null.</summary>
    [NotASetting] public ItemData? Meant { get; private set; }

    /// <summary>The last of these is used up, and others have taken their place.</summary>
    public void Note(ItemData goods)
    {
        Meant = goods;
        left = Pointer.DoubleClickSeconds;
    }

    /// <summary>The player has chosen for themselves what comes next.</summary>
    public void Forget() => Meant = null;

    protected override void OnFrame()
    {
        if (Meant is null) return;
        left = IsPressing(World.Get<Input>()) ? Pointer.DoubleClickSeconds : left - Time.RealDelta;
        if (left <= 0) Forget();
    }

    static bool IsPressing(Input input) =>
        input.IsPressing(PointerButton.Left) || FocusManager.Ins.Enable && RemoteKey.Confirm.IsPressing(input);
}
