namespace GameUI;

/// <summary>A window at the side that slides out while a toggle is on.</summary>
public sealed class ShrinkWindow : Component
{
    public Node Context = null!;
    public Toggle showButton = null!;

    /// <summary>Is shown while the window is out, to keep the pointer from what lies behind.</summary>
    public Node? Shiled;

    /// <summary>How far it slides from where it stands at the start, and in about how many seconds.</summary>
    public float moveX = -780, moveTime = 0.2f;

    float slid, tempSpeed;

    public void CloseWindow() => showButton.On = false;

    protected override void OnFrame()
    {
        Shiled?.Active = showButton.On;
        float before = slid;
        slid = Damp.Number(slid, showButton.On ? moveX : 0, ref tempSpeed, moveTime, Time.Delta);
        if (slid != before) Context.SetLocalPositionX(Context.Position.X + slid - before);
    }
}
