using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The layer of the mark on the control that has the focus. In the television edition it switches the focus on.</summary>
public sealed class ModFocus : SingleLayer
{
    public UIType CurrentFocus => Current;

    /// <summary>Lets the focus click, or for the time being not.</summary>
    public void SetClickEnableEx(bool enable)
    {
        if (FocusManager.Ins.Enable) FocusManager.Ins.ClickEnable = enable;
    }

    public override void ClearUI()
    {
        CloseUI();
        base.ClearUI();
    }

    public override void ResetData()
    {
        base.ResetData();
        FocusManager.Ins.ForgetPlayer();
        SetClickEnableEx(true);
    }

    protected override void OnStart()
    {
        var focus = FocusManager.Ins;
        focus.OnGetFocus += Mark;
        focus.OnLoseFocus += CloseUI;
        focus.OnWrite = TypingTip.Show;
        focus.OnBack += static () => UI.Input.Leave();
        Node.Add<MenuHomeButton>();
        Node.Add<FocusHomeItem>();
        Run(SwitchOn());
    }

    /// <summary>The interface stands before the host that reads the configuration.</summary>
    static IEnumerator<Wait> SwitchOn()
    {
        yield return Wait.Until(static () => Client.Ins != null);
        if (Client.Config is { IsTVMode: true }) FocusManager.Ins.Enable = true;
    }

    void Mark(FocusItem item)
    {
        if (item is { IsShowEffect: true, IsGround: false }) FocusFingerTip.Show(item);
        else CloseUI();
    }
}
