using Engine;

namespace OrvPlugin.Focus;

// Who goes along with a guide's finger. Else the focus moves only by the player's keys, and when a screen opens.
public sealed partial class FocusManager
{
    bool isFollowing = true;

    /// <summary>
    /// What a guide would have the player press next, or null. Whoever presses it follows the guide, until an arrow leads them elsewhere.
    /// </summary>
    [NotASetting] public FocusItem? NextOfGuide { private get; set; }

    /// <summary>Takes the focus to what the guide shows, unless the player is busy with something else.</summary>
    /// <param name="isLit">
    /// Whether the rest of the screen darkens. Then it also goes along where nothing has been pressed yet, as after the way back to a
    /// screen.
    /// </param>
    public void GoAlong(bool isLit = false)
    {
        bool goes = isFollowing || isLit && !IsUsed;
        if (!Enable || !goes || NextOfGuide.OrNull() is not { IsActive: true } next || next == CurrentFocusItem) return;
        Focus(next);
        takenAt = Time.RealNow;
    }
}
