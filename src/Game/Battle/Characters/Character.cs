namespace Game;

/// <summary>
/// The root of a figure that acts: a fighter, the player's avatar in town, a hero in a showcase. Its components sit on the same
/// node and reach each other through it; the model is the child named <see cref="FigureName"/>.
/// </summary>
public sealed partial class Character : Component
{
    public const string FigureName = "Figure";

    /// <summary>Its components in the order of their creation; the one that says what kind of fighter it is comes last.</summary>
    public List<CharacterCom> coms { get; } = [];

    public CharacterState characterState => field ??= Own<CharacterState>();
    public CharacterAttack characterAttack => field ??= Own<CharacterAttack>();
    public CharacterHealth characterHealth => field ??= Own<CharacterHealth>();
    public CharacterControl characterControl => field ??= Own<CharacterControl>();
    public CharacterSkill characterSkill => field ??= Own<CharacterSkill>();
    public CharacterBuff characterBuff => field ??= Own<CharacterBuff>();
    public CharacterRenderer characterRenderer => field ??= Own<CharacterRenderer>();
    public CharacterIdle characterIdle => field ??= Own<CharacterIdle>();
    public CharacterVoice characterVoice => field ??= Own<CharacterVoice>();
    public CharacterAI characterAi => field ??= Own<CharacterAI>();
    public CharacterUIShow characterUiShow => field ??= Own<CharacterUIShow>();

    /// <summary>What it fights with; fighters have it from <see cref="ApplyAttr"/> on, others never.</summary>
    public HeroInfo? heroInfo { get; private set; }

    /// <summary>Gives a hero's values to all components; the callback runs when all have them and none has finished.</summary>
    /// <param name="applyIntensity">Whether the level's factors scale them.</param>
    public void ApplyAttr(HeroInfo heroInfo, bool applyIntensity, Action? onApplyHeroInfo = null)
    {
        var attributes = heroInfo.FightAttrBuff;
        this.heroInfo = heroInfo;
        for (int i = 0; i < coms.Count; i++) coms[i].OnApplyHeroInfo(heroInfo, applyIntensity, attributes);
        onApplyHeroInfo?.Invoke();
        for (int i = 0; i < coms.Count; i++) coms[i].OnFinishApplyHeroInfo();
    }

    /// <summary>Switches on what only fighters need.</summary>
    public void EnableGameCharacterCom()
    {
        characterAttack.Enabled = true;
        characterSkill.Enabled = true;
        characterBuff.Enabled = true;
        characterAi.Enabled = true;
        characterHealth.Enabled = true;
        characterHealth.hud.Enabled = true;
        characterControl.Enabled = true;
        characterControl.EnableAgent();
    }

    T Own<T>() where T : Component => Get<T>() ?? throw new InvalidOperationException($"{Node.Name} has no {typeof(T).Name}");
}
