namespace GameUI;

/// <summary>Shows one of two things: whether it is chosen.</summary>
public sealed class CommonTagButton : Component
{
    public Node? Select { get; set; }
    public Node? UnSelect { get; set; }

    public void IsSelect(bool show) => TwoStates.Show(Select, UnSelect, show);
}

/// <summary>The same for entries that are used or not.</summary>
public sealed class ToggleItem : Component
{
    public Node? ObjActive { get; set; }
    public Node? ObjInactive { get; set; }

    public void Show(bool isShow) => TwoStates.Show(ObjActive, ObjInactive, isShow);
}

/// <summary>Shows one thing while the toggle beside it is on, and another while it is off.</summary>
public sealed class ToggleIconChange : Component
{
    public Node? active { get; set; }
    public Node? inActive { get; set; }

    public void ChangeIcon(bool isOn) => TwoStates.Show(active, inActive, isOn);

    protected override void OnCreate() => Get<Toggle>()?.Changed.Add(ChangeIcon);
    protected override void OnDestroy() => Get<Toggle>()?.Changed.Remove(ChangeIcon);
}

/// <summary>Hides a hint while something is written in the field.</summary>
public sealed class CommonInputShow : Component
{
    public TextField? inputBox { get; set; }
    public Node? goInit { get; set; }

    protected override void OnFrame()
    {
        if (inputBox != null && goInit != null) goInit.Active = inputBox.Text.Length == 0;
    }
}

/// <summary>The same for a text.</summary>
public sealed class CommonInput : Component
{
    public Label? labInput { get; set; }
    public Node? goInit { get; set; }

    protected override void OnFrame()
    {
        if (labInput != null && goInit != null) goInit.Active = labInput.Text.Length == 0;
    }
}

static class TwoStates
{
    public static void Show(Node? on, Node? off, bool isOn)
    {
        if (on != null) on.Active = isOn;
        if (off != null) off.Active = !isOn;
    }
}
