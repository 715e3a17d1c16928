using Engine;

namespace Bench;

/// <summary>Sixty figures of fifteen parts who walk to and fro between walls, run into each other and swing their swords.</summary>
sealed class Figures
{
    public const int Count = 60, Parts = 15;
    readonly List<Agent> agents = [];
    readonly World world;
    int frame;

    public Figures(World world)
    {
        this.world = world;
        Resources.AddFolder(Path.Combine(Engine.Tests.DrawnFrames.RepositoryRoot(), "tests/Bench/content"));
        var eye = new Node("Camera") { Position = new(0, 16, -22) };
        eye.LookAt(default);
        eye.Add<Camera>();
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        new Node("Ground").Add<WalkArea>(a => a.Size = new(24, 18));
        for (int i = 0; i < 3; i++) new Node("Wall") { Position = new(i * 6 - 6, 0, 0) }.Add<WalkObstacle>(o => o.Size = new(3, 1));
        for (int i = 0; i < Count; i++)
        {
            var figure = Template.Build("parts/Walker")!;
            figure.Position = new(i % 10 * 2 - 9, 0, i / 10 < 3 ? i / 10 * 2 - 8 : i / 10 * 2 - 2);
            figure.GetAllBelow(Drawers);
            agents.Add(figure.Get<Agent>()!);
        }
        Step(); // they look for ground
        foreach (var agent in agents) Send(agent);
    }

    public List<MeshDrawer> Drawers { get; } = [];

    /// <summary>Lets a sixtieth of a second pass. Every second another third of them turns round and strikes.</summary>
    public void Step()
    {
        if (++frame % 60 == 0)
            for (int i = frame / 60 % 3; i < agents.Count; i += 3)
            {
                Send(agents[i]);
                agents[i].Get<Animator>()!.CrossFade("attack0", 0.1f);
            }
        world.Step(1 / 60f);
    }

    static void Send(Agent agent)
    {
        var place = agent.Node.Position;
        agent.SetTarget(new(place.X, 0, place.Z < 0 ? 7 : -7));
        agent.Get<Animator>()!.SetBool("run", true);
    }
}
