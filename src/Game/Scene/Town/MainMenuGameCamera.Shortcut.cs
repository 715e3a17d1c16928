using System.Numerics;

namespace Game;

// Whoever opens a keeper's screen for the tenth time has seen the city: a long way there begins near its end.
public sealed partial class MainMenuGameCamera
{
    const float LongestWalk = 3, InkSeconds = 0.6f;

    /// <summary>Puts the avatar so near to somebody that it walks some seconds at most, while ink runs off the picture.</summary>
    public void ComeNear(int npcId)
    {
        if (Target is not { } avatar || TryGetSelectedByNpcId(npcId)?.GetDisplayEntrace() is not { } entrance) return;
        var agent = avatar.characterControl.agent;
        if (PlaceOnWay(avatar.Position, entrance.Node.WorldPosition, LongestWalk * agent.Speed) is not { } start) return;
        agent.Warp(start);
        var ink = Node.GetOrAdd<EMTransition>();
        ink.duration = InkSeconds;
        ink.Play();
    }

    /// <summary>The place on a way from which so much of it is left; null if the whole is shorter.</summary>
    Vector3? PlaceOnWay(Vector3 from, Vector3 to, float left)
    {
        List<Vector3> corners = [];
        if (World.Get<Navigation>().FindPath(from, to, corners) != PathState.Complete) return null;
        corners.Insert(0, from);
        for (int i = corners.Count - 1; i > 0; i--)
        {
            float length = Vector3.Distance(corners[i], corners[i - 1]);
            if (length > left) return Vector3.Lerp(corners[i], corners[i - 1], left / length);
            left -= length;
        }
        return null;
    }
}
