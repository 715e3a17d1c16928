using System.Numerics;

namespace Game;

/// <summary>Where the avatar appears in a region.</summary>
public static class SpawnRule
{
    const float Search = 30;

    /// <summary>Always on ground from which the rest of the region can be reached.</summary>
    public static Vector3 GetSpawnPos()
    {
        var region = Client.Scene.Regions[Client.Scene.CurrentScene];
        var place = Client.Scene.Arrival switch
        {
            Arrival.QuickTravel => Target() ?? BesidePortal(region),
            Arrival.OnFoot => BesidePortal(region),
            Arrival.Returning when LastPosition() is { } saved && saved.Region == region.ID => OutOfPortals(OnGround(saved.Point), region),
            _ => null,
        };
        return OnGround(place ?? region.Start);
    }

    /// <summary>Where the player stood last. Whoever has the very first task begins anew with each login.</summary>
    public static SavedPosition? LastPosition() => Client.MainTask.IsAtFirstTask && !Client.Scene.HasWalked ? null : SavedPosition.Load();

    /// <summary>The place nearest to a point that one can walk to from the region's beginning.</summary>
    public static Vector3 OnGround(Vector3 point)
    {
        var start = Client.Scene.Regions[Client.Scene.CurrentScene].Start;
        var ways = World.Current.Get<Navigation>();
        List<Vector3> corners = [];
        return ways.TryFindGround(point, Search, out var ground) && ways.FindPath(start, ground, corners) != PathState.None
            ? corners[^1]
            : start;
    }

    // Whom or what the player travels to.
    static Vector3? Target()
    {
        var scene = Client.Scene;
        var goal = MainMenuGameCamera.Ins?.TryGetSelectedByNpcId(scene.TargetNPCId);
        if (goal?.GetDisplayEntrace() is { } entrance) return entrance.Node.WorldPosition;
        return Client.Treasure.StartDiscovering && scene.TargetPos != ModScene.DefaultPos ? scene.TargetPos : null;
    }

    // The one through which the player comes in.
    static Vector3? BesidePortal(RegionData region) => region.Portals.Find(static way => way.To == Client.Scene.GetFromScene())?.SpawnPos;

    static Vector3 OutOfPortals(Vector3 point, RegionData region) =>
        region.Portals.Find(way =>
            Vector3.Distance(way.Position, point) < Vector3.Distance(way.Position, way.SpawnPos) / 2)?.SpawnPos ?? point;
}
