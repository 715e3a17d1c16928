using System.Numerics;

namespace Game;

/// <summary>Lets a figure stroll about: from point to point, or anywhere in a rectangle.</summary>
public sealed class MainMenuZhuangshiNPC : Component
{
    const int ShortestPause = 5, LongestPause = 11;

    Agent agent = null!;
    Animator animator = null!;
    bool runs;

    /// <summary>How often it runs instead of walking, from 0 to 1.</summary>
    public float RunRate;

    public float RunSpeed = 4.5f, WalkSpeed = 1.5f;

    /// <summary>From where to where it strolls, unless it has points.</summary>
    public Vector2 XRange, ZRange;

    public Node[] Points = [];

    protected override void OnStart()
    {
        animator = Node.GetBelow<Animator>()!;
        agent = Node.Add<Agent>(walker =>
        {
            walker.Radius = 0;
            walker.TurnSpeed = 300;
        });
        TownFigures.DrawCoarsely(Node);
        if (animator.Node != Node) TownFigures.RestOutOfSight(Node, animator.Node);
        Node.After(Random.Shared.Next(2), RandomMove);
    }

    protected override void OnFrame()
    {
        bool moves = agent.Path != PathState.None;
        animator.SetBool("run", moves && runs);
        animator.SetBool("walk", moves && !runs);
    }

    void RandomMove()
    {
        Node.After(Random.Shared.Next(ShortestPause, LongestPause + 1), RandomMove);
        if (agent.Path != PathState.None) return;
        runs = Random.Shared.NextSingle() < RunRate;
        agent.Speed = runs ? RunSpeed : WalkSpeed;
        agent.SetTarget(StandingRoom.Choose(DrawPlace));
    }

    Vector3 DrawPlace() => Points.Length > 0 ? Points[Random.Shared.Next(Points.Length)].WorldPosition
        : new(Within(XRange), Node.WorldPosition.Y, Within(ZRange));

    static float Within(Vector2 range) => float.Lerp(range.X, range.Y, Random.Shared.NextSingle());
}
