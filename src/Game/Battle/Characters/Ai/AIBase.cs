/*
 * Drives a fighter through two inputs: a frame update and the battle's skill event. Each update
 * looks for a target only while the character is idle and casts only while it attacks, so the
 * state machine decides which half acts. The skill event starts a delayed dodge, whose destination
 * comes from the static geometry at the end. CharacterAI calls the update and the hooks, and
 * disposes of the mind when it is replaced or the character dies.
 */
using System.Numerics;

namespace Game;

/// <summary>What a fighter does beyond its blows: it seeks enemies, casts, calls its allies and steps out of danger.</summary>
public class AIBase
{
    const float SlowestReaction = 0.5f;

    protected readonly CharacterAI ai;
    readonly GameEvent? events = GameEvent.Ins;

    public AIBase(CharacterAI ai)
    {
        this.ai = ai;
        events?.OnSkillPrepare += OnSkillPrepare;
    }

    /// <summary>The skills that it may cast.</summary>
    public List<CharacterSkillSlot> useableSkills { get; private set; } = [];

    /// <summary>
    /// Without this the event would keep the discarded mind alive and let it go on dodging.
    /// </summary>
    public virtual void Dispose() => events?.OnSkillPrepare -= OnSkillPrepare;

    public virtual void Update()
    {
        CheckFindPath();
        CheckUseSkill();
    }

    /// <summary>Hears of every skill that anybody prepares.</summary>
    public virtual void OnSkillPrepare(CharacterCom caster, SkillUseInfo useInfo, CharacterSkillSlot slot)
    {
        if (!ai.AutoAvoidSkill || !ai.IsEnemy(caster) || ai.characterState.IsCurrentState(CharacterFSM.State.Skill)) return;
        if (slot.skillObject is { affectUnionType: AffectUnionType.Enemy } skill)
            ai.Run(Dodge(caster, useInfo.skillPosition, skill.runeInfo));
    }

    public virtual void OnIdleEnd() { }
    public virtual void OnHurt(float damage, CharacterCom? murderer) => CallAllies();
    public virtual void OnFindTarget(CharacterCom target) => CallAllies();

    /// <summary>Casts in the midst of attacking: the player's skill first, else any that is ready.</summary>
    public virtual void CheckUseSkill()
    {
        if (!ai.characterState.IsCurrentState(CharacterFSM.State.Attack) || ai.characterSkill.HasWish) return;
        // One place for each slot, so the count can't run past the end even if all are ready.
        Span<int> ready = stackalloc int[useableSkills.Count];
        int count = 0;
        foreach (var slot in useableSkills)
        {
            if (!slot.Useable) continue;
            if (slot is { controlByPlayer: true, NoMoreChance: false })
            {
                UseSkill(slot.index);
                return;
            }
            ready[count++] = slot.index;
        }
        if (count > 0) UseSkill(ready[BattleRandom.Range(0, count)]);
    }

    public void UseSkill(int skillIndex) => ai.characterSkill.UseSkill(skillIndex, Aim);

    /// <summary>
    /// FindAll makes a new list, so a later unlock or change of AutoUseSkill shows only after
    /// another call; the setter of AutoUseSkill makes one.
    /// </summary>
    public void UpdateUseableSkill() => useableSkills = ai.characterSkill.skillSlots.FindAll(slot =>
        slot is { unlocked: true, isPassive: false } && (CastsMainSkills || !slot.controlByPlayer));

    /// <summary>Where somebody runs who stands in a skill that is aimed at a point; null for those who are safe.</summary>
    public static Vector3? WayOut(Vector3 standing, Vector3 caster, Vector3 aimed, SkillRuneInfo rune) => rune.runeType switch
    {
        SkillRuneType.Circle or SkillRuneType.Fixed => OutOfCircle(standing, aimed, rune.reachRadius * 0.5f),
        SkillRuneType.Sector or SkillRuneType.Line =>
            OffLine(standing, caster, aimed == standing ? aimed + new Vector3(0.1f, 0, 0) : aimed),
        _ => null,
    };

    protected virtual bool CastsMainSkills => ai.AutoUseSkill;

    /// <summary>At which place skills are aimed.</summary>
    protected virtual Vector3 Aim => (ai.characterAttack.attackTarget ?? ai).Position;

    protected void GoForNearestEnemy()
    {
        if (CharacterManager.FindNearstEneny(ai) is not { } enemy) return;
        ai.characterAttack.AttackTarget(enemy);
        ai.characterState.RunTo(enemy.Position);
    }

    void CheckFindPath()
    {
        if (!ai.AutoFindPath || !ai.characterState.IsCurrentState(CharacterFSM.State.Idle)) return;
        if (ai.characterAttack.attackTarget is not { } target) GoForNearestEnemy();
        else if (ai.characterAttack.Reaches(target)) ai.characterState.ProcessEvent(CharacterFSM.Event.Find_enemy);
        else ai.characterState.RunTo(target.Position); // a blow that is always finished would land from any distance
    }

    /// <summary>
    /// Each ally looks as far as its extraHurtAlertRadius for extraAlertTime seconds, by default 35
    /// instead of 10 for 0.2 seconds.
    /// </summary>
    void CallAllies()
    {
        foreach (var ally in CharacterManager.AlliesOf(ai)) ally.characterAttack.ExtraHurtAlert();
    }

    IEnumerator<Wait> Dodge(CharacterCom caster, Vector3 aimed, SkillRuneInfo rune)
    {
        // Positions are read after this wait, so whoever has left the area by then isn't sent
        // running; only the aimed point dates from the preparation.
        yield return Wait.Seconds(BattleRandom.Range(0, SlowestReaction));
        if (WayOut(ai.Position, caster.Position, aimed, rune) is not { } safety) yield break;
        ai.characterAttack.StopAttack();
        ai.characterState.RunTo(safety);
    }

    /// <summary>
    /// Runs straight out from the middle, a fifth further than needed: with radius 5 and a distance
    /// of 3 it goes 2 * 1.2 = 2.4 and ends at 5.4. Close to the middle it takes the X axis, since a
    /// zero offset has no direction to normalize.
    /// </summary>
    static Vector3? OutOfCircle(Vector3 standing, Vector3 middle, float radius)
    {
        var offset = standing - middle;
        var way = offset.LengthSquared() < 0.1f ? new(0.1f, 0, 0) : offset;
        return way.Length() >= radius ? null : standing + Vector3.Normalize(way) * ((radius - offset.Length()) * 1.2f);
    }

    /// <summary>
    /// Measures the distance square to an endless line, so those behind the caster move too. Within
    /// about 2.6 (the root of 7) they go 3 further aside: with the line along Z from the origin,
    /// (1, 0, 4) becomes (4, 0, 4). Somebody exactly on the line gets a level perpendicular
    /// instead.
    /// </summary>
    static Vector3? OffLine(Vector3 standing, Vector3 caster, Vector3 aimed)
    {
        var along = aimed == caster ? Vector3.UnitZ : Vector3.Normalize(aimed - caster);
        var aside = standing - caster - along * Vector3.Dot(standing - caster, along);
        if (aside.LengthSquared() >= 7) return null;
        return standing + Vector3.Normalize(aside.LengthSquared() < 1e-6f ? new(along.Z, 0, -along.X) : aside) * 3;
    }
}
