using System.Numerics;

namespace GameUI;

/// <summary>Moves a tip aside while something else needs its place.</summary>
public abstract class MakesRoom : Component
{
    bool isAside;

    public Vector2 way;

    protected abstract bool IsNeeded { get; }

    protected override void OnLateFrame()
    {
        if (isAside == IsNeeded) return;
        isAside = !isAside;
        Node.Rect!.AnchoredPosition += isAside ? way : -way;
    }
}

public sealed class BesideChat : MakesRoom
{
    protected override bool IsNeeded => UI.Dialog.HasDialogType(UIType.Dialog_ChatBoard);
}

/// <summary>Screens and dialogs have buttons where the main screen leaves room above its lower bar, and talks their words.</summary>
public sealed class BelowButtons : MakesRoom
{
    protected override bool IsNeeded =>
        (!MainUI.IsBare || UI.Help.CurrentHelp != UIType.None) && !UI.Dialog.HasDialogType(UIType.Dialog_ChatBoard);
}

/// <summary>The rarer entries of the main screen hang down to where short messages appear.</summary>
public sealed class BelowEntries : MakesRoom
{
    protected override bool IsNeeded => MainUI.IsBare && TopMidButton.StaysOut;
}
