using System.Numerics;

namespace Game;

/// <summary>Where the avatar appears in a region.</summary>
public static class SpawnRule
{
    const float Search = 30;

    /// <summary>Always on ground from which the rest of the region can be reached.</summary>
    public static Vector3 GetSpawnPos()
    {
        var scene = Client.Scene;
        var region = scene.Regions[scene.CurrentScene];
        return OnGround(scene.Arrival switch
        {
            Arrival.QuickTravel when TargetEntrance() is { } entrance => entrance.Node.WorldPosition,
            Arrival.QuickTravel when Client.Treasure.StartDiscovering && scene.TargetPos != ModScene.DefaultPos => scene.TargetPos,
            Arrival.QuickTravel or Arrival.OnFoot when region.Portals.Find(way => way.To == scene.GetFromScene()) is { } way =>
                way.SpawnPos,
            Arrival.Returning when LastPosition() is { } saved && saved.Region == region.ID => OutOfPortals(OnGround(saved.Point), region),
            _ => region.Start,
        });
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

    static DisplayEntrance? TargetEntrance() =>
        MainMenuGameCamera.Ins?.TryGetSelectedByNpcId(Client.Scene.TargetNPCId)?.GetDisplayEntrace();

    static Vector3 OutOfPortals(Vector3 point, RegionData region) =>
        region.Portals.Find(way =>
            Vector3.Distance(way.Position, point) < Vector3.Distance(way.Position, way.SpawnPos) / 2)?.SpawnPos ?? point;
}
