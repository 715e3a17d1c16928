/*
 * Static functions turn a script's plain numbers into characters and hand the order on to their
 * state, attack, health and AI components, or to the camera and the interface. Most go through
 * HeroAt or EnemyAt, which give null for a place that is out of range, so that the call then falls
 * through. EachHero and Enemies serve the orders that go to a whole side. The effects are kept on
 * the characters and not here, so holds, armor, path finding or direct damage last until a
 * counterpart call or other code changes them. The skill functions of the same class build on
 * these helpers, too.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// What scripts stage a battle with. A hero is named by its place in the team, unless said otherwise; an enemy by its place among those of
/// the steered hero, in the order of their coming. Whatever names somebody who isn't there does nothing.
/// </summary>
public static partial class GameLuaInterface
{
    /// <summary>
    /// Both the threshold and the life given back, as a fraction of HPMax.
    /// </summary>
    const float UndyingShare = 0.1f;

    /// <summary>
    /// Builds a new list at each read, so an action that changes who is in battle doesn't disturb
    /// the loop over it. Without a steered hero it is empty. EnemyAt doesn't index this list but
    /// goes through GetEnemyByID.
    /// </summary>
    static List<CharacterCom> Enemies => Hero.currentControledHero is { } steered ? [.. CharacterManager.EnemiesOf(steered)] : [];

    /// <summary>The steered hero's number in the game data.</summary>
    public static int GetControlHeroId() => Hero.currentControledHero!.c.heroInfo!.Data.ID;

    /// <summary>By the hero's number in the game data.</summary>
    public static Hero? GetHeroById(int heroId) => Hero.Party.FirstOrDefault(hero => hero.c.heroInfo!.Data.ID == heroId);

    /// <summary>
    /// Leads from a number in the game data to a place. The -1 for an unknown hero can be passed
    /// on, since HeroAt finds nobody there.
    /// </summary>
    public static int GetHeroIndex(int heroId)
    {
        if (GetHeroById(heroId) is { } hero) return hero.index;
        Log.Error($"没有对应的英雄 ID：{heroId}");
        return -1;
    }

    /// <summary>Counts only the first side that is hostile to a character.</summary>
    public static CharacterCom? GetEnemyByID(CharacterCom? c, int id) =>
        c == null ? null : CharacterManager.GetAllEnemy(c).Values.FirstOrDefault()?.ElementAtOrDefault(id);

    /// <summary>
    /// Gives the zero vector if the hero or the enemy isn't found.
    /// </summary>
    public static Vector3 GetAttackTargetPosition(int heroID, int enemyId) =>
        GetEnemyByID(HeroAt(heroID), enemyId) is { } enemy ? GetWorldToUI(enemy.Position) : default;

    /// <summary>Where something of the interface has to be to lie over a point of the world.</summary>
    public static Vector3 GetWorldToUI(Vector3 position)
    {
        // Goes from the world to the screen by the battle's camera, then from the screen into the
        // interface's rectangle, and from there into the interface's own world space, where Z is
        // flattened to 0.
        var screen = World.Current.Get<Drawing>().MainCamera!.ToScreen(position);
        var top = MainUICamera.instance.Node;
        return top.ToWorld(new(top.Rect!.FromScreen(screen.AsVector2()), 0)) with { Z = 0 };
    }

    /// <summary>
    /// Orders only the steered hero to run.
    /// </summary>
    public static void MoveTeamToWorldPos(Vector3 position) => MoveControlHeroToWorldPos(position);
    public static void MoveControlHeroToWorldPos(Vector3 position) => Hero.currentControledHero?.characterState.RunTo(position);
    public static void MoveHeroToWorldPos(int heroId, Vector3 position) => HeroAt(heroId)?.characterState.RunTo(position);

    /// <summary>They line up slantwise from there.</summary>
    public static void MoveTeamToCommonWorldPos(Vector3 position)
    {
        // Each place adds one unit in X and Z: the first hero runs to the position itself, the
        // third to (2, 0, 2) beyond it.
        foreach (var (i, hero) in Hero.Party.Index()) hero.characterState.RunTo(position + new Vector3(i, 0, i));
    }

    public static void StopTeamAttack() => EachHero(static hero => hero.characterAttack.StopAttack());
    public static void CloseAllHeroAutoFindPath() => EachHero(static hero => hero.characterAi.AutoFindPath = false);
    public static void OpenEnemyAutoFindPath(bool isOpen) => Enemies.ForEach(enemy => enemy.characterAi.AutoFindPath = isOpen);

    /// <summary>These keep single characters still; the battle's clocks run on.</summary>
    public static void MakeCharacterHold(CharacterCom character) => character.characterState.Hold();
    public static void MakeCharacterUnHold(CharacterCom character) => character.characterState.UnHold();
    public static void HoldAllEnemies() => Enemies.ForEach(MakeCharacterHold);
    public static void UnHoldAllEnemies() => Enemies.ForEach(MakeCharacterUnHold);
    public static void HoldAllHeros() => EachHero(MakeCharacterHold);
    public static void UnHoldAllHeros() => EachHero(MakeCharacterUnHold);

    public static void SetArmor(CharacterCom character, float armor)
    {
        var health = character.characterHealth;
        // The origin values change along with the current ones, so the armor from before can't be
        // read back from them; a script that wants it again has to pass it in.
        health.MagicArmor = health.originMagicArmor = health.PhysicsArmor = health.originPhysicsArmor = armor;
    }

    public static void SetDodge(CharacterCom character, float dodge) =>
        character.characterHealth.dodge = character.characterHealth.originDodge = dodge;

    /// <param name="enemyId">Changes nothing.</param>
    public static void CloseAllHeroMiss(int enemyId) => EachHero(LayBare);

    /// <summary>
    /// The hero only decides whose enemies are counted. A place with nobody, such as -1, is
    /// skipped, so fewer than three can be named.
    /// </summary>
    public static void CloseAllEnemyMiss(int heroId, int enemy0, int enemy1, int enemy2)
    {
        foreach (int place in (int[])[enemy0, enemy1, enemy2])
            if (GetEnemyByID(HeroAt(heroId), place) is { } enemy) LayBare(enemy);
    }

    /// <summary>Its hits take a share of the target's whole life, whatever the formula says.</summary>
    public static void OpenEnemyDirectDamage(int enemyId, float precentDamage) => StrikeDirectly(EnemyAt(enemyId), precentDamage);
    public static void OpenHeroDirectDamage(int heroId, float precentDamage) => StrikeDirectly(HeroAt(heroId), precentDamage);
    /// <summary>
    /// Only the switch goes off; the share stays stored until StrikeDirectly writes it anew.
    /// </summary>
    public static void CloseHeroDirectDamage(int heroId) => HeroAt(heroId)?.characterAttack.DirectDamage = false;

    public static void MakeHeroNotDie(CharacterCom hero, bool notDie)
    {
        // Taken off first in either case, so that repeated calls with true leave one subscription
        // and not several. Taking off a handler that isn't there does nothing.
        hero.characterHealth.doHurt -= OnHurtButNotDie;
        if (notDie) hero.characterHealth.doHurt += OnHurtButNotDie;
    }

    public static void OnHurtButNotDie(CharacterCom sufferer, float damage, CharacterCom? murderer, bool isMagic, bool critical,
        HitArgs? args)
    {
        var health = sufferer.characterHealth;
        // With an HPMax of 2000, a hit that leaves 150 is made up to 200, while 200 or more stays
        // as it is.
        if (health.LifeFraction < UndyingShare) health.SetHPSafe(health.HPMax * UndyingShare);
    }

    public static void CloseAllHatred()
    {
        Log.Info("关闭所有仇恨");
        // Things that can be destroyed are passed over and keep their setting.
        foreach (var character in CharacterManager.Everybody())
            if (!character.IsDestructibleThing) character.characterAttack.Hatred.TakeEffect = false;
    }

    public static void ShowFireFocus(int enemyId)
    {
        if (EnemyAt(enemyId) is { } enemy) GameEvent.Ins!.OnFocusFire?.Invoke(enemy);
    }

    public static void ShowBossWarning(int enemyId)
    {
        // Shows the bar only for a character that has an Enemy component with its definition set,
        // and only while the campaign mode and its interface exist.
        if (EnemyAt(enemyId)?.Get<Enemy>() is { enemyDef: { } row } enemy)
            GameModeCampaign.Ins?.uiInterface?.ShowBossHP(row, enemy.characterHealth);
    }

    public static void HideEnemy(int heroId, int enemyId) => GetEnemyByID(HeroAt(heroId), enemyId)?.Node.Active = false;
    public static void ShowEnemy(int heroId, int enemyId) => GetEnemyByID(HeroAt(heroId), enemyId)?.Node.Active = true;

    public static void SetCharacterAnimationSpeed(bool isHero, int cID, float speed)
    {
        if (!isHero) Log.Info($"change Speed {isHero}  cId {cID}  speed {speed}");
        (isHero ? HeroAt(cID) : EnemyAt(cID))?.characterState.animator.Speed = speed;
    }

    public static void FadeOut(float time) => MainUICameraFade.instance?.FadeOut(Color.Black, time);
    public static void FadeIn(float time) => MainUICameraFade.instance?.FadeIn(Color.Black, time);

    public static void SmoothMoveToWorldPosition(Vector3 position, float maxDelta) =>
        GameModeCampaignCamera.Ins?.SmoothMoveToWorldPosition(position, maxDelta);

    public static void EnableCameraUpdate() => GameModeCampaignCamera.Ins?.EnableFollowGroup();

    /// <summary>
    /// Takes the place from HeroList, whereas EachHero walks Party. A negative or too large place
    /// gives null.
    /// </summary>
    static Hero? HeroAt(int place) => Hero.HeroList.ElementAtOrDefault(place);
    static CharacterCom? EnemyAt(int place) => GetEnemyByID(Hero.currentControledHero, place);

    static void EachHero(Action<Hero> action)
    {
        foreach (var hero in Hero.Party) action(hero);
    }

    /// <summary>
    /// Takes away armor of both kinds and dodge, current and origin values alike; UseSkillKill
    /// relies on it just before its cast.
    /// </summary>
    static void LayBare(CharacterCom character)
    {
        SetArmor(character, 0);
        SetDodge(character, 0);
    }

    static void StrikeDirectly(CharacterCom? character, float share)
    {
        if (character?.characterAttack is { } attack)
        {
            attack.DirectDamage = true;
            attack.DirectDamagePercentage = share;
        }
    }
}
