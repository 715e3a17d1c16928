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
    public void GoAlong()
    {
        if (!Enable || !isFollowing || NextOfGuide.OrNull() is not { IsActive: true } next || next == CurrentFocusItem) return;
        Focus(next);
        takenAt = Time.RealNow;
    }
}
