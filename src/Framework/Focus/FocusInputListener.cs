using System.Numerics;
using Engine;
using OrvPlugin.Common;

namespace OrvPlugin.Focus;

/// <summary>
/// Turns the keys of a remote control, a keyboard or a game pad into moves of the focus. Arrows count when they are let go.
/// </summary>
public sealed class FocusInputListener : Singleton<FocusInputListener>
{
    /// <summary>The seconds after the confirming key was let go in which its next release comes too soon to count.</summary>
    public const float PointerDownDelay = 0.3f;

    const float StickOn = 0.6f, StickOff = 0.3f, SecondsToSteer = 0.25f;
    bool isMuted, isStickOut, steers;
    double? heldSince;
    float delayTime = PointerDownDelay;

    [NotASetting] public Action? OnLeft, OnRight, OnUp, OnDown, OnPointerDown, OnPointerUp, OnPointerUpTooSoon, OnBackUp, OnHome, OnMenu;

    /// <summary>Another window has come forward, and all keys count as let go.</summary>
    [NotASetting] public Action? OnKeysLost { get; set; }

    /// <summary>
    /// Takes the way in which the arrows are held, or the stick is; false when there is nobody to steer. Only short presses move the focus
    /// then.
    /// </summary>
    [NotASetting] public Func<Vector2, bool>? Steer { get; set; }

    /// <summary>Whether the pad's stick is pushed as far as it takes to steer.</summary>
    public static bool IsStickPushed(Input input) => input.LeftStick.Length() > StickOn;

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        delayTime += Time.RealDelta;
        if (IsWriting(input)) return;
        bool hasSteered = steers;
        steers = IsSteering(input);
        if (input.HasLostKeyboard)
        {
            OnKeysLost?.Invoke();
            return; // whoever leaves the window by Alt+Escape doesn't want to go back in the game
        }
        if (!hasSteered && !steers) MoveFocus(input);
        if (RemoteKey.Confirm.WasPressed(input)) OnPointerDown?.Invoke();
        if (RemoteKey.Confirm.WasReleased(input)) TellRelease();
        if (RemoteKey.Back.WasReleased(input)) OnBackUp?.Invoke();
        if (RemoteKey.Home.WasReleased(input)) OnHome?.Invoke();
        if (RemoteKey.Menu.WasReleased(input)) OnMenu?.Invoke();
    }

    void MoveFocus(Input input)
    {
        if (RemoteKey.Right.WasReleased(input)) OnRight?.Invoke();
        if (RemoteKey.Up.WasReleased(input)) OnUp?.Invoke();
        if (RemoteKey.Left.WasReleased(input)) OnLeft?.Invoke();
        if (RemoteKey.Down.WasReleased(input)) OnDown?.Invoke();
        FollowStick(input.LeftStick);
    }

    bool IsSteering(Input input)
    {
        if (IsStickPushed(input)) return Steer?.Invoke(input.LeftStick) == true;
        var way = new Vector2(Held(RemoteKey.Right) - Held(RemoteKey.Left), Held(RemoteKey.Up) - Held(RemoteKey.Down));
        if (way == default) heldSince = null;
        else heldSince ??= Time.RealNow; // the frame in which a tap is seen may be longer than the tap
        return Time.RealNow - heldSince > SecondsToSteer && Steer?.Invoke(way) == true;

        int Held(RemoteKey key) => key.IsDown(input) ? 1 : 0;
    }

    void TellRelease()
    {
        if (delayTime < PointerDownDelay) OnPointerUpTooSoon?.Invoke();
        else
        {
            delayTime = 0;
            OnPointerUp?.Invoke();
        }
    }

    /// <summary>While a text is written the keys belong to it, and so does the one that ends the writing until it is let go.</summary>
    bool IsWriting(Input input)
    {
        var ui = World.Get<UiSystem>();
        if (ui.Editing is { OnlyText: false } field)
        {
            bool leaves = !field.ManyLines && (RemoteKey.Up.WasPressed(input) || RemoteKey.Down.WasPressed(input)); // its release moves on
            isMuted = !leaves;
            if (leaves || input.WasPressed(PadButton.FaceDown) || input.WasPressed(PadButton.FaceRight)) ui.Editing = null;
            return true;
        }
        if (!isMuted) return false;
        isMuted = RemoteKey.IsAnyDown(input);
        return true;
    }

    void FollowStick(Vector2 stick)
    {
        var far = Vector2.Abs(stick);
        float most = MathF.Max(far.X, far.Y);
        if (most < StickOff) isStickOut = false;
        if (isStickOut || most < StickOn) return;
        isStickOut = true;
        if (far.X > far.Y) (stick.X > 0 ? OnRight : OnLeft)?.Invoke();
        else (stick.Y > 0 ? OnUp : OnDown)?.Invoke();
    }
}
