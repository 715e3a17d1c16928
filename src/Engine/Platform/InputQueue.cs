using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>A key that went down or up, with the text that it wrote. An input method also writes without one.</summary>
/// <param name="Field">The field that it was composed in, and is meant for: some write only when that has been left.</param>
/// <param name="Button">One of a game pad in place of the key.</param>
public readonly record struct Stroke(Key Key, bool IsDown, string Text = "", object? Field = null, PadButton Button = PadButton.None)
{
    /// <summary>Tells apart whatever goes down and up; 0 for what only writes.</summary>
    internal int Switch => Button == PadButton.None ? (int)Key : -(int)Button;
}

/// <summary>A place to which the pointer came, with the button that went down or up there, or the turn of the wheel.</summary>
public readonly record struct Touch(Vector2 Place, PointerButton? Button = null, bool IsDown = false, Vector2 Wheel = default);

/// <summary>
/// What the player did and no frame has heard of yet, in its order. A frame knows what was done in it but not in which order, and has one
/// place for the pointer. So it is given only as much as it can't misread, and the screens answer before the rest follows: after a click,
/// for instance, what was typed belongs to the field that has it by then.
/// </summary>
/// <param name="clock">Another than the computer's, for tests.</param>
public sealed class InputQueue(TimeProvider? clock = null)
{
    const float LeastSecondsToSee = 0.3f; // for what took a long frame to open

    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    readonly TimeProvider clock = clock ?? TimeProvider.System;

    readonly ConcurrentQueue<Deed> waiting = new();
    Deed? next;

    readonly HashSet<int> silent = []; // held keys that wrote nothing: they may do something when they are let go
    bool hasWritten, hasLetGo; // in this frame: a text, a modifier
    int acted; // the key that did something in this frame
    Touch? used; // what the pointer did last in this frame beside moving, at the place of the first
    Vector2? trembledTo; // where it has gone since

    Vector2 pressedAt;
    long pressed, pressedAnew; // when the last press came, and the last that wasn't the second of two
    long clicked, unseenUntil; // when the pointer did something last, and until when the player can't have seen what came of it
    long frameBegan;
    bool isAnswering;
    long sceneShown; // when the player first saw the newest scene

    int clicks; // how many the player has made
    int heardClicks; // of these a frame has heard
    int answeredClicks; // of these the screens have answered
    int settledClicks; // and of these the listeners know to which field they have led

    /// <summary>Takes what was done next, from any thread.</summary>
    public void Add(Stroke stroke) => Add(new Deed(stroke, null, clock.GetTimestamp()));
    public void Add(Touch touch) => Add(new Deed(default, touch, clock.GetTimestamp()));

    /// <summary>Whether the screens have answered all clicks, so that it is known which field the next letter is for.</summary>
    internal bool IsAnswered => Volatile.Read(ref settledClicks) == Volatile.Read(ref clicks);

    /// <summary>To be called once the listeners know the field that the answered clicks have led to.</summary>
    internal void TellAnswered() => Volatile.Write(ref settledClicks, answeredClicks);

    /// <summary>Hands over what belongs to this frame.</summary>
    public void Feed(Input input)
    {
        BeginFrame(input);
        while ((next ??= waiting.TryDequeue(out var deed) ? deed : null) is { } now && !MustWait(now))
        {
            next = null;
            if (now.IsClick) heardClicks++;
            if (now.IsDown && now.Time < sceneShown) continue;
            if (now.Touch is { } touch) Take(touch, now.Time, input);
            else Take(now.Stroke, input);
        }
    }

    void Add(in Deed deed)
    {
        if (deed.IsClick) Interlocked.Increment(ref clicks);
        waiting.Enqueue(deed);
    }

    void BeginFrame(Input input)
    {
        long now = clock.GetTimestamp();
        if (used is not null) clicked = now;
        isAnswering = clock.GetElapsedTime(clicked, now) < patience && input.IsAnswering();
        if (used is not null && !input.IsHasty || isAnswering) unseenUntil = Math.Max(unseenUntil, now);
        if (input.HasOpened) unseenUntil = Math.Max(frameBegan + Ticks(Pointer.DoubleClickSeconds), now + Ticks(LeastSecondsToSee));
        if (!isAnswering) answeredClicks = heardClicks;
        if (input.HasNewScene) sceneShown = now;
        input.HasNewScene = input.HasOpened = false;
        if (trembledTo is { } place) input.FeedPointer(place);
        used = null;
        trembledTo = null;
        hasWritten = hasLetGo = false;
        acted = 0;
        // The second press of two is neither held for long nor dragged.
        input.IsHasty &= IsTooSoon(now, since: pressed) && Pointer.IsOneSpot(pressedAt, input.PointerPosition);
        frameBegan = now;
    }

    /// <summary>Whether a press would still be the second of two, or the player can't have seen yet what lies there now.</summary>
    bool IsTooSoon(long time, long since) => time < Math.Max(unseenUntil, since + Ticks(Pointer.DoubleClickSeconds));

    long Ticks(float seconds) => (long)(seconds * clock.TimestampFrequency);

    bool MustWait(in Deed next)
    {
        if (next.IsDown && isAnswering) return true;
        return next.Touch is { } touch ? MustWait(touch) : MustWait(next.Stroke);
    }

    bool MustWait(Touch next)
    {
        bool isMove = next.Button is null && next.Wheel == default;
        if (used is not { } last) return !isMove && (hasWritten || acted != 0);
        if (!Pointer.IsOneSpot(last.Place, next.Place)) return true;
        bool isSameTurn = next.Button is null && last.Button is null;
        bool isEndOfPress = next.Button == last.Button && last.IsDown && !next.IsDown;
        return !isMove && !isSameTurn && !isEndOfPress;
    }

    void Take(Touch taken, long time, Input input)
    {
        if (used is { } last) (trembledTo, taken) = (taken.Place, taken with { Place = last.Place });
        input.FeedPointer(taken.Place);
        input.FeedWheel(taken.Wheel);
        if (taken.Button is not null || taken.Wheel != default) used = taken;
        if (taken.Button is not { } button) return;
        input.Feed(button, taken.IsDown);
        if (!taken.IsDown) return;
        input.IsHasty = Pointer.IsOneSpot(pressedAt, taken.Place) && IsTooSoon(time, since: pressedAnew);
        pressedAt = taken.Place;
        pressed = time;
        if (!input.IsHasty) pressedAnew = time; // of many quick ones, not all are the second of two
    }

    // In one frame, a modifier that was let go would still count for the next key, and Control for the letters before it.
    bool MustWait(Stroke next)
    {
        bool hasOtherActed = acted != 0 && (next.IsDown || acted != next.Switch);
        if (!next.IsDown && !IsModifier(next.Key)) return silent.Contains(next.Switch) && (hasOtherActed || used is not null);
        bool wouldBeModified = hasLetGo && next.IsDown, wouldModify = hasWritten && next.Key is Key.LeftControl or Key.RightControl;
        return used is not null || hasOtherActed || wouldBeModified || wouldModify;
    }

    void Take(Stroke taken, Input input)
    {
        if (taken.Field is not null && taken.Field != input.Writing?.Field) return;
        if (taken.Button != PadButton.None && taken.IsDown && !input.HasKeyboard) return; // all windows hear a pad
        hasWritten |= taken.Text != "";
        if (IsModifier(taken.Key)) hasLetGo |= !taken.IsDown;
        else if (taken.IsDown ? taken.Text == "" && silent.Add(taken.Switch) : silent.Remove(taken.Switch)) acted = taken.Switch;
        input.Feed(taken.Key, taken.IsDown);
        input.Feed(taken.Button, taken.IsDown);
        input.FeedText(taken.Text);
    }

    static bool IsModifier(Key key) => key is >= Key.LeftShift and <= Key.RightSuper;

    readonly record struct Deed(Stroke Stroke, Touch? Touch, long Time)
    {
        public bool IsDown => Touch?.IsDown ?? Stroke.IsDown;
        public bool IsClick => Touch?.Button is not null;
    }
}
