namespace GameUI;

/// <summary>Catches clicks, so that nothing below it gets them.</summary>
public sealed class EmptyButton : Component, IClickable
{
    public void OnClick(Pointer pointer) { }
}

/// <summary>The home key of a remote control.</summary>
public sealed class MenuHomeButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => Client.Login.Home();
}

/// <summary>A background behind menus.</summary>
public sealed class MenuBackGroundNoClick : BaseItem;
