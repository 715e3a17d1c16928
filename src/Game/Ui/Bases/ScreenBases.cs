namespace GameUI;

/// <summary>A menu or dialog, for <see cref="UI.Dialog"/>.</summary>
public abstract class DialogUI : BaseUI
{
    public override void ShowUI() => throw new NotImplementedException();
    public override void HideUI() => throw new NotImplementedException();
    public override void PauseUI() => throw new NotImplementedException();
    public override void ResumeUI() => throw new NotImplementedException();
    public override void OnShow<T>(IReadOnlyList<BaseItem> items, Action<T>? onDone) => throw new NotImplementedException();
}

/// <summary>A tip, for <see cref="UI.Tip"/>.</summary>
public abstract class TipUI : BaseUI
{
    public override void ShowUI() => throw new NotImplementedException();
    public override void HideUI() => throw new NotImplementedException();
}

/// <summary>A login or loading screen, for <see cref="UI.Load"/>.</summary>
public abstract class LoadUI : BaseUI
{
    public override void ShowUI() => throw new NotImplementedException();
    public override void HideUI() => throw new NotImplementedException();

    /// <summary>Makes room for another screen, leaving what both use.</summary>
    public void HideUI(LoadUI other) => throw new NotImplementedException();
}

/// <summary>A story or a guide, for <see cref="UI.Help"/>.</summary>
public abstract class HelpUI : BaseUI
{
    public override void ShowUI() => throw new NotImplementedException();
    public override void HideUI() => throw new NotImplementedException();

    /// <summary>Makes room for another screen, leaving what both use.</summary>
    public void HideUI(HelpUI other) => throw new NotImplementedException();
}
