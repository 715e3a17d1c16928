namespace Shell;

/// <summary>A button that does what Escape does on its page.</summary>
public sealed class MenuBackBtn : Component, IClickable
{
    public void OnClick(Pointer pointer) => Node.GetAbove<UIBehaviour>()!.OnBackKey();
}
