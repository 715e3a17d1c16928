namespace GameUI;

/// <summary>Puts a scroll view back to a place whenever it appears.</summary>
public sealed class CommonEnableBarValue : Component
{
    public ScrollView? bar { get; set; }

    /// <summary>From 0, the beginning, to 1.</summary>
    public float value { get; set; }

    protected override void OnEnable()
    {
        if (bar != null) bar.Progress = new(value, value);
    }
}

/// <summary>Goes by itself some time after it has appeared.</summary>
public sealed class CommonDisableSelf : Component
{
    public float delyTime { get; set; } = 1;

    public void DisableSelf() => Node.Active = false;

    protected override void OnEnable() => After(delyTime, DisableSelf);

    // Also when something above it went, so that it doesn't come back with that.
    protected override void OnDisable() => Node.Active = false;
}

/// <summary>Clicks something after a while, unless it is clicked itself before.</summary>
public sealed class CommonTimeSendMsg : Component, IClickable
{
    DelayedCall? call;

    public float sendTime { get; set; } = 10;

    /// <summary>What is clicked.</summary>
    public Node? target { get; set; }

    /// <summary>Starts the waiting.</summary>
    public void LateSendMsg()
    {
        CancelSendMsg();
        call = After(sendTime, SendMsg);
    }

    public void CancelSendMsg() => call?.Cancel();
    public void SendMsg() { if (target != null) World.Get<UiSystem>().Click(target!); }
    public void OnClick(Pointer pointer) => CancelSendMsg();
}
