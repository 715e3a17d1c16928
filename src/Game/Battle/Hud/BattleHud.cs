using OrvPlugin.Focus;

namespace Game;

/// <summary>
/// Shows on <see cref="UI.HUD"/> what a battle tells of its characters: bars, floating texts, drops and the ring on a target.
/// </summary>
public sealed class BattleHud : Component
{
    const int CoinsOfAKill = 3;

    /// <summary>How much larger than others a skill is called that the player casts.</summary>
    const float OwnCall = 1.2f;

    /// <summary>For so many seconds, what changes a whole party is said over one of them; each has its icon anyway.</summary>
    const double SaidForAll = 0.5;

    /// <summary>
    /// For so many seconds one word tells of a side's parries: a guardian has one at every third blow, and nobody can answer them.
    /// </summary>
    const double OneParry = 10;

    /// <summary>
    /// For so many seconds the next skills of the same side go unnamed: one name can be read, five can't. What the player casts and
    /// what a boss threatens with is always named.
    /// </summary>
    const double OneCall = 1.3;

    readonly Dictionary<(FloatingText, HealthBar, string), double> said = [];
    readonly HitNumbers numbers = new();
    readonly Dictionary<DisplayHUD, HUDCharacterProgress> bars = [];
    readonly BarStacks stacks = new();
    FocusFire? focusFire;

    static SceneObjectManager Looks => SceneObjectManager.Ins!;

    /// <summary>The bar over a character, if it has one.</summary>
    public HUDCharacterProgress? BarOf(CharacterCom character) => bars.GetValueOrDefault(character.characterHealth.hud);

    /// <summary>Takes something from the battle's pool and hangs it into the interface.</summary>
    public static T Spawn<T>(Template template) where T : class
    {
        var made = Pool.SpawnHUD(template, UI.HUD.Node);
        made.SetPose(default, System.Numerics.Quaternion.Identity, new(1));
        return made.Get<T>()!;
    }

    protected override void OnCreate()
    {
        if (UI.Ins == null) return; // a battle may be fought without any interface
        var events = Get<GameEvent>()!;
        events.OnBarChange += ShowBar;
        events.OnFloatingText += ShowText;
        events.OnDropItems += ShowDrops;
        events.OnTrick += ShowTrick;
        events.OnFocusFire += target => (focusFire ??= Spawn<FocusFire>(Looks.focusFireRes!)).Show(target);
    }

    protected override void OnLateFrame() => stacks.KeepApart(bars.Values);

    static void ShowTrick(CharacterCom foe, float seconds)
    {
        var skills = foe.characterSkill;
        double ends = skills.TrickEnds; // the next trick has a bar of its own
        Spawn<HUDSkillTimer>(Looks.hud_skill_timer_res!).Show(foe.characterHealth.hud.target, seconds,
            () => skills.IsInTrick && skills.TrickEnds == ends);
    }

    void ShowBar(DisplayHUD host)
    {
        if (!bars.TryGetValue(host, out var bar))
        {
            if (!host.Node.IsActive) return;
            bar = MakeBar(host);
        }
        if (bar == null) return; // the pool has gone with the scene
        bar.Node.Active = host.IsBarShown;
        if (host.BarColor is { } color) bar.ChangeProgressColor(color);
        bar.InitName(host.NickName);
    }

    HUDCharacterProgress MakeBar(DisplayHUD host)
    {
        foreach (var (gone, left) in bars.Where(static pair => pair.Key.IsDestroyed).ToList())
        {
            bars.Remove(gone);
            Pool.DespawnHUD(left.Node);
        }
        var bar =
            bars[host] = Spawn<HUDCharacterProgress>((host.Bar == HealthBar.Ally ? Looks.progressHUDRes : Looks.simpleRedProgHUDRes)!);
        bar.Follow(host);
        if (FocusManager.Ins.Enable && host.Get<Enemy>() is { } enemy) Spawn<EnemyTarget>(Looks.enemyTargetRes!).Follow(enemy);
        return bar;
    }

    void ShowText(DisplayHUD host, FloatingText kind, float number, string words)
    {
        if (kind <= FloatingText.CriticalCure) numbers.Show(host, kind, number);
        else ShowWords(host, kind, words, isOwn: number > 0);
    }

    void ShowWords(DisplayHUD host, FloatingText kind, string words, bool isOwn)
    {
        double unsaid = words == CharacterHealth.Parried ? OneParry : SaidForAll;
        if (kind is (FloatingText.Buff or FloatingText.DeBuff) && WasSaid((kind, host.Bar, words), unsaid)) return;
        bool isCall = kind is FloatingText.AllySkill or FloatingText.EnemySkill or FloatingText.BossSkill;
        if (isCall && WasSaid((FloatingText.AllySkill, host.Bar, ""), OneCall) && !isOwn && kind != FloatingText.BossSkill) return;
        var (template, text) = kind switch
        {
            FloatingText.OneHitKill => (Looks.oneHitKillHUDRes, null),
            FloatingText.Miss => (Looks.missHUDRes, null),
            FloatingText.MImmunity => (Looks.mImmunityHUDRes, null),
            FloatingText.PImmunity => (Looks.pImmunityHUDRes, null),
            FloatingText.Buff => (Looks.hud_buff_res, words),
            FloatingText.DeBuff => (Looks.hud_debuff_res, words),
            FloatingText.AllySkill => (Looks.hudSkillNameAlly, words),
            FloatingText.EnemySkill => (Looks.hudSkillNameEnemy, words),
            FloatingText.BossSkill => (Looks.hudSkillNameBoss, words),
            FloatingText.BrokenTrick => (Looks.hudBrokenTrick, (string?)words),
            _ => throw new ArgumentOutOfRangeException(nameof(kind)),
        };
        bool isOptional = kind is FloatingText.Miss or FloatingText.Buff or FloatingText.DeBuff;
        HUDText.Spawn(template!, host, text, isOwn ? OwnCall : 1, isOptional);
    }

    bool WasSaid((FloatingText, HealthBar, string) what, double within)
    {
        if (Time.Now - said.GetValueOrDefault(what, double.MinValue) < within) return true;
        said[what] = Time.Now;
        return false;
    }

    static void ShowDrops(CharacterCom enemy, List<ItemData> items)
    {
        if (UIFollowTarget.OnScreen(enemy.Node) is not { } place) return;
        DropItem.ShowDropItem(items, place);
        if (CoinIcon.ins != null) DropItem.Burst(Looks.dropCoinRes!, CoinsOfAKill, place);
    }
}
