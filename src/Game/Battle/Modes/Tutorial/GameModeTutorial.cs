using System.Numerics;

namespace Game;

/// <summary>
/// The opening battle: a road on which nothing begins until a script says so (content/lua/LuaScript/Opening.lua). Its win is told to
/// nobody; the script decides what follows. Heroes are named by their numbers in the game data.
/// </summary>
public sealed partial class GameModeTutorial : GameModeRoad, ISkippableMode
{
    const float StoryScale = 1.5f, StoryHeroSeconds = 2.5f, RoarSeconds = 0.6f, LaterSkills = 50, Never = 100_000_000_000;
    const int Attacker = 8005, WithheldSkill = 800522;

    static readonly (int Hero, int Place)[] followers = [(8003, 1), (8006, 4), (8004, 3), (8007, 2)];

    public Action? OnSkip;

    /// <summary>Whether the followers keep their places round whom the camera follows.</summary>
    public bool allowHeroMove;

    /// <summary>Null unless it is on.</summary>
    public static GameModeTutorial? Ins => GameManager.ins?.gameModeBase as GameModeTutorial;

    public Dictionary<int, Hero> heros { get; } = [];

    /// <summary>The last enemy who has stepped out of smoke.</summary>
    public Enemy? Enemy { get; private set; }

    public override void OnModeBegin()
    {
        base.OnModeBegin();
        gameManager.AreaTime = float.PositiveInfinity; // until the first gate
        Template.Build("parts/ScreenFade");
    }

    public override void OnModeFrame()
    {
        if (inGame && allowHeroMove) MoveAllHero();
        base.OnModeFrame();
    }

    public override void GameWinDelay() { }
    public override void GameTimeUpDelay() { }

    /// <summary>The button is there a moment before the script listens; an early press waits for it.</summary>
    public void SkipTutorial()
    {
        if (OnSkip is null) gameManager.After(0.05f, SkipTutorial);
        else OnSkip();
    }

    /// <summary>Brings the enemies of the present area; each further batch follows when the one before is beaten.</summary>
    public void SpawnEnemy() => EnterArea(atOnce: true);

    /// <summary>The places of the opening's formation: two at the sides, and two more behind.</summary>
    public Vector3 GetPositionByType(Node reference, int type)
    {
        var (behind, right) = type switch { 1 => (1.5f, -2), 2 => (1.5f, 2), 3 => (3, 0), 4 => (4.5f, 2), _ => (0, 0) };
        return reference.WorldPosition - reference.Forward * behind + reference.Right * right;
    }

    public void MoveAllHero()
    {
        var leader = MoxCamera.Instance!.Followed!;
        foreach (var hero in heros.Values) hero.ActiveSelf();
        foreach (var (id, place) in followers)
            if (heros.TryGetValue(id, out var hero) && hero.Node != leader) MoveHeroToPos(id, GetPositionByType(leader, place));
    }

    /// <summary>Sets out; it is never there at once, so this gives false.</summary>
    public bool MoveHeroToPos(int id, Vector3 position)
    {
        heros[id].characterState.RunTo(position);
        return false;
    }

    public bool IsCharacterStateRun(int id) => heros[id].characterState.IsCurrentState(CharacterFSM.State.Run);
    public void ShowHero(int id) => heros[id].ShowHero(true);
    public void ShowIdleAnima(int id) => heros[id].characterState.animator.SetBool("idle", true);
    public void AttackTarget() => heros[Attacker].characterAttack.AttackTarget(CharacterManager.FindNearstEneny(heros[Attacker]));
    public void ClearAllCD(CharacterCom c) => GameLuaInterface.SetCooldowns(c, 0);

    public void HideHero()
    {
        foreach (var hero in heros.Values) hero.ShowHero(false);
    }

    public void SetControlTarget(int id) => heros[id].SetControled();

    public void ChangeMoveSpeed(float speed)
    {
        foreach (var hero in heros.Values) hero.characterControl.ChangeMoveSpeed(speed, true);
    }

    /// <summary>Readies the skills that heroes cast by themselves.</summary>
    public void ClearCDTime()
    {
        foreach (var slot in heros.Values.SelectMany(static hero => hero.characterSkill.skillSlots))
            if (!slot.controlByPlayer) slot.currentCD = slot.clientInfo!.Data.ID == WithheldSkill ? Never : 0;
    }

    /// <summary>Switches whether a skill that strikes after a while strikes at all.</summary>
    public void CloseBossSkill(CharacterCom c, int skillIndex, bool enable)
    {
        var staging = c.characterSkill.skillSlots[skillIndex].Staging;
        if (enable) staging.Remove(nameof(CloseBossSkill));
        else staging[nameof(CloseBossSkill)] = Disarm;
    }

    /// <summary>Below half of their life, they lose no more.</summary>
    public void MakeHeroNotDie(CharacterCom hero, bool notDie)
    {
        hero.characterHealth.doHurt -= OnHurtButNotDie;
        if (notDie) hero.characterHealth.doHurt += OnHurtButNotDie;
    }

    public void OnHurtButNotDie(CharacterCom sufferer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        var health = sufferer.characterHealth;
        if (health.LifeFraction < 0.5f) health.SetHPSafe(MathF.Min(health.HP + damage, health.HPMax));
    }

    public void PreloadHeros(string[] models) => CharacterManager.LoadPreloadTemplates(models, new HeroInfo?[models.Length]);

    /// <summary>Somebody who joins in the middle of the story, larger than life, in the party's next free place.</summary>
    public Hero CreateHero(HeroInfo info, Vector3 position, Vector3 rotation)
    {
        int place = Hero.HeroList.IndexOf(null);
        if (place < 0) throw new InvalidOperationException($"The party has no place for {info.Data.Name}");
        var hero = Hero.CreateHero(CharacterManager.InsCharacterFromPreload(info, position, Turn.FromAngles(rotation)), info, place);
        heros.TryAdd(info.Data.ID, hero);
        hero.ShowHero(false);
        hero.Node.Scale = new(StoryScale);
        Pool.SpawnEffect(SceneObjectManager.Ins!.tutorialBoss!, position with { Y = 1 }, hero.Node.WorldRotation);
        hero.After(StoryHeroSeconds, hero.ActiveSelf);
        return hero;
    }

    protected override void OnPartyPlaced()
    {
        foreach (var hero in Hero.Party)
        {
            heros[hero.c.heroInfo!.Data.ID] = hero;
            hero.Node.WorldPosition = GetPositionByType(roadLine.spawn.Node, hero.GetherIndex);
            hero.characterSkill.skillSlots.ForEach(static slot => slot.currentCD = slot.controlByPlayer ? 0 : LaterSkills);
        }
        Hero.currentControledHero = null;
        ControlledHero.Ins?.Node.Active = false;
        uiInterface?.ShowPlayUi(false);
        roadLine.IgnoreTheFirstDoor();
        roadLine.OpenNext();
    }

    protected override void OnBatchMade(List<Enemy> batch) => batch.ForEach(ClearAllCD);

    protected override void OnOutOfSmoke(Enemy enemy)
    {
        Enemy = enemy;
        enemy.Node.Scale = new(StoryScale);
        enemy.After(RoarSeconds, () =>
        {
            PlayAudio("Audio_Enemy_Show");
            Pool.SpawnEffect(SceneObjectManager.Ins!.tutorialSmoke!, enemy.Position);
        });
    }

    // A boss is announced, but how much life it has left is the story's secret.
    protected override void DealWithBoss()
    {
        base.DealWithBoss();
        uiInterface?.HideBossHP();
    }

    static void Disarm(SkillBase skill)
    {
        foreach (var strike in skill.Node.Components.OfType<SkillAffectOverlapAliveDelay>())
        {
            strike.Enabled = false;
            skill.WhenCastEnds(() => strike.Enabled = true);
        }
    }
}
