using Engine;

namespace OrvPlugin.Focus;

// Who has the focus when screens open and close.
public sealed partial class FocusManager
{
    /// <summary>The tag of a screen's main action.</summary>
    public const string MainAction = "main";

    /// <summary>The tag of what else there is to do, after the color of such buttons.</summary>
    public const string OtherAction = "lacquer";

    /// <summary>The tag of what costs something or can't be undone, after the color of such buttons: nobody starts there.</summary>
    public const string Costly = "cinnabar";

    const float Patience = 0.4f, Blink = 0.05f, SecondsToSettle = 0.15f, SecondsToComeUp = 2; // a switch has no picture for a moment
    const float SecondsBetweenLooks = 0.09f;
    const int FramesToSettle = 2;
    readonly List<FocusItem> items = [], reachable = [];
    readonly HashSet<string> rows = [];
    FocusMemory memory = new();
    FocusItem? lastFirst;
    Cause cause;
    float lostFor;
    double comesUpUntil, chosenAt, lookedAt;
    int lookAt = int.MaxValue;
    bool mayBeDone; // by the last press

    /// <summary>Why the focus is where it is: the screen begins there, the player was there before, or he has moved it.</summary>
    enum Cause { Start, Memory, Player }

    /// <summary>The controls between which the focus moves now.</summary>
    public IReadOnlyList<FocusItem> CurrentFocusItems
    {
        get
        {
            reachable.Clear();
            if (CurrentFocusItem is not { } focused) return reachable;
            int level = focused.Level;
            foreach (var item in items) if (item.Level == level) reachable.Add(item);
            return reachable;
        }
    }

    /// <summary>Whether the screen has just come up, maybe not all of it yet, and the player has done nothing there.</summary>
    bool IsUntouched => cause != Cause.Player && !IsUsed && Time.RealNow < chosenAt + SecondsToComeUp;

    /// <summary>Whether the player has moved the focus or confirmed anything since the screen came up.</summary>
    bool IsUsed { get; set; }

    /// <summary>
    /// Whether the focus is worth a look: nothing passes over the control that has it, and on a screen that comes up it has found its
    /// place.
    /// </summary>
    public bool IsSettled => lostFor <= Blink && (cause == Cause.Player || Time.RealNow - markedAt > SecondsToSettle);

    /// <summary>Lets a control take part; they do so by themselves while they are switched on.</summary>
    public void Register(FocusItem item)
    {
        if (!Enable || items.Contains(item)) return;
        items.Add(item);
        rows.Add(item.Row);
        UpdateList();
    }

    public void UnRegister(FocusItem item)
    {
        if (items.Remove(item)) UpdateList();
    }

    /// <summary>Has a look at who should have the focus, as soon as the screen is laid out.</summary>
    public void UpdateList()
    {
        lookAt = Math.Min(lookAt, Time.Frame + FramesToSettle);
        comesUpUntil = Time.RealNow + SecondsToComeUp;
    }

    /// <summary>
    /// Remembers a control, so that the player finds the focus there when he comes back to its screen; but not on what he left it for. From
    /// what stands aside, such as a purse, he comes back to where he was before.
    /// </summary>
    public void AddFirstFocus(FocusItem item)
    {
        if (!item.LeadsBack) memory.Add(item);
        else if (item.IsAside && Step?.Left.OrNull() is { } left) memory.Add(left);
    }

    /// <summary>What the last press has paid for is about to be shown: who comes back doesn't stand on what would pay again.</summary>
    public void EndPurchase()
    {
        if (confirmed.OrNull() is { IsWorking: true } paid) memory.Add(paid, isPaid: true);
    }

    /// <summary>
    /// What was free costs something from now on, such as the second draw of a day: whoever has just pressed it doesn't stand there any
    /// more.
    /// </summary>
    public void LeaveCostly(Node control)
    {
        if (control.Get<FocusItem>() is not { } item) return;
        memory.TurnPaid(item); // maybe under what its press has shown
        if (item == CurrentFocusItem && item.WayOutBeside(items) is { } way) FocusDelayed(way);
    }

    /// <summary>The screen that comes next begins as it did the first time, for whoever was led there.</summary>
    public void ForgetAll() => memory.Clear();

    /// <summary>After a logout all is new to the next player, also what had opened for the last one.</summary>
    public void ForgetPlayer() => memory = new();

    /// <summary>Lets the focus go on from a control instead of coming back to it.</summary>
    public void Forget(FocusItem item)
    {
        memory.Forget(item);
        if (item != CurrentFocusItem) return;
        cause = Cause.Start;
        UpdateList();
    }

    /// <summary>Has a screen begin as it did the first time, when it is opened again.</summary>
    public void ForgetScreen(Node top) => memory.ForgetBelow(top);

    /// <summary>The same for the next fight, whose rows may be others.</summary>
    public void ForgetFight(Node top)
    {
        ForgetScreen(top);
        rows.Clear();
    }

    /// <summary>Whether there are controls of this row now and then, such as enemies, though maybe none just now.</summary>
    internal bool KnowsRow(string row) => rows.Contains(row);

    protected override void OnLateFrame()
    {
        bool isLost = CurrentFocusItem is not { IsReachable: true };
        lostFor = isLost ? lostFor + Time.RealDelta : 0;
        bool comesUp = cause != Cause.Player && Time.RealNow < comesUpUntil; // what moves or fades in can't be reached at once
        bool isTime = Time.RealNow - lookedAt > SecondsBetweenLooks;
        if (Time.Frame >= lookAt || (lostFor > Blink || comesUp) && isTime) Choose();
        if (mayBeDone && CurrentFocusItem is { IsAction: true, IsGrey: true, IsReachable: true } now && now == confirmed) LeaveDone(now);
    }

    /// <summary>The press has turned its button grey, so that another one may wait by now.</summary>
    void LeaveDone(FocusItem pressed)
    {
        mayBeDone = false;
        FindReachable();
        if (memory.Recall(reachable) is not { } next || next == pressed) return;
        Focus(next);
        takenAt = Time.RealNow;
    }

    void Choose()
    {
        lookAt = int.MaxValue;
        lookedAt = Time.RealNow;
        FindReachable();
        var now = CurrentFocusItem;
        bool canStay = now is { IsReachable: true } && (reachable.Count == 0 || now.Level >= reachable[0].Level);
        bool isCovered = !canStay && now is { IsWorking: true };
        if (isCovered && cause != Cause.Start && !now!.LeadsBack) memory.Keep(now);

        var first = reachable.Find(static item => item.ForceFirstFocus);
        bool isNews = first != null && !ReferenceEquals(first, lastFirst);
        lastFirst = first;
        var known = first == null && (!canStay || IsUntouched) ? memory.Recall(reachable) : null;
        if (canStay && !isNews && known == null && !HasBetter(now!)) return;

        var target = first ?? known ?? FocusStart.Among(reachable);
        cause = known == null ? Cause.Start : Cause.Memory;
        lastStep = default;
        if (!canStay) BeginScreen();
        if (target == null && isCovered && lostFor < Patience) return; // something passes over it, such as a short wait
        target?.UseLerpEffect = false;
        bool isAnswer = Time.RealNow - pressedAt <= SecondsToSee; // to what the player has pressed
        if (target != now && !isAnswer) takenAt = Time.RealNow;
        Mark(target);
    }

    void BeginScreen()
    {
        IsUsed = false;
        chosenAt = Time.RealNow;
        comesUpUntil = Time.RealNow + SecondsToComeUp;
    }

    /// <summary>
    /// Whether something has come up that the focus should rather be on, unless the player has moved it: what a screen begins with may show
    /// last, and so does the way on from a result.
    /// </summary>
    bool HasBetter(FocusItem now)
    {
        if (cause != Cause.Start || now.ForceFirstFocus || FocusStart.Among(reachable) is not { } start) return false;
        return IsUntouched ? start != now : FocusStart.Merit(start) > FocusStart.Merit(now);
    }

    /// <summary>Notes what can take the focus; screens that keep it to themselves leave out all others.</summary>
    void FindReachable()
    {
        reachable.Clear();
        foreach (var item in items)
        {
            if (reachable.Count > 0 && item.Level < reachable[0].Level || !item.IsActive) continue;
            if (reachable.Count > 0 && item.Level > reachable[0].Level) reachable.Clear();
            reachable.Add(item);
        }
    }
}
