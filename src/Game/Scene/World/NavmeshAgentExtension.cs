namespace GameClient;

/// <summary>What the game asks of whoever walks by themselves.</summary>
public static class NavmeshAgentExtension
{
    const float Slack = 0.5f;

    /// <summary>Whether it is about where it halts.</summary>
    public static bool IsArrive(this Agent agent) => agent.RemainingDistance <= agent.StoppingDistance + Slack;
}
