using Engine;

namespace OrvPlugin.UI;

/// <summary>Says beside a model how its portrait is filmed, where its stance hides the face.</summary>
public sealed class PortraitPose : Component
{
    /// <summary>The move, and how many seconds after its beginning.</summary>
    public string move = "stand";
    public float moment = 0.5f;

    /// <summary>How far the figure is turned to its left, in degrees.</summary>
    public float facing;

    /// <summary>Whether all of it is its face, as a fish's is.</summary>
    public bool whole;

    /// <summary>Brings the figure into the pose.</summary>
    public void Take()
    {
        Node.Angles = Node.Angles with { Y = -facing };
        if (Get<Animator>() is not { } animator) return;
        animator.SetBool(move, true);
        animator.Play(move);
        animator.Step(moment);
    }
}
