namespace Engine;

/// <summary>Moves all agents of a world together, so that each makes room for the others.</summary>
sealed class Crowd
{
    const float LongestStep = 0.04f;

    /// <summary>How often they look round; in between each keeps the velocity that it has chosen.</summary>
    const float LookEvery = 1 / 30f;

    readonly List<Agent> agents = [];
    readonly Avoidance avoidance = new();
    float sinceLook;
    int looks;

    public void Add(Agent agent)
    {
        if (agents.Count == 0) // or a fight would depend on the one before
        {
            sinceLook = 0;
            looks = 0;
        }
        agents.Add(agent);
    }

    public void Remove(Agent agent) => agents.Remove(agent);

    public void Step(float seconds)
    {
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int step = 0; step < steps; step++) StepOnce(seconds / steps);
    }

    void StepOnce(float seconds)
    {
        sinceLook += seconds;
        if (sinceLook > LookEvery - seconds / 2) LookRound();
        foreach (var agent in agents) agent.Walk(seconds);
    }

    /// <summary>All choose before anybody moves, so that none has an advantage.</summary>
    void LookRound()
    {
        avoidance.Clear(agents.Count);
        foreach (var agent in agents)
        {
            agent.Plan(sinceLook);
            avoidance.Add(new(agent.Place, new(agent.Velocity.X, agent.Velocity.Z), agent.Wanted, agent.Height, agent.PresentRadius,
                agent.Elbowroom, agent.Speed, agent.Arrival));
        }
        avoidance.Choose(sinceLook, looks++);
        for (int i = 0; i < agents.Count; i++) agents[i].Choose(avoidance.Chosen(i));
        sinceLook = 0;
    }
}
