namespace GameUI;

/// <summary>The top of the scene behind the menus.</summary>
public sealed class BackgroundRoot : Singleton<BackgroundRoot>
{
    public Node? all, portraitShow, celebrateEffect;

    public void ShowCelebrateEffect(bool isShow) => celebrateEffect?.Active = isShow;
}

/// <summary>The camera of the scene behind the menus.</summary>
public sealed class MenuBackGroundCamera : Singleton<MenuBackGroundCamera>
{
    public float InitialPosX = 109;
    public bool isBlur;

    public void ShowBlur()
    {
        if (!isBlur) UI.HUD.CloseUI();
    }

    public void HideBlur()
    {
        if (isBlur) UI.HUD.ShowUI();
    }

    protected override void OnStart() => Node.SetPositionX(InitialPosX);
}

/// <summary>Turns its node, upright, to a camera: when it is switched on, and when the last of what stood on it has left.</summary>
public sealed class LookAtCamera : Component
{
    public Node? bkCamera;

    int iChilCount;

    protected override void OnEnable() => Aim();

    protected override void OnFrame()
    {
        if (Node.Children.Count == 0 && iChilCount != 0) Aim();
        iChilCount = Node.Children.Count;
    }

    void Aim()
    {
        if (bkCamera != null) Node.LookAt(bkCamera.WorldPosition with { Y = Node.WorldPosition.Y });
    }
}
