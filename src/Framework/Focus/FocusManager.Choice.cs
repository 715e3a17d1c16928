using Engine;

namespace OrvPlugin.Focus;

// Who has the focus when screens open and close.
public sealed partial class FocusManager
{
    /// <summary>The tag of a screen's main action.</summary>
    public const string MainAction = "main";

    const float Patience = 0.4f, Blink = 0.05f, SecondsToComeUp = 2; // a switch has no picture for a moment
    const int FramesToSettle = 2, FramesBetweenLooks = 6, LongestMemory = 100, Main = 6;
    readonly List<FocusItem> items = [], reachable = [];
    readonly List<string> remembered = [];
    FocusItem? lastFirst;
    bool isPlayersChoice, isRemembered, isUsed;
    float lostFor;
    double comesUpUntil, chosenAt;
    int lookAt = int.MaxValue;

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

    /// <summary>Lets a control take part; they do so by themselves while they are switched on.</summary>
    public void Register(FocusItem item)
    {
        if (!Enable || items.Contains(item)) return;
        items.Add(item);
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
    /// Remembers a control, so that the player finds the focus there when he comes back to its screen; but not on what he left it for.
    /// </summary>
    public void AddFirstFocus(FocusItem item)
    {
        if (item.LeadsBack) return;
        string code = item.EncodeString;
        remembered.Remove(code);
        remembered.Add(code);
        if (remembered.Count > LongestMemory) remembered.RemoveAt(0);
    }

    /// <summary>Lets the focus go on from a control instead of coming back to it.</summary>
    public void Forget(FocusItem item)
    {
        remembered.Remove(item.EncodeString);
        if (item != CurrentFocusItem) return;
        (isPlayersChoice, isRemembered) = (false, false);
        UpdateList();
    }

    protected override void OnLateFrame()
    {
        bool isLost = CurrentFocusItem is not { IsReachable: true };
        lostFor = isLost ? lostFor + Time.RealDelta : 0;
        bool comesUp = !isPlayersChoice && Time.RealNow < comesUpUntil; // what moves or fades in can't be reached at once
        if (Time.Frame >= lookAt || (lostFor > Blink || comesUp) && Time.Frame % FramesBetweenLooks == 0) Choose();
    }

    void Choose()
    {
        lookAt = int.MaxValue;
        FindReachable();
        var now = CurrentFocusItem;
        bool canStay = now is { IsReachable: true } && (reachable.Count == 0 || now.Level >= reachable[0].Level);
        var first = reachable.Find(static item => item.ForceFirstFocus);
        bool isNews = !ReferenceEquals(first, lastFirst);
        lastFirst = first;
        // Covered; where a screen was closed only what was used counts.
        if (now is { IsWorking: true } && !canStay && (isPlayersChoice || isRemembered)) AddFirstFocus(now);
        var known = first == null && (!canStay || IsUntouched) ? Remembered() : null;
        bool givesWay = canStay && known == null && HasBetter(now!);
        if (canStay && known == null && !givesWay && (first == null || !isNews)) return;

        var target = first ?? known ?? Beginning();
        (isPlayersChoice, isRemembered) = (false, known != null);
        origin = null;
        if (!canStay)
        {
            isUsed = false;
            chosenAt = Time.RealNow;
            comesUpUntil = Time.RealNow + SecondsToComeUp;
        }
        if (target == null && now is { IsWorking: true } && lostFor < Patience) return; // something passes over it, such as a short wait
        if (target != null) target.UseLerpEffect = false;
        Mark(target);
    }

    /// <summary>Whether the screen has just come up, maybe not all of it yet, and the player has done nothing there.</summary>
    bool IsUntouched => !isPlayersChoice && !isRemembered && !isUsed && Time.RealNow < chosenAt + SecondsToComeUp;

    /// <summary>
    /// Whether something has come up that the focus should rather be on, unless the player has moved it: what a screen begins with may show
    /// last, and so does the way on from a result.
    /// </summary>
    bool HasBetter(FocusItem now)
    {
        if (isPlayersChoice || isRemembered || now.ForceFirstFocus || Beginning() is not { } beginning) return false;
        return IsUntouched ? beginning != now : Merit(beginning) > Merit(now);
    }

    /// <summary>Where the focus starts on a screen: on what it is for, unless something has to be filled in before.</summary>
    FocusItem? Beginning()
    {
        var best = reachable.MaxBy(Merit); // the first of several
        if (best is null or { IsAside: true }) return null;
        bool isForm = Merit(best) <= Main && reachable.Exists(static item => item.Node.Tag == MainAction);
        return isForm ? reachable.Find(static item => item.Get<TextField>() is { Text: "" }) ?? best : best;
    }

    /// <summary>
    /// How good a start a control is. The best is the one that the screen names, then come its main action, an entry of its list, a main
    /// action that is grey and would only say why, anything else, what leads back, and the ground that all lies on.
    /// </summary>
    static int Merit(FocusItem item) =>
        item.IsAside ? 0
        : item.FirstFocus ? Main + 1
        : item.Node.Tag == MainAction ? item.Get<Fade>() is { Grey: true } ? 4 : Main
        : item.IsGround ? 1
        : item.Get<FocusCancelItem>() != null ? 2
        : item.View == null ? 3 : 5;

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

    /// <summary>The control that the player used last of those that can be reached; what he used after it is forgotten.</summary>
    FocusItem? Remembered()
    {
        if (remembered.Count == 0) return null;
        FocusItem? found = null;
        int latest = -1;
        foreach (var item in reachable)
        {
            int place = remembered.IndexOf(item.EncodeString);
            if (place > latest) (found, latest) = (item, place);
        }
        if (found != null) remembered.RemoveRange(latest, remembered.Count - latest);
        return found;
    }
}
