using System.Numerics;

namespace Engine.Tests.Scenes;

/// <summary>Goes to the nearest foe, strikes until one of them falls, and looks for the next.</summary>
[Needs(typeof(Agent))]
public sealed class Brawler : Component
{
    const float LookEvery = 0.25f;
    Agent agent = null!;
    Animator moves = null!;
    Brawler? foe;

    /// <summary>The node above those whom it fights.</summary>
    public Node? Foes;

    /// <summary>How many blows it can take.</summary>
    public int Health = 3;

    /// <summary>How near it goes to strike.</summary>
    public float Reach = 1.7f;

    public bool HasFallen => Health <= 0;

    protected override void OnStart()
    {
        (agent, moves) = (Get<Agent>()!, Get<Animator>()!);
        Every(LookEvery, Look, firstAfter: 0);
    }

    protected override void OnFrame()
    {
        if (HasFallen) return;
        if (moves.State == "attack0" && moves.NormalizedTime >= 1) moves.SetBool("attack", false);
        moves.SetBool("run", agent.Velocity.LengthSquared() > 0.1f);
    }

    void Look()
    {
        if (HasFallen || moves.State == "attack0") return;
        foe = Nearest();
        if (foe is null)
        {
            agent.ClearPath();
            return;
        }
        if (Distance(foe) > Reach)
        {
            agent.SetTarget(foe.Node.WorldPosition);
            return;
        }
        agent.ClearPath();
        Node.LookAt(foe.Node.WorldPosition);
        moves.SetBool("attack", true);
    }

    /// <summary>Called by the clip of the blow when it lands.</summary>
    public void OnAttack()
    {
        if (foe is { HasFallen: false } && Distance(foe) < Reach * 1.5f) foe.Suffer();
    }

    void Suffer()
    {
        Effect.Show("effects/HitSpark", Node.WorldPosition + new Vector3(0, 1.3f, 0));
        if (--Health > 0)
        {
            moves.CrossFade("hit", 0.05f);
            return;
        }
        agent.Enabled = false;
        moves.SetBool("death", true);
    }

    float Distance(Brawler other) => Vector3.Distance(Node.WorldPosition, other.Node.WorldPosition);

    Brawler? Nearest()
    {
        Brawler? nearest = null;
        foreach (var node in Foes!.Children)
            if (node.Get<Brawler>() is { HasFallen: false } other && (nearest is null || Distance(other) < Distance(nearest)))
                nearest = other;
        return nearest;
    }
}
