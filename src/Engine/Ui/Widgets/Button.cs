namespace Engine;

/// <summary>Something to click, and if wanted to hold down.</summary>
public class Button : Widget, IClickable
{
    const float SpeedingUp = 2; // seconds

    DelayedCall? holding;
    bool held;
    float repeatedFor;

    /// <summary>The sound of a click.</summary>
    public Sound? Sound { get; set; }

    /// <summary>How many seconds it has to be pressed to count as held.</summary>
    public float HoldTime { get; set; } = 0.5f;

    /// <summary>How many clicks a second follow while it is held; 0 for none.</summary>
    public float Repeat { get; set; }

    /// <summary>How many clicks a second it speeds up to while it is held; 0 keeps the pace.</summary>
    public float FastestRepeat { get; set; }

    /// <summary>Sent when it was pressed and released, and again and again while it is held if <see cref="Repeat"/> says so.</summary>
    public Signal Clicked { get; } = new();

    /// <summary>Sent when it is pressed.</summary>
    public Signal Pressed { get; } = new();

    /// <summary>Sent when a press ends, before the click.</summary>
    public Signal Released { get; } = new();

    /// <summary>Sent once when it has been pressed for a while; if anything listens, no click follows.</summary>
    public Signal Held { get; } = new();

    /// <summary>Clicks it by code.</summary>
    public void Click()
    {
        if (!Usable) return;
        World.Get<Audio>().Play(Sound);
        OnClicked();
        Clicked.Send();
    }

    /// <summary>Lets no more clicks follow until it is pressed again, as when there is nothing left to add.</summary>
    public void StopRepeating()
    {
        holding?.Cancel();
        holding = null;
    }

    public override void OnPress(Pointer pointer)
    {
        if (!Usable) return;
        base.OnPress(pointer);
        held = false;
        repeatedFor = 0;
        if (Repeat > 0 || Held.IsHeard) holding = AfterReal(HoldTime, Hold);
        Pressed.Send();
    }

    public override void OnRelease(Pointer pointer)
    {
        if (!IsPressed) return;
        base.OnRelease(pointer);
        holding?.Cancel();
        Released.Send();
    }

    public void OnClick(Pointer pointer)
    {
        if (!held) Click();
        held = false;
    }

    /// <summary>Runs before listeners hear of a click.</summary>
    private protected virtual void OnClicked() { }

    protected internal override void OnDisable()
    {
        holding?.Cancel();
        held = false;
        base.OnDisable();
    }

    void Hold()
    {
        if (!IsPressed || !Usable) return;
        if (!held && Held.IsHeard) Held.Send();
        held = true;
        if (Repeat <= 0 || !IsPressed) return;
        float pause = 1 / float.Lerp(Repeat, MathF.Max(Repeat, FastestRepeat), MathF.Min(repeatedFor / SpeedingUp, 1));
        repeatedFor += pause;
        holding = AfterReal(pause, Hold); // before the click, which may stop it
        Click();
    }
}
