using OrvPlugin.Focus;
using OrvPlugin.ScriptHost;

namespace GameUI;

/// <summary>What signing in and registering share: the player has to agree to the terms before anything is sent.</summary>
[NotForScripts]
public abstract class SignInUI : LoadUI
{
    private protected const string Frame = "UI/Load/HomePage";

    public TextField inpAccount { get; set; } = null!;
    public TextField inpPassword { get; set; } = null!;
    public Toggle togCheck { get; set; } = null!;

    public UserAgreement Agreement { get; set; } = null!;

    /// <summary>Lets the board appear.</summary>
    public TimedMotion Entrance { get; set; } = null!;

    bool isCovered;
    FocusItem? refused; // for want of the tick

    /// <summary>Opens the user agreement; whoever hasn't agreed yet can do so there.</summary>
    public void ReadAgreement()
    {
        if (togCheck.On) Agreement.ShowAgreement();
        else Agreement.FirstShowAgreement();
    }

    public void Tick() => togCheck.On = true;

    /// <summary>Once the tick is there, whoever was sent to it is back on what they had pressed.</summary>
    public void GoOn()
    {
        if (refused != null) FocusManager.Ins.FocusDelayed(refused);
        refused = null;
    }

    /// <summary>Moves the game's name aside, so that the town stays in sight between it and the board, or back to the middle.</summary>
    private protected static void MoveTitle(bool aside, float delay = 0) => ((HomePage)UI.Load.GetBaseItem(Frame)!).MoveTitle(aside, delay);

    /// <summary>Begins an attempt to sign in, or says what is still missing.</summary>
    private protected bool Begin(string? mistake)
    {
        if (!togCheck.On)
        {
            mistake = "请先勾选同意隐私政策及用户协议";
            PointOutTick();
        }
        if (mistake is not null)
        {
            TextTip.Show(mistake);
            return false;
        }
        Client.Login.IsLogout = false;
        Client.Login.Info.IsAgreeAgreement = true;
        return true;
    }

    // The board stands aside, so half of it would look out from behind a window in the middle.
    protected override void OnLateFrame()
    {
        if (isCovered == (UI.Tip.HasWindow || Agreement.Node.IsActive)) return;
        isCovered = !isCovered;
        Entrance.Delay = 0;
        Entrance.Play(!isCovered);
        MoveTitle(aside: !isCovered);
    }

    // The message stands far from the small box that it is about, so the box's line swells for a moment.
    void PointOutTick()
    {
        var line = togCheck.Node.Parent!;
        line.Scale = new(1.18f);
        line.ScaleTo(1, 1).Ease(Easing.InOutSine);
        refused = FocusManager.Ins.CurrentFocusItem;
        FocusManager.Ins.FocusDelayed(togCheck.Get<FocusItem>());
    }
}
