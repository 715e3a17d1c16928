namespace GameUI;

/// <summary>The layer over the 3D scene; it is shown or hidden as a whole.</summary>
public sealed class ModHUD : UIModule
{
    public void ShowUI() => throw new NotImplementedException();
    public override void CloseUI() => throw new NotImplementedException();
}

/// <summary>The layer of login and loading screens: one at a time.</summary>
public sealed class ModLoad : UIModule
{
    public UIType CurrentLoad => throw new NotImplementedException();
    public override void CloseUI() => throw new NotImplementedException();
}

/// <summary>The layer of stories and guides: one at a time.</summary>
public sealed class ModHelp : UIModule
{
    public UIType CurrentHelp => throw new NotImplementedException();
    public override void CloseUI() => throw new NotImplementedException();
}

/// <summary>The layer of tips: any number at once.</summary>
public sealed class ModTip : UIModule
{
    /// <summary>Closes one tip.</summary>
    public void CloseUI(BaseUIInfo info) => throw new NotImplementedException();

    /// <summary>Closes all tips.</summary>
    public override void CloseUI() => throw new NotImplementedException();
}
