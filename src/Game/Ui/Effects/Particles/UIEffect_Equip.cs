namespace GameUI;

/// <summary>Forging: the ingredients light up, fly together, and the new piece bursts forth.</summary>
public sealed class UIEffect_Equip : Component
{
    const float FlyAfter = 0.5f, ResultAfter = 1, OverAfter = 2;
    const int AboveTheScreen = 1;

    /// <summary>Where the new piece is, and where the ingredients are; those that are switched off take no part.</summary>
    public Node posResult = null!;
    public List<Node> posFly = [];

    public Template result = Usual("ForgeResult"), light = Usual("ForgeLight"), fly = Usual("ForgeFly");

    readonly List<(Node Place, Node Light, UIEffect_EquipFly Fly)> ingredients = [];
    Node? goResult;
    Action? onFinish;

    public bool isPlaying { get; private set; }

    /// <summary>Calls back after two seconds; if it is played again meanwhile, only the later caller is told.</summary>
    public void Play(Action? onDone)
    {
        if (goResult == null) InitEffect();
        onFinish = onDone;
        isPlaying = true;
        foreach (var (place, lit, _) in ingredients)
            if (place.IsActive) Replay(lit);
        After(FlyAfter, PlayFly);
        After(ResultAfter, () => Replay(goResult!));
        After(OverAfter, OnFinish);
    }

    static Template Usual(string name) => Resources.Load<Template>($"ui/Effects/{name}")!;

    static void Replay(Node effect)
    {
        effect.Active = false;
        effect.Active = true;
    }

    void InitEffect()
    {
        goResult = UIEffect_LoadOnStart.Build(result, posResult, AboveTheScreen, isOn: false);
        foreach (var place in posFly)
        {
            var flight = UIEffect_LoadOnStart.Build(fly, place, AboveTheScreen).Get<UIEffect_EquipFly>()!;
            flight.SetData(place, posResult);
            ingredients.Add((place, UIEffect_LoadOnStart.Build(light, place, AboveTheScreen, isOn: false), flight));
        }
    }

    void PlayFly()
    {
        foreach (var (place, _, flight) in ingredients)
            if (place.IsActive) flight.Play();
    }

    void OnFinish()
    {
        if (!isPlaying) return;
        isPlaying = false;
        onFinish?.Invoke();
    }
}

/// <summary>The light that flies from an ingredient to the new piece.</summary>
public sealed class UIEffect_EquipFly : Component
{
    /// <summary>What flies, and the motion on it that moves it.</summary>
    public Node goEffect = null!;
    public Motion twePos = null!;

    Node from = null!, to = null!;

    public bool isPlaying { get; private set; }

    public void SetData(Node from, Node to)
    {
        this.from = from;
        this.to = to;
    }

    public void Play()
    {
        var space = twePos.Node.Parent!;
        twePos.From = space.ToLocal(from.WorldPosition);
        twePos.To = space.ToLocal(to.WorldPosition);
        twePos.Restart();
        goEffect.Active = isPlaying = true;
    }

    public void OnFinish()
    {
        if (!isPlaying) return;
        goEffect.Active = isPlaying = false;
        twePos.ResetToStart();
    }

    protected override void OnDisable() => OnFinish();
}
