namespace GameClient;

/// <summary>Destroys its node some seconds after its start.</summary>
public sealed class AutoDestroySelfForAMoment : Component
{
    public float GameObjectDuration = 5;

    protected override void OnStart() => Node.DestroyAfter(GameObjectDuration);
}

/// <summary>Destroys its node before the first frame: for what only helps while a place is being built.</summary>
public sealed class DestroyOnAwake : Component
{
    // Its siblings are still being switched on, so the tree mustn't change yet.
    protected override void OnCreate()
    {
        Node.Active = false;
        World.Post(Node.Destroy);
    }
}

/// <summary>Keeps its node when the scene changes.</summary>
public sealed class DontDestroyThis : Component
{
    protected override void OnStart() => Node.KeepAcrossScenes();
}

/// <summary>Empties the pool on its node whenever another scene has been loaded, also of what was hung into the interface.</summary>
[Needs(typeof(MoxUtility.Pool))]
public sealed class CleanPoolWhenLoad : Component
{
    protected override void OnStart() => World.SceneChanged.Add(Clean); // not for the scene that brings it

    protected override void OnDestroy()
    {
        World.SceneChanged.Remove(Clean);
        Clean();
    }

    void Clean() => Get<MoxUtility.Pool>()!.Clean(destroy: true);
}
