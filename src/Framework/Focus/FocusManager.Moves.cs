using Engine;

namespace OrvPlugin.Focus;

// Where the focus goes, and why. Whatever moves it gives one of these reasons to MoveTo, which also logs it. A pointer doesn't move it.
public sealed partial class FocusManager
{
    enum Reason
    {
        // The screen has chosen, and may go on to what comes up later: see Look.
        Start, // it begins there (FocusStart), or the control insists on it
        Memory, // the player was there before (FocusMemory)

        // From here on it stays until the player moves it, or the screen goes.
        Arrow, // it leads there (FocusStep)
        Sent, // by the screen, for what the player does there
        SentLater, // the same, a few frames after the press
        Done, // the last press has turned its button grey, and another one waits (FocusMemory)
        Guide, // the guide's finger points there
    }

    const float SecondsToSee = 0.35f, SecondsToSettle = 0.15f, SecondsToComeUp = 2, SecondsBetweenLooks = 0.09f;
    const float Blink = 0.05f, Patience = 0.4f; // a switch has no picture for a moment, and a short wait passes over a whole screen
    const int FramesToLayOut = 2;

    Focused focused;
    Stay stay = new(0);
    FocusItem? confirmed; // by the last press
    bool mayBeDone; // by that press, maybe only after a dialog that came between
    bool isFollowing = true; // the guide
    double pressedAt = double.MinValue, confirmedAt = double.MinValue, lookedAt;
    double lostArrowAt = double.MinValue; // it came too soon to move the focus
    int lookAt = int.MaxValue; // a frame
    float lostFor;

    /// <summary>The control that has the focus, or null.</summary>
    public FocusItem? CurrentFocusItem => focused.Step?.At.OrNull();

    /// <summary>How the player got to it, which says where the arrow back leads; null without a focus.</summary>
    public FocusStep? Step => CurrentFocusItem == null ? null : focused.Step;

    /// <summary>The controls between which the focus moves now.</summary>
    public IReadOnlyList<FocusItem> CurrentFocusItems =>
        CurrentFocusItem is { Level: var level } ? items.FindAll(item => item.Level == level) : [];

    /// <summary>
    /// Whether the focus is worth a look: nothing passes over the control that has it, and on a screen that comes up it has found its
    /// place.
    /// </summary>
    public bool IsSettled => lostFor <= Blink && (focused.IsKept || Time.RealNow - focused.Since > SecondsToSettle);

    /// <summary>
    /// What a guide would have the player press next, or null. Whoever presses it follows the guide, until an arrow leads them elsewhere.
    /// </summary>
    [NotASetting] public FocusItem? NextOfGuide { private get; set; }

    /// <summary>Whether the screen has just come up, maybe not all of it yet, and the player has done nothing there.</summary>
    bool IsUntouched => !focused.IsKept && !stay.IsUsed && Time.RealNow < stay.Began + SecondsToComeUp;

    /// <summary>Gives the focus to a control, where it stays as if the player had moved it there, or takes it from all.</summary>
    public void Focus(FocusItem? item) => Put(item, Reason.Sent);

    /// <summary>
    /// The same a few frames later, unless it can't be reached by then. A press that was on its way to where the focus was doesn't count.
    /// </summary>
    public void FocusDelayed(FocusItem? item)
    {
        if (Enable) Run(FocusLater(item));
    }

    /// <summary>
    /// After a press that has chosen a thing, the focus goes on to what one does with it, unless that can't be done now or costs something:
    /// then one press too many would pay.
    /// </summary>
    public void GoOnTo(Node action)
    {
        if (!Enable || !action.IsActive || action.Tag == Costly) return;
        var item = action.GetOrAdd<FocusItem>(); // it may have come up with this press
        if (!item.IsGrey) Focus(item);
    }

    /// <summary>Takes the focus to what the guide shows, unless the player is busy with something else.</summary>
    /// <param name="isLit">
    /// Whether the rest of the screen darkens. Then it also goes along where nothing has been pressed yet, as after the way back to a
    /// screen.
    /// </param>
    public void GoAlong(bool isLit = false)
    {
        bool goes = isFollowing || isLit && !stay.IsUsed;
        if (Enable && goes && NextOfGuide.OrNull() is { IsActive: true } next && next != CurrentFocusItem) Put(next, Reason.Guide);
    }

    /// <summary>
    /// Has the focus choose as on another screen. For controls that mean something else from now on, such as the answers to the next of
    /// several questions.
    /// </summary>
    public void BeginAnew()
    {
        Put(null, Reason.Start);
        UpdateList();
    }

    /// <summary>Has a look at who should have the focus, as soon as the screen is laid out.</summary>
    public void UpdateList()
    {
        lookAt = Math.Min(lookAt, Time.Frame + FramesToLayOut);
        stay.Changed = Time.RealNow;
    }

    protected override void OnLateFrame()
    {
        lostFor = CurrentFocusItem is { IsReachable: true } ? 0 : lostFor + Time.RealDelta;
        bool comesUp = !focused.IsKept && Time.RealNow < stay.Changed + SecondsToComeUp; // what moves or fades in can't be reached at once
        bool isTime = Time.RealNow - lookedAt > SecondsBetweenLooks;
        if (Time.Frame >= lookAt || (lostFor > Blink || comesUp) && isTime) Look();
        if (mayBeDone && CurrentFocusItem is { IsAction: true, IsGrey: true, IsReachable: true } now && now == confirmed) LeaveDone(now);
    }

    /// <summary>An arrow was pressed.</summary>
    void Move(FocusDirType way)
    {
        pressedAt = Time.RealNow;
        if (Time.RealNow < focused.CountsFrom)
        {
            lostArrowAt = Time.RealNow;
            return;
        }
        focused = focused with { Why = Reason.Arrow }; // also where it leads nowhere
        stay.IsUsed = true;
        memory.Settle();
        if (Step is not { At: var from } step)
        {
            Look();
            if (CurrentFocusItem != null || way is FocusDirType.Left or FocusDirType.Right) return; // which go on to the next skill
            Put(FindReachable().FirstOrDefault(), Reason.Start); // only what stands aside, until what the screen is for comes up
        }
        else if (from.IsScrolledOut) from.ScrollToIt(); // its neighbors in a long list may not be there yet
        else
        {
            var next = step.Go(way, CurrentFocusItems);
            if ((next.At == from || next.At.View != from.View) && from.ShowsRest(way)) return;
            bool isFight = CurrentFocusItems.Any(static item => item.Row != "" && item.IsActive); // there everybody uses the arrows
            if (next.At != from && !isFight) isFollowing = false;
            MoveTo(next, Reason.Arrow);
        }
    }

    /// <summary>
    /// Enter was pressed. Who presses again to read on doesn't mean what has come up under the mark in the meantime, and nobody means what
    /// they can't have seen yet, nor what would undo the first press of two.
    /// </summary>
    void Confirm()
    {
        bool isForgotten = Time.RealNow - World.Get<UiSystem>().PressForgottenAt <= Pointer.DoubleClickSeconds;
        bool hasMoved = focused.Why == Reason.Arrow;
        bool isAgain = Time.RealNow - confirmedAt <= SecondsToSee || isForgotten && !hasMoved;
        bool hasGoneOn = hasMoved && stay.IsConfirmed; // as to the next skill
        bool isElsewhere = Time.RealNow - lostArrowAt <= SecondsToSee; // they mean where that arrow would have led
        bool isMeant = CurrentFocusItem == confirmed ? !isForgotten : (!isAgain || hasGoneOn) && Time.RealNow >= focused.CountsFrom;
        pressedAt = Time.RealNow;
        confirmedAt = Time.RealNow;
        confirmed = CurrentFocusItem;
        if (!isMeant || isElsewhere) return;
        stay.IsUsed = stay.IsConfirmed = true;
        mayBeDone = true;
        isFollowing |= CurrentFocusItem is { LeadsBack: false } pressed && pressed == NextOfGuide; // everybody closes what they have read
        CurrentFocusItem?.OnPointerDown(); // and the memory has it
    }

    /// <summary>The press has turned its button grey, so that another one may wait by now.</summary>
    void LeaveDone(FocusItem pressed)
    {
        mayBeDone = false;
        if (memory.Recall(FindReachable()) is { } next && next != pressed) Put(next, Reason.Done);
    }

    /// <summary>
    /// The focus stays where it can. On a screen that has come up or come back it goes to what insists on it, else to where the player was
    /// before, else to what the screen is for.
    /// </summary>
    void Look()
    {
        lookAt = int.MaxValue;
        lookedAt = Time.RealNow;
        var reachable = FindReachable();
        var now = CurrentFocusItem;
        bool canStay = now is { IsReachable: true } && (reachable.Count == 0 || now.Level >= reachable[0].Level);
        if (!canStay) BeginScreen();

        var insisting = reachable.Find(static item => item.ForceFirstFocus);
        bool isNews = insisting != null && insisting != stay.Insisting;
        stay.Insisting = insisting;
        var known = insisting == null && IsUntouched ? memory.Recall(reachable) : null;
        var start = FocusStart.Among(reachable);
        if (canStay && !isNews && known == null && !HasBetter(now!, start)) return;

        var next = insisting ?? known ?? start;
        if (next == null && now is { IsWorking: true } && lostFor < Patience) return; // something passes over it, such as a short wait
        next?.UseLerpEffect = false;
        MoveTo(next == null ? null : new(next), known == null ? Reason.Start : Reason.Memory);
    }

    /// <summary>
    /// Something else is on the screen. What was pressed is remembered already; now also what the player had only moved to, if it is still
    /// there, as under a dialog.
    /// </summary>
    void BeginScreen()
    {
        var left = CurrentFocusItem;
        if (left is { IsWorking: true, LeadsBack: false } && focused.Why != Reason.Start) memory.Keep(left);
        focused = focused with { Why = Reason.Start };
        stay = new(Time.RealNow);
    }

    /// <summary>
    /// Whether something has come up that the focus should rather be on, unless the player has moved it: what a screen begins with may show
    /// last, and so does the way on from a result.
    /// </summary>
    bool HasBetter(FocusItem now, FocusItem? start)
    {
        if (focused.Why != Reason.Start || now.ForceFirstFocus || start == null) return false;
        return IsUntouched ? start != now : FocusStart.Merit(start) > FocusStart.Merit(now);
    }

    /// <summary>What can take the focus; screens that keep it to themselves leave out all others.</summary>
    List<FocusItem> FindReachable()
    {
        var levels = items.GroupBy(static item => item.Level).OrderByDescending(static level => level.Key);
        var reachable = levels.Select(static level => level.Where(static item => item.IsActive).ToList());
        return reachable.FirstOrDefault(static all => all.Count > 0) ?? [];
    }

    IEnumerator<Wait> FocusLater(FocusItem? item)
    {
        yield return Wait.Frames(4);
        if (item is { IsActive: true } && item != CurrentFocusItem) Put(item, Reason.SentLater);
    }

    void Put(FocusItem? item, Reason why) => MoveTo(item == null ? null : new(item, CurrentFocusItem), why);

    /// <summary>Moves the focus; nothing else does.</summary>
    void MoveTo(FocusStep? step, Reason why)
    {
        var last = CurrentFocusItem;
        var next = step?.At;
        bool isAnswer = Time.RealNow - pressedAt <= SecondsToSee; // to what the player has pressed
        double countsFrom = why switch
        {
            Reason.Arrow or Reason.Sent => 0,
            Reason.Start or Reason.Memory when isAnswer || next == last => focused.CountsFrom,
            _ => Time.RealNow + SecondsToSee,
        };
        bool moves = !ReferenceEquals(next, focused.Step?.At);
        focused = new(step, why, moves ? Time.RealNow : focused.Since, countsFrom);
        if (!moves) return;
        if (Log.InfoEnabled) Log.Info($"[Focus] {why}: {next?.ToString() ?? "none"}");
        last?.OnLostFocuse();
        next?.OnFocused();
        if (next == null) OnLoseFocus?.Invoke();
        else OnGetFocus?.Invoke(next);
    }

    /// <summary>Where the focus is, why, and since when.</summary>
    /// <param name="CountsFrom">A press before this moment was on its way to where the focus was before.</param>
    readonly record struct Focused(FocusStep? Step, Reason Why, double Since, double CountsFrom)
    {
        /// <summary>Whether it stays there until the player moves it, or its screen goes.</summary>
        public bool IsKept => Why >= Reason.Arrow;
    }

    /// <summary>What belongs to one stay on a screen.</summary>
    sealed record Stay(double Began)
    {
        public double Changed { get; set; } = Began; // when a control came or went last
        public bool IsUsed { get; set; } // the player has moved the focus or confirmed anything
        public bool IsConfirmed { get; set; } // only the latter
        public FocusItem? Insisting { get; set; } // has the focus wherever the player was before
    }
}
