namespace GameClient;

/// <summary>Builds templates as soon as it is created, and loads others ahead of their use.</summary>
public sealed class LoadPrefabOnAwake : Component
{
    /// <summary>Whether they are built below its node, or else at the top of the scene.</summary>
    public bool _asParent;

    public Template[] Prefabs = [];

    /// <summary>Paths of templates that may be missing.</summary>
    public string[] PrefabsInRes = [], PrefabsNeedPreload = [];

    protected override void OnCreate()
    {
        var parent = _asParent ? Node : null;
        foreach (var template in Prefabs) template.Build(parent);
        foreach (string path in PrefabsInRes)
            if (Resources.Exists<Template>(path)) Template.Build(path, parent);
            else Log.Error("Can not load " + path);
        foreach (string path in PrefabsNeedPreload) Resources.Load<Template>(path);
    }
}

/// <summary>Builds templates that outlive the scene, each only once however often that is loaded.</summary>
public sealed class LoadPrefabDontDestroyOnAwake : Component
{
    /// <summary>Whether they are built below its node, which is then kept with them.</summary>
    public bool _asParent;

    public Template[] Prefabs = [];

    bool holdsSome;

    /// <summary>Null if the template has been built before.</summary>
    public static Node? CreatePrefab(Template template, Node? parent = null) =>
        World.Current.Get<Built>().Paths.Add(template.Path) ? template.Build(parent ?? World.Current.Kept) : null;

    protected override void OnCreate()
    {
        foreach (var template in Prefabs) holdsSome |= CreatePrefab(template, _asParent ? Node : null) != null && _asParent;
    }

    protected override void OnStart()
    {
        if (holdsSome) Node.KeepAcrossScenes();
    }

    sealed class Built : WorldService
    {
        public HashSet<string> Paths { get; } = [];
    }
}

/// <summary>Builds templates at the top of the scene some seconds after its start.</summary>
public sealed class LoadPrefabDelay : Component
{
    public float time;
    public Template[] Prefabs = [];

    protected override void OnStart() => Run(BuildLater());

    IEnumerator<Wait> BuildLater()
    {
        yield return Wait.Seconds(time);
        foreach (var template in Prefabs) template.Build();
    }
}
