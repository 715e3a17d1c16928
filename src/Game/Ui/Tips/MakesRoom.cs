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
        Move(isAside);
    }

    protected virtual void Move(bool isAside) => Node.Rect!.AnchoredPosition += isAside ? way : -way;
}

/// <summary>
/// Where the main screen leaves room above its lower bar, other screens have buttons and talks their words. They all leave a narrow line
/// free along the window's upper edge.
/// </summary>
public sealed class AlongUpperEdge : MakesRoom
{
    /// <summary>How large it is there.</summary>
    public float share = 1;

    protected override bool IsNeeded => !MainUI.IsBare || UI.Help.CurrentHelp != UIType.None;

    protected override void Move(bool isAside)
    {
        var rect = Node.Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.AnchorMin with { Y = isAside ? 1 : 0 };
        Node.Scale = new(isAside ? share : 1);
        base.Move(isAside);
    }
}

/// <summary>The rarer entries of the main screen hang down to where short messages appear.</summary>
public sealed class BelowEntries : MakesRoom
{
    protected override bool IsNeeded => MainUI.IsBare && TopMidButton.StaysOut;
}

/// <summary>The boards of the login reach into the place of short messages, which are read above them.</summary>
public sealed class AboveLogin : MakesRoom
{
    protected override bool IsNeeded => UI.Load.CurrentLoad is UIType.Load_Login or UIType.Load_Register;
}

/// <summary>The board of a victory says there what each star was given for.</summary>
public sealed class BelowStars : MakesRoom
{
    protected override bool IsNeeded => UI.Dialog.CurrentMenu == UIType.Menu_Victory;
}
