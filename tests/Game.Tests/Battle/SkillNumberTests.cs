/*
 * Plays the same seeded fight twice, once with the row as it is and once with a single number
 * multiplied by 1.5, and compares the two frame by frame. Course stages a fight and yields one
 * hash from LookAt per frame, Changes compares two such sequences, and the test tries seeds until
 * one differs, listing the numbers for which none does. The comparison means something only while
 * both runs draw the same dice and differ in nothing but the slot that SlotOf builds.
 */
using System.Numerics;

namespace Game.Tests.Battle;

/// <summary>
/// Nothing that a battle skill's row promises is idle: with any one of its numbers raised by half, some fight takes another course.
/// </summary>
[Long]
public sealed class SkillNumberTests : IDisposable
{
    const float Frame = 0.05f, Seconds = 16;
    /// <summary>
    /// Below zero, so that they never meet the indices from 0 up that stand for effect parameters.
    /// </summary>
    const int PhysicsEarning = -1, MagicEarning = -2;

    /// <summary>
    /// So many fights are tried: much shows only against some race or sex, on low life or with luck, and what has a limit only below that.
    /// Two more points of dodging change one in some 75.
    /// </summary>
    const int Fights = 600;

    /// <summary>In one of so many a foe casts, too, and is answered with a skill.</summary>
    const int FightsToAnswered = 13;

    readonly FightWorld world = new();

    public SkillNumberTests() => Client.Game.EnemyArtifact = new(new()
    {
        ["ID"] = 1001, ["Level"] = 20, ["Exp"] = 0, ["MainSkill"] = 710001, ["Skill"] = new JArray()
    }, 0);

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryNumberOfEverySkillChangesTheFight()
    {
        var (idle, seen) = (new List<string>(), new HashSet<(string, int)>());
        foreach (var row in FightWorld.Skills)
        {
            // Rows with the same prefab and equally many numbers count as one, and the first of
            // them is tried for all.
            if (!row.IsGameSkill || !seen.Add((row.Prefab, NumbersOf(row).Count()))) continue;
            var usual = new Dictionary<int, List<int>>();
            // Any stops at the first seed that shows a change; an idle number costs all 600
            // fights.
            foreach (int number in NumbersOf(row))
                if (!Enumerable.Range(0, Fights).Any(seed => Changes(row, number, seed, usual)))
                    idle.Add($"{row.ID} {row.Name}: {NameOf(number)}");
        }
        Assert.True(idle.Count == 0, string.Join('\n', idle));
    }

    static IEnumerable<int> NumbersOf(SkillData row)
    {
        // An earning of zero is left out, since half as much again is still zero.
        if (row.PEarnings != 0) yield return PhysicsEarning;
        if (row.MEarnings != 0) yield return MagicEarning;
        for (int i = 0; i < row.GetEffectParamCount(); i++) yield return i;
    }

    static string NameOf(int number) => number switch
    {
        PhysicsEarning => nameof(SkillData.PEarnings), MagicEarning => nameof(SkillData.MEarnings), _ => $"${number + 1}"
    };

    static bool Changes(SkillData row, int number, int seed, Dictionary<int, List<int>> usual)
    {
        // The unraised course is played to its end and kept for the row's other numbers. The
        // raised one is lazy: it stops at the first frame that differs, and its fight is disposed
        // then.
        if (!usual.TryGetValue(seed, out var course)) usual[seed] = course = [.. Course(row, null, seed)];
        return !course.SequenceEqual(Course(row, number, seed));
    }

    /// <summary>What is seen after each frame of a fight in which one uses the skill and all strike.</summary>
    static IEnumerable<int> Course(SkillData row, int? raised, int seed)
    {
        // The order of the draws below belongs to the seed's fight: one more or one fewer shifts
        // those after it. None may depend on the raised number, or the two runs would differ for
        // that alone.
        var dice = new Random(Luck.Of(seed));
        int[] users = [8015, 8011, 8010], foes = [8001, 8002, 9014, 8005];
        using var fight = new Fight(Fight.Plain(Any(foes), 8011), Fight.Plain(Any(users), 8010),
            new() { Calm = true, Distance = 3, Frame = Frame, Seed = seed, Ground = 24 });
        var (user, foe) = (fight.Theirs[0], fight.Mine[0]);
        float life = Any(1e4f, 1e3f, 1e6f), critical = Any(0, 30, 100), hit = Any(10000, 0);
        // With a pause of 5, a skill with Initiative is used at about 0, 5, 10 and 15 seconds;
        // with 16, only in the first frame.
        float userHas = Any(0.5f, 0.05f, 1), foesHave = Any(0.5f, 0.1f, 1), pause = Any(5, Seconds);
        foreach (var one in fight.All)
        {
            var (health, attack) = (one.characterHealth, one.characterAttack);
            health.ResetLife(life);
            health.HP = life * (one == user ? userHas : foesHave);
            attack.physicsPower = attack.originPhysicsPower = attack.magicPower = attack.originMagicPower = 200;
            attack.physicsCritical = attack.originPhysicsCritical = attack.magicCritical = attack.originMagicCritical = critical;
            attack.Hit = attack.OriginHit += hit;
            attack.AutoFindTarget = true;
            // 32 seconds, twice the fight's length; LookAt hashes what is left, so a skill that
            // alters cooldowns shows.
            foreach (var waiting in one.characterSkill.skillSlots) waiting.currentCD = 2 * Seconds;
        }
        BuffChangePhysicsDefense.ChangeDefense(foe, -1, Seconds, "", 0);
        if (dice.Next(2) == 0) BuffHoldCure.HoldCure(foe, foe, life / 50, 1, Seconds, false, 0, 1, "", 0);
        var slot = SlotOf(row, raised, user);
        for (float passed = 0; passed < Seconds; passed += Frame)
        {
            if (row.Initiative ? passed % pause < Frame : passed == 0) Use(slot, row, user, foe);
            // Seeds 12, 25, 38 and so on, 46 of the 600, roughly every four seconds.
            if (seed % FightsToAnswered == FightsToAnswered - 1 && passed % 4 < Frame)
                foreach (var (caster, target) in new[] { (foe, user), (user, foe) })
                    caster.characterSkill.UseSkill(0, target.Position, cancelCallback: static () => { });
            fight.Run(Frame);
            yield return LookAt(fight);
        }

        T Any<T>(params T[] all) => all[dice.Next(all.Length)];
    }

    static CharacterSkillSlot SlotOf(SkillData row, int? raised, CharacterCom user)
    {
        var slot = new CharacterSkillSlot();
        slot.InitData(new GameClient.SkillInfo(null, row, 0), 0, user);
        // Done after InitData has set the slot up; with null no branch matches and the slot stays
        // as the row gives it.
        if (raised == PhysicsEarning) slot.physicsEarning *= 1.5f;
        else if (raised == MagicEarning) slot.magicEarning *= 1.5f;
        else if (raised is { } number) slot.args[number] *= 1.5f;
        return slot;
    }

    static void Use(CharacterSkillSlot slot, SkillData row, CharacterCom user, CharacterCom foe)
    {
        if (!user.IsAlive) return;
        var sample = SceneObjectUtility.LoadSkillFromUpdate(row.Prefab)!;
        var skill = SkillBase.SpawnSkill(sample, new(slot, foe.Position, Quaternion.Identity, user, foe,
            user.characterSkill.mountPointsDic[sample.mpType], !row.Initiative), true);
        if (skill.effective) user.characterSkill.currentSkills.Add(skill);
    }

    static int LookAt(Fight fight)
    {
        // HashCode is seeded anew in each process, so these values can be compared within one run
        // but not stored.
        var seen = new HashCode();
        foreach (var one in fight.All)
        {
            seen.Add(one.characterHealth.HP);
            seen.Add(one.Position);
            seen.Add(one.characterSkill.silent);
            foreach (var slot in one.characterSkill.skillSlots)
            {
                seen.Add(slot.currentCD);
                foreach (float? number in slot.args) seen.Add(number);
            }
        }
        return seen.ToHashCode();
    }
}
