using System.Numerics;

namespace Game;

// Not every walk has something to show: a long one to somebody familiar, or on a round, begins near its end.
public sealed partial class MainMenuGameCamera
{
    const float LongestWalk = 3, InkSeconds = 0.6f;

    /// <summary>Puts the avatar so near to a place that it walks some seconds at most, while ink runs off the picture.</summary>
    public void ComeNear(Vector3 place)
    {
        if (Target is not { } avatar) return;
        avatar.c.ChangeMoveSpeed();
        var agent = avatar.characterControl.agent;
        if (PlaceOnWay(avatar.Position, place, LongestWalk * agent.Speed) is not { } start) return;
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
