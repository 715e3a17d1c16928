using static Game.CharacterFSM;

namespace Game;

/// <summary>
/// Sets off what the steered hero casts by hand: time slows and the picture darkens, while this second camera, below the battle's own,
/// draws the caster and all skills over it.
/// </summary>
public sealed class HighLightCamera : Singleton<HighLightCamera>
{
    const int Shown = LayerManager.highLight | LayerManager.skill;

    readonly HashSet<CharacterCom> currentHighLightCharacters = [];
    int originalHostCullingMask;
    float timer;

    /// <summary>How fast the battle runs from 0 to 1 of so many of its seconds.</summary>
    public Curve timeScaleCurve = Curve.Full;
    public float duringTime = 0.5f;

    /// <summary>Its middle is the tint.</summary>
    public Ramp gradient = Ramp.White;

    /// <summary>Whether anybody is set off, and whether enemies may be.</summary>
    public bool Enable, enableEnemyEffect;

    public bool highLighting => currentHighLightCharacters.Count > 0;

    Camera HostCamera => Node.Parent!.Get<Camera>()!;
    Camera ThisCamera => Get<Camera>()!;

    public static void StartHighLight(CharacterCom character)
    {
        if (Ins is { Enable: true } camera && (camera.enableEnemyEffect || character.Node.Tag == LayerManager.playerTag))
            camera.HighLight(character);
    }

    public void HighLight(CharacterCom character)
    {
        if (!highLighting) originalHostCullingMask = HostCamera.LayerMask;
        HostCamera.LayerMask &= ~Shown;
        ThisCamera.LayerMask = Shown;
        ThisCamera.Area = HostCamera.Area;
        ThisCamera.Enabled = true;
        timer = -Time.Delta; // the frame under way has run at full speed
        currentHighLightCharacters.Add(character.characterState);
        Relayer(character.characterRenderer.BodyScale, character.Node.Layer, (int)GameLayer.highLight);
        MoxScreenColorMultiHolder.Ins?.StartAnim(duringTime, gradient, float.PositiveInfinity);
    }

    public void StopHighLight()
    {
        if (!highLighting) return;
        foreach (var character in currentHighLightCharacters.Where(static character => !character.IsDestroyed))
            Relayer(character.characterRenderer.BodyScale, (int)GameLayer.highLight, character.Node.Layer);
        currentHighLightCharacters.Clear();
        ThisCamera.Enabled = false;
        HostCamera.LayerMask = originalHostCullingMask;
        GameManager.ins?.SlowMotion = null;
        MoxScreenColorMultiHolder.Ins?.DisableEffect();
    }

    protected override void OnStart()
    {
        if (GameEvent.Ins is not { } events) return;
        events.OnCloseGame += StopHighLight;
        events.OnSkillPrepare += static (caster, use, _) =>
        {
            // With all five of the party the picture would hardly ever be bright.
            if (use.IsByHand && caster.Is(Hero.currentControledHero)) StartHighLight(caster);
        };
    }

    protected override void OnLateFrame()
    {
        if (!highLighting || Time.Scale == 0) return;
        ThisCamera.FieldOfView = HostCamera.FieldOfView;
        timer += Time.Delta;
        GameManager.ins?.SlowMotion = Math.Max(timeScaleCurve.Evaluate(timer / duringTime), TimeScaleTween.Slowest);
        if (!currentHighLightCharacters.Any(IsCasting)) StopHighLight();
    }

    static bool IsCasting(CharacterCom character) => character.IsAlive && character.characterState.IsCurrentState(State.Skill);

    // Only the figure changes its layer: the fight finds its bodies by theirs.
    static void Relayer(Node node, int from, int to)
    {
        if (node.Layer == from) node.Layer = to;
        foreach (var child in node.Children) Relayer(child, from, to);
    }
}
