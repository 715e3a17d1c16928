namespace Game;

/// <summary>Keeps everything else on and below its node asleep until the user dies.</summary>
public sealed class SkillActiveOnUserDeath : SkillBaseAssist, IOutlivesUser
{
    /// <summary>Whether the user's figure then fades, and whether its weapons are gone.</summary>
    public bool modelFadeOut, hide;

    /// <summary>Whether it wakes where the user falls.</summary>
    public bool follow;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        SetAwake(false);
        WhenUserDies(_ => Wake());
    };

    protected override void OnEnable() => SetAwake(true);

    void Wake()
    {
        if (follow) Node.WorldPosition = User.Position;
        if (modelFadeOut) User.Node.GetOrAdd<ModelFade>().fadeOut = true;
        foreach (var weapon in hide ? User.characterRenderer.Weapons : []) weapon.Visible = false;
        SetAwake(true);
    }

    void SetAwake(bool awake)
    {
        foreach (var component in Node.Components)
            if (component != this && component != skillBase) component.Enabled = awake;
        foreach (var child in Node.Children) child.Active = awake;
    }
}

/// <summary>Its user comes back from death with a percentage of its life and a flat amount, and can't be hurt for a while.</summary>
public sealed class SkillRespawnPassive : SkillBaseAssist
{
    public SkillArg Pct = new(), value = new();

    /// <summary>The user's skill that it casts then, and that has to be ready; -1 for none.</summary>
    public int skillAnimationIndex = 2;

    public Template? subEffect;
    public bool canOnlyUseOnce = true;
    public float immunityTime = 4;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        var health = User.characterHealth;
        health.doPreDeath += Respawn;
        skillBase.WhenCastEnds(() => health.doPreDeath -= Respawn);
    };

    bool Respawn()
    {
        var (user, health, skills) = (User, User.characterHealth, User.characterSkill);
        if (skillAnimationIndex >= 0 && !skills.skillSlots[skillAnimationIndex].Useable) return false;
        if (skillBase.Tally(this) > 0 && canOnlyUseOnce) return false;
        BuffImmunityMagic.ImmunityMagic(user, immunityTime, 100, 0, "", 0);
        BuffImmunityPhysics.ImmunityPhysics(user, immunityTime, 100, 0, "", 0);
        health.SetHPSafe(Math.Clamp(health.HPMax * Pct.Share(skillBase) + value.Value(skillBase), 1, health.HPMax));
        skills.InteruptSkill();
        if (skillAnimationIndex >= 0) skills.UseSkill(skillAnimationIndex, user.Position + user.Node.Forward);
        if (subEffect is not null) Pool.SpawnEffect(subEffect, user.Position);
        return true;
    }
}

/// <summary>From when its channel fires, a deadly blow on its user may come to nothing.</summary>
public sealed class SkillImmunityWhenPreDeathHaveAChance : SkillListener
{
    /// <summary>In percent.</summary>
    public SkillArg Rate = new();
    public string HudText = "";

    bool guards;

    protected override void OnEnable() => guards = false;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (!guards) BeforeUserIsHurt(OnBeforeHurt);
        guards = true;
    }

    float OnBeforeHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (suffer.characterHealth.HP > damage || Rate.Value(skillBase) < BattleRandom.Range(0, 100)) return damage;
        suffer.characterHealth.hud.ShowBuff(HudText);
        return 0;
    }
}

/// <summary>Whoever hurts its user gets a percentage of that and a flat amount back.</summary>
public sealed class SkillReboundDamage_Passive : SkillBaseAssist
{
    public SkillArg reboundDamage = new(), Pct = new();

    protected override void OnCreate() => skillBase.doSkillSpawned += () => WhenHurt(User, Rebound);

    void Rebound(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (murderer == null || args?.ContainsKey(HitArgs.ReBoundKey) == true) return;
        float power = Pct.Share(skillBase) * damage + reboundDamage.Value(skillBase);
        murderer.characterHealth.Damage(skillBase.Critial, power, false, false, suffer, true, HitArgs.ReBound);
    }
}

/// <summary>Whom its channel brings wins back a percentage of each critical hit that it survives, or of any hit.</summary>
public sealed class SkillVampireBySufferDamageWhenCritical : SkillListener
{
    public SkillArg Pct = new();
    public bool CanBeUncritical;

    readonly HashSet<Character> watched = [];

    protected override void OnDisable() => watched.Clear();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (watched.Add(character.c)) WhenHurt(character, Recover);
    }

    void Recover(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if ((critical || CanBeUncritical) && suffer.characterHealth.HP > 0)
            suffer.characterHealth.Cure(Pct.Share(skillBase) * damage, suffer);
    }
}

/// <summary>Its user is out of sight between two moments of the skill, or until that ends.</summary>
public sealed class Stealth : SkillBaseAssist
{
    public float DisappearTime;
    public SkillArg AppearTime = new();

    /// <summary>Whether the user's clip waits meanwhile.</summary>
    public bool PauseCharaAnim;

    CharacterCom? hidden;
    float originSpeed;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        if (DisappearTime > 0) skillBase.After(DisappearTime, Hide);
        else Hide();
        skillBase.After(AppearTime.Value(skillBase), Show);
    };

    protected override void OnDisable() => Show();

    void Hide()
    {
        hidden = User;
        SetVisible(User, false);
        if (PauseCharaAnim) (originSpeed, User.characterState.animator.Speed) = (User.characterState.animator.Speed, 0);
    }

    // A state that the user has entered meanwhile has set a speed of its own.
    void Show()
    {
        if (hidden is { IsDestroyed: false })
        {
            SetVisible(hidden, true);
            if (PauseCharaAnim && hidden.characterState.animator is { Speed: 0 } clips) clips.Speed = originSpeed > 0 ? originSpeed : 1;
        }
        hidden = null;
    }

    static void SetVisible(CharacterCom character, bool visible)
    {
        character.characterRenderer.MainRenderer.Visible = visible;
        foreach (var weapon in character.characterRenderer.Weapons) weapon.Visible = visible;
    }
}
