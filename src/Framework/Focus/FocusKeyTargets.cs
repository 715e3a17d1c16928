using Engine;

namespace OrvPlugin.Focus;

/// <summary>What the back key clicks, also while there is no focus: of those that can be reached, the one that came up last.</summary>
public sealed class FocusCancelItem : Component
{
    protected override void OnEnable() => FocusManager.Ins.CancelItems.Add(this);
    protected override void OnDisable() => FocusManager.Ins.CancelItems.Remove(this);
}

/// <summary>What the home key clicks; the one that came up last.</summary>
public sealed class FocusHomeItem : Component
{
    protected override void OnEnable() => FocusManager.Ins.HomeItems.Add(this);
    protected override void OnDisable() => FocusManager.Ins.HomeItems.Remove(this);
}

/// <summary>What the menu key clicks; the one that came up last.</summary>
public sealed class FocusMenuItem : Component
{
    protected override void OnEnable() => FocusManager.Ins.MenuItems.Add(this);
    protected override void OnDisable() => FocusManager.Ins.MenuItems.Remove(this);
}
