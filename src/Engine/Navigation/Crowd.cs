using System.Numerics;

namespace Engine;

/// <summary>Moves all agents of a world together, so that each makes room for the others.</summary>
sealed class Crowd
{
    const float LongestStep = 0.04f;

    readonly List<Agent> agents = [];
    readonly Avoidance avoidance = new();

    public void Add(Agent agent) => agents.Add(agent);

    public void Remove(Agent agent) => agents.Remove(agent);

    public void Step(float seconds)
    {
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int step = 0; step < steps; step++) StepOnce(seconds / steps);
    }

    void StepOnce(float seconds)
    {
        avoidance.Clear(agents.Count);
        foreach (var agent in agents)
        {
            agent.Plan(seconds);
            avoidance.Add(new(agent.Place, new(agent.Velocity.X, agent.Velocity.Z), agent.Wanted, agent.Height, agent.PresentRadius,
                agent.Speed, agent.Arrival));
        }
        // All choose before anybody moves, so that none has an advantage.
        avoidance.Choose(seconds);
        for (int i = 0; i < agents.Count; i++) agents[i].Walk(avoidance.Chosen(i), seconds);
    }
}
