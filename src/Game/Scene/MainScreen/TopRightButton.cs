namespace GameUI;

/// <summary>Folds the lower and the right bar.</summary>
public sealed class TopRightButton : GroupToggle
{
    /// <summary>Darkens another menu while the bars are out over it.</summary>
    public Node goDarkBG = null!;

    public override void SetValue(bool isOpen)
    {
        base.SetValue(isOpen);
        goDarkBG.Active = isOpen && UI.Dialog.CurrentMenu != UIType.Dialog_MainMenu_Main;
    }
}

/// <summary>A click on it folds the bars away.</summary>
public sealed class TopRightClose : Component, IClickable
{
    public TopRightButton toggle = null!;

    public void OnClick(Pointer pointer) => toggle.value = false;
}
