using System.Numerics;

namespace GameUI;

/// <summary>One step of a talk or a guide. What follows it is up to whoever made it.</summary>
public sealed class HelpParams
{
    /// <summary>Who speaks: a hero's number; either lead's stands for the player's own. More in <see cref="BaseStoryContent"/>.</summary>
    public int HeroID;

    public string Content = "";

    /// <summary>The voice that goes with the line, if any.</summary>
    public string? AudioName;

    /// <summary>Called when the player taps on.</summary>
    public Action? Next;

    /// <summary>What the pointer does on the target in the opening battle.</summary>
    public Action? Press, Release, Enter, Exit;

    /// <summary>Called by the skip button, which only a step with it has.</summary>
    public Action? SkipDialog;

    public bool isLeft, isNPC;

    /// <summary>Nobody speaks; nothing is pointed at.</summary>
    public bool OnlyFinger, HideFinger;

    /// <summary>Which way the hand comes: from the left instead of the right, from above instead of below.</summary>
    public bool IsReverseFinger, IsFingerFromAbove;

    /// <summary>Where the speaker stands: a point of the screen from 0,0 to 1,1, and how far from it.</summary>
    public Vector2 ShowAnchor;
    public Vector3 ShowPosition;

    /// <summary>Whether the finger follows <see cref="traTarget"/>; else it stands at <see cref="ClickPosition"/>.</summary>
    public bool isAutoLocation;

    public Vector2 ClickAnchor;
    public Vector3 ClickPosition;

    public Node? traTarget;
    public Vector3 vecTargetPlus;
    public float FingerSize, radius;
    public bool hideFingerEffect;

    /// <summary>The step only shows the way: every press reaches what lies below, and <see cref="Next"/> isn't called.</summary>
    public bool PassesThrough;
}
