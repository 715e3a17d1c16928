namespace GameUI;

/// <summary>What a feature's screen does before it opens.</summary>
public static class FeatureDoor
{
    /// <summary>False while the feature is locked, after saying when it opens.</summary>
    /// <param name="isAudio">Whether to click, for callers that have no button of their own.</param>
    public static bool IsOpen(SystemFunc? feature, bool isAudio = false)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        if (feature?.WhyLocked is not { } why)
        {
            Enter(feature);
            return true;
        }
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Lock_Tip);
        TextTip.Show(why);
        return false;
    }

    /// <summary>Tells whoever listens that the player goes into a feature.</summary>
    public static void Enter(SystemFunc? feature)
    {
        if (feature is not null) Client.EventMgr.Send(new FeatureEntered(feature.FuncName));
    }
}

/// <summary>Keeps the way to a feature grey while that is locked.</summary>
public sealed class GreyWhileLocked : Component
{
    /// <summary>Its name in the table "SystemFunc".</summary>
    public string feature = "";

    /// <summary>A padlock on it, if there is one.</summary>
    public Node? lockMark;

    protected override void OnEnable()
    {
        Client.FuncMgr.OnFuncOpened += ShowState;
        ShowState();
    }

    protected override void OnDisable() => Client.FuncMgr.OnFuncOpened -= ShowState;

    void ShowState() => this.SetLocked(Client.FuncMgr.GetFunc(feature) is { Unlocked: false }, lockMark);
}
