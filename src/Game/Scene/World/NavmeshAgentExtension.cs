using System.Numerics;

namespace GameClient;

/// <summary>What the game asks of whoever walks by themselves.</summary>
public static class NavmeshAgentExtension
{
    const float Slack = 0.5f;

    /// <summary>Whether it is about where it halts.</summary>
    public static bool IsArrive(this Agent agent) => agent.RemainingDistance <= agent.StoppingDistance + Slack;

    /// <summary>Where it will be when so much of its way is left.</summary>
    public static Vector3 PlaceBeforeEnd(this Agent agent, float left)
    {
        for (int i = agent.Corners.Count - 1; i >= 0; i--)
        {
            var from = i == 0 ? agent.Node.WorldPosition : agent.Corners[i - 1];
            var to = agent.Corners[i];
            float length = Vector3.Distance(from, to);
            if (left <= length) return Vector3.Lerp(to, from, left / length);
            left -= length;
        }
        return agent.Node.WorldPosition;
    }
}
