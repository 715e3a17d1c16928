namespace GameUI;

/// <summary>A press anywhere on it counts for the small button that it holds.</summary>
public sealed class WideButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => Node.GetBelow<Button>()!.Click();
}
