namespace GameUI;

/// <summary>
/// What a feature shows by itself wherever the player is: toasts at its events, something at a set time. One of each subclass is made
/// when the player enters the game, and all that it has begun ends with the logout.
/// </summary>
public abstract class UIListener
{
    static readonly Color NameColor = new(0, 1, 0);

    Action? end;

    /// <summary>Says with <see cref="On"/> and <see cref="At"/> what it waits for.</summary>
    public abstract void Register();

    public void UnRegister()
    {
        end?.Invoke();
        end = null;
    }

    protected void On(EventEnum happening, Action react) => Hear(happening, (_, _) => react());

    /// <summary>The same with what comes with the event: <c>On((ItemSold sold) => ...)</c></summary>
    protected void On<T>(Action<T> react) where T : Happening
    {
        foreach (var happening in Happening.Of(typeof(T))) Hear(happening, Happening.Listener(react));
    }

    /// <summary>Does something each time that the player is left with the bare main screen and no pop-up is due.</summary>
    protected void WhenQuiet(Action action)
    {
        UI.EventMgr.Quiet += action;
        end += () => UI.EventMgr.Quiet -= action;
    }

    /// <summary>Hears each menu and dialog that opens.</summary>
    protected void WhenShown(Action<UIStack> hear)
    {
        UI.Dialog.OnShow += Hear;
        end += () => UI.Dialog.OnShow -= Hear;

        void Hear(UIStack last, UIStack now) => hear(now);
    }

    /// <summary>Answers an event with a toast, or with none for null.</summary>
    protected void Toast<T>(Func<T, string?> text) where T : Happening => On((T happening) =>
    {
        if (text(happening) is { } toast) TextTip.Show(toast);
    });

    /// <summary>A player's name as toasts show it.</summary>
    protected static string Named(string name) => UIData.ColorText(Label.Escape(name), NameColor);

    /// <summary>Does something at a time of the server's clock; within a second if that has passed.</summary>
    protected void At(long time, Action action)
    {
        Client.Timer.AddTimer(time, action);
        end += () => Client.Timer.RemoveTimer(time, action);
    }

    void Hear(EventEnum happening, Action<EventEnum, object[]> listener)
    {
        Client.EventMgr.AddListener(happening, listener);
        end += () => Client.EventMgr.RemoveListener(happening, listener);
    }
}

/// <summary>Which pop-up goes before which.</summary>
public enum PopupTurn { Notice, FirstRecharge, SignIn, Activity, NightPackage }

/// <summary>
/// A dialog that greets the player on the main screen. One of each subclass is made when the player enters the game. Those that are due
/// follow one another, each once: the next opens when the player is back on the bare main screen.
/// </summary>
public abstract class MainPopup
{
    public abstract PopupTurn Turn { get; }

    /// <summary>What it opens. Whoever has opened that meanwhile needs no greeting with it.</summary>
    public abstract UIType Dialog { get; }

    /// <summary>Whether the server has said enough to know if it is due; nobody behind it greets before that.</summary>
    public virtual bool IsKnown => true;

    /// <summary>Whether it has something to show. While it hasn't, others may greet.</summary>
    public virtual bool IsDue => true;

    /// <summary>Whether it greets at each login, as something is still to be done there. All others do so once a day.</summary>
    public virtual bool IsUrgent => false;

    /// <summary>Whether it also greets those who were still without a team when they came in.</summary>
    public virtual bool GreetsNewcomers => false;

    /// <summary>Opens its dialog; if none opens, the next pop-up follows at once.</summary>
    public abstract void Show();

    public bool MayGreet => IsDue && (IsUrgent || Client.Setting.GetString(GetType().Name, "") != Today);

    /// <summary>Remembers on this device that the player has seen its dialog today.</summary>
    public void NoteSeen() => Client.Setting.SetString(GetType().Name, Today);

    static string Today => $"{Client.System.GameDay:yyyy-MM-dd}";
}
