/*
 * Checks skill rows, their texts and their templates against one another, partly by reading the
 * data and partly by playing fights. The fighting tests cast a row at foes whose life is set to a
 * million, run the fight in small steps and then look at life, buffs or the number of blows. Cast
 * judges a row by phrases in its Chinese description, so the wording of the data is part of what
 * is tested. Cast and Blows share Spawn, which puts the skill into the fight directly, while the
 * test of casting on arrival goes through a hero's own slot. Most tests gather the offenders first
 * and fail once with their names.
 */
using System.Numerics;
using System.Text.RegularExpressions;

namespace Game.Tests.Battle;

/// <summary>Every skill of the game data does in a fight what its text tells the player.</summary>
public sealed class SkillRowTests : IDisposable
{
    const float Life = 1e6f, TripledFrame = 0.05f;

    /// <summary>
    /// Phrases that tell of a stun; one of them in a description is enough for Cast to expect a
    /// faint.
    /// </summary>
    static readonly string[] Stuns = ["击晕", "麻痹", "动弹不得", "呆立", "冻住", "不能动弹", "熊抱", "拖住"];

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryRowKeepsItsPromiseAndLeavesNothingBehind()
    {
        var broken = new List<string>();
        // Set before the first Cast, whose caster stands on the rivals' side.
        Client.Game.EnemyArtifact = new(new()
        {
            ["ID"] = 1001, ["Level"] = 1, ["Exp"] = 0, ["MainSkill"] = 710001, ["Skill"] = new OrvPlugin.Data.Json.JArray()
        }, 0);
        foreach (var row in FightWorld.Skills)
            if (row is { IsGameSkill: true, Initiative: true }) broken.AddRange(Cast(row).Select(fault => $"{row.ID} {row.Name}: {fault}"));
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    /// <summary>Chance may spare somebody, but not each time.</summary>
    [Fact]
    public void NoRowLosesABlowOnASlowScreenAtAnySpeed()
    {
        // A row is reported only if it loses a blow with all five seeds; All stops at the first
        // seed that loses none.
        var weaker = FightWorld.Skills.Where(static row => row is { IsGameSkill: true, Initiative: true }
            && Enumerable.Range(1, 5).All(seed => LosesABlow(row, seed)));
        Assert.Empty(weaker.Select(static row => row.Name));

        static bool LosesABlow(SkillData row, int seed)
        {
            // The measure is 30 frames a second at normal speed, against 10 frames a second at
            // double and triple speed. A row that hurts nobody even then cannot lose anything and
            // passes.
            int usual = Blows(row, seed, 1 / 30f, 1);
            return usual > 0 && new[] { 2, 3 }.Any(speed => Blows(row, seed, 1 / 10f, speed) < usual);
        }
    }

    /// <summary>A press on the way to somebody casts as soon as the skill counts as in reach.</summary>
    [Fact]
    public void WhatIsCastOnArrivalReachesWhomItIsMeantFor()
    {
        // Only rows whose text promises points of damage are tried, since the proof of reaching
        // somebody is lost life.
        var misses = FightWorld.Skills.Where(static row => row is { IsGameSkill: true, Initiative: true }
            && row.Description.Contains("点伤害") && !row.Prefab.StartsWith("artifact/") && !HurtsOnArrival(row));
        Assert.Empty(misses.Select(static row => row.Name));

        static bool HurtsOnArrival(SkillData row)
        {
            const float Longest = 12, Step = 0.2f;
            var rules = new FightRules { Calm = true, Mode = GameMode.Campaign, Frame = TripledFrame };
            using var fight = new Fight(Fight.Plain(8022), Fight.Plain(9001), rules);
            var (user, foe) = (fight.Mine[0], fight.Theirs[0]);
            foe.characterHealth.ResetLife(Life);
            var slot = user.characterSkill.skillSlots[0];
            // The row takes the place of the hero's first skill, so that UseSkill(0) below runs
            // the usual way of approach and cast with it.
            slot.InitData(new GameClient.SkillInfo(null, row, 0), 0, user);
            (slot.skillObject, slot.unlocked) = (SceneObjectUtility.LoadSkillFromUpdate(row.Prefab), true);
            user.characterAttack.Hit = user.characterAttack.OriginHit = 10000;
            user.characterSkill.UseSkill(0, foe.Position, runToPos: true);
            // Ends with the first wound, or after 12 seconds in which the foe has kept its full
            // life.
            for (float passed = 0; passed < Longest && foe.characterHealth.HP >= Life; passed += Step)
            {
                user.characterAttack.StopAttack(); // its blows are none of the cast's
                fight.Run(Step);
            }
            return foe.characterHealth.HP < Life;
        }
    }

    /// <summary>Foes have ever more life; percentages and seconds keep up by themselves.</summary>
    [Fact]
    public void WhatAnArtifactDoesInPointsGrowsWithItsLevel()
    {
        int highest = Client.Artifact.Levels.Keys.Max();
        // Numbers are paired by their place in the text, and at the highest level each must be at
        // least five times that of level 0: 100 points have to become 500, and 499 would be
        // reported. A text without points yields no pairs and passes.
        var idle = Client.Artifact.Datas.Values.Where(kind => !kind.IsMat && PointsAt(kind, highest).Zip(PointsAt(kind, 0))
            .Any(static points => points.First < 5 * points.Second));
        Assert.Empty(idle.Select(static kind => kind.Name));

        static IEnumerable<int> PointsAt(ArtifactData kind, int level) =>
            Regex.Matches(new ArtifactSkillInfo(kind.MainSkillID, kind.Rating, level).GetDescription(), @"(\d+)点")
                .Select(static match => int.Parse(match.Groups[1].Value));
    }

    // Players would read "$4".
    [Fact]
    public void NoTextTellsOfAnEffectThatItsRowLacks()
    {
        foreach (var row in FightWorld.Skills) Assert.DoesNotMatch(@"\$\d", row.GetDescription());
    }

    [Fact]
    public void NoTwoHeroesShareASkill()
    {
        // Compared by prefab, not by name or ID: two rows that load the same template count as the
        // same skill.
        var names = Fight.Team(FightWorld.Heroes).SelectMany(static hero => hero.Skills)
            .Where(static skill => skill.Data.IsGameSkill).Select(static skill => skill.Data.Prefab).ToList();
        Assert.Equal(names.Distinct(), names);
        Assert.All(names, static name => Assert.NotNull(SceneObjectUtility.LoadSkillFromUpdate(name)));
    }

    [Fact]
    public void EachExclusivePieceBringsTheBetterFormOfASkill()
    {
        foreach (var piece in Client.Exclusive.ExclusiveEquipDatas.Values)
        {
            // A hero at the lowest rank, rating and level, wearing the piece, so that the better
            // skill can come from nothing but the piece.
            var hero = new HeroInfo(new JObject
            {
                ["ID"] = piece.HeroID, ["Rank"] = 1, ["Rating"] = 1, ["Level"] = 1, ["Exclusive"] = new JObject { ["ID"] = piece.ID },
            }, false);
            Assert.Contains(piece.ExclusiveSkillData, hero.Skills.Select(static skill => skill.Data));
        }
    }

    [Fact]
    public void NoIconTakesStrengthForHarmOrHarmForStrength()
    {
        const string folder = "skill/";
        // Icons that stand for harm; any other icon but 0 counts as one for strength.
        int[] harm = [682, 684, 686, 688, 691, 692, 693, 694, 695, 696];
        // A buff is wrong if it adds under a harm icon or takes away under another: 682 with add
        // true is listed, and so is 683 with add false. The field is looked up by its name, so a
        // buff without a public bool called add is passed over, and renaming that field would
        // empty the test without failing it.
        var wrong =
            from path in Resources.All<Template>()
            where path.StartsWith(folder)
            from buff in SkillBase.Of(Resources.Load<Template>(path)!).Node.AllBelow<SkillBuff>()
            where buff.IconId != 0 && buff.GetType().GetField("add")?.GetValue(buff) is bool adds && adds == harm.Contains(buff.IconId)
            select $"{path[folder.Length..]} {buff.GetType().Name} {buff.IconId}";
        Assert.Empty(wrong);
    }

    // A team has fighters of both sorts, and 攻击 alone promises something to all of them.
    [Fact]
    public void WhatChangesAttackChangesBothSortsUnlessItsTextNamesOne()
    {
        // The lookbehind passes over attack that is named as physical or magic. Of the rest, a row
        // is listed if its attack buffs, halos included, are all of one sort; a row without such
        // buffs has no sorts and is not listed.
        var half =
            from row in FightWorld.Skills
            where row.IsGameSkill && Regex.IsMatch(row.Description, "(?<!物理|法术)攻击(提高|降低)")
            let skill = SceneObjectUtility.LoadSkillFromUpdate(row.Prefab)!.Node
            let sorts = skill.AllBelow<SkillBuffAttackPower>().Select(static buff => buff.isMagicPower)
                .Concat(skill.AllBelow<SkillBuffAttackPower_Halo>().Select(static buff => buff.isMagicPower))
            where sorts.Distinct().Count() == 1
            select row.Name;
        Assert.Empty(half);
    }

    // Casts come out of a pool, so what one has switched off has to come back.
    [Fact, Logs("该技能这局已经释放过了")]
    public void EachCastIsSeenLikeTheFirst()
    {
        using var fight = new Fight(Fight.Plain(8009), Fight.Plain(8011), new() { Calm = true });
        foreach (var one in fight.All) one.characterHealth.ResetLife(Life);
        var changed = new List<string>();
        foreach (var sample in Resources.All<Template>().Where(static path => path.StartsWith("skill/"))
            .Select(static path => SkillBase.Of(Resources.Load<Template>(path)!)))
        {
            // Evaluated from left to right, so the first value belongs to the earlier cast.
            var (first, second) = (PartsOfCast(), PartsOfCast());
            if (first != second) changed.Add($"{sample.Template.Path}: {first}, then {second}");

            int PartsOfCast()
            {
                // Parts are counted while the skill is still out, a tenth of a second after its
                // spawn. Despawn and three more seconds then let it end before the same sample is
                // cast again.
                var skill = Fight.Spawn(sample, fight.Mine[0], fight.Theirs[0], 1, 1, 1, 1, 1, 1);
                fight.Run(0.1f);
                int parts = skill.Node.AllBelow<IPlayable>(withInactive: false).Count(static part => part.IsAlive);
                skill.Despawn();
                fight.Run(3);
                return parts;
            }
        }
        Assert.True(changed.Count == 0, string.Join('\n', changed));
    }

    [Fact]
    public void TheStagesTeaRefreshesBothSides()
    {
        // All start at half their life, and 0.51 after nine seconds means that one hundredth of
        // full life came back to each fighter on either side.
        using var fight = new Fight(Fight.Plain(8001), Fight.Plain(8002), new() { Calm = true, Mode = GameMode.Glory });
        foreach (var one in fight.All) one.characterHealth.HP = one.characterHealth.HPMax / 2;
        GameModeBase.SpawnWithoutUser(new(617002), CharacterUnion.Union_2 | CharacterUnion.Union_4);
        fight.Run(9);
        Assert.All(fight.All, static one => Assert.Equal(0.51f, one.characterHealth.LifeFraction, 0.001f));
    }

    // The rivals cast, since only their side can be given an artifact without a player.
    static IEnumerable<string> Cast(SkillData row)
    {
        var rules = new FightRules { Calm = true, Distance = 3, Frame = TripledFrame };
        using var fight = new Fight(Fight.Plain(8009, 8015), Fight.Plain(8011, 8002), rules);
        var (user, foe) = (fight.Theirs[0], fight.Mine[0]);
        // Without a template nothing can be cast, and a silent one is reported at once, so neither
        // gets as far as the fight's other checks.
        if (SceneObjectUtility.LoadSkillFromUpdate(row.Prefab) is not { } sample) return ["it has no template"];
        if (sample.skillAudio is null) return ["it is silent"];
        foreach (var health in fight.All.Select(static one => one.characterHealth))
        {
            health.ResetLife(Life);
            // Half of full life leaves room both ways: a wound shows as less than 500,000 and a
            // cure as more.
            health.HP = Life / 2;
        }
        Spawn(row, sample, user, foe);
        var (wasStunned, wasBuffed) = (false, false);
        // 250 steps of 0.1 make 25 seconds. Stuns and buffs are noted along the way because they
        // may be over by the end, whereas the checks for leftovers below need them gone.
        for (int step = 0; step < 250; step++)
        {
            wasStunned |= fight.Mine.Any(static one => one.characterBuff.buffFaint.isAffect);
            wasBuffed |= fight.All.Any(HasBuff);
            user.characterAttack.StopAttack(); // its blows are no part of the promise
            fight.Run(0.1f);
        }
        string text = row.Description;
        bool hurts = text.Contains("点伤害"),
            heals = text.Contains("恢复") || text.Contains("自己的生命") || text.Contains("归自己");
        (bool IsSo, string Fault)[] faults =
        [
            (hurts && fight.Mine.All(static one => one.characterHealth.HP >= Life / 2), "nobody is hurt"),
            (heals && fight.Theirs.All(static one => one.characterHealth.HP <= Life / 2), "nobody is healed"),
            (fight.Theirs.Any(static one => one.characterHealth.HP < Life / 2) != (text.Contains("自己也烧") || text.Contains("自己也疼")),
                "its own side is hurt or spared"),
            (Stuns.Any(text.Contains) && !wasStunned, "nobody is stunned"),
            (!hurts && !heals && !wasBuffed, "no buff comes"),
            (fight.All.Any(HasBuff) != text.Contains("山影整场不散") || fight.InUse.Any(),
                "something stays, or what should stay doesn't"),
            (sample.Node.AllBelow<WalkOutline>().Any(static it => it.Enabled), "each cast has the whole ground surveyed anew"),
        ];
        return [.. faults.Where(static its => its.IsSo).Select(static its => its.Fault)];
    }

    /// <summary>How often anybody is hurt by one cast.</summary>
    static int Blows(SkillData row, int seed, float frame, float speed)
    {
        // 12 seconds of the fight's own time, whatever its speed.
        const float LongestCast = 12, Step = 0.2f;
        var rules = new FightRules { Calm = true, Distance = 3, Frame = frame, Seed = seed };
        using var fight = new Fight(Fight.Plain(8009, 8015), Fight.Plain(8011, 8002), rules);
        fight.Hasten(speed);
        int blows = 0;
        foreach (var health in fight.All.Select(static one => one.characterHealth))
        {
            health.ResetLife(Life);
            // Counts wounds on both sides, so a skill that also hurts its caster's side gets those
            // blows counted too.
            health.doHurt += (_, _, _, _, _, _) => blows++;
        }
        var user = fight.Theirs[0];
        Spawn(row, SceneObjectUtility.LoadSkillFromUpdate(row.Prefab)!, user, fight.Mine[0]);
        for (float passed = 0; passed < LongestCast; passed += Step)
        {
            user.characterAttack.StopAttack(); // its blows are none of the cast's
            // Divided by the speed so that a hastened fight covers as much of its own time: at
            // speed 2, 0.1 seconds are run for each 0.2 counted.
            fight.Run(Step / speed);
        }
        return blows;
    }

    static void Spawn(SkillData row, SkillBase sample, CharacterCom user, CharacterCom foe)
    {
        // The very high hit keeps ordinary misses from passing for a skill that does nothing or
        // loses a blow.
        user.characterAttack.Hit = user.characterAttack.OriginHit = 10000;
        var slot = new CharacterSkillSlot();
        slot.InitData(new GameClient.SkillInfo(null, row, 0), 0, user);
        SkillBase.SpawnSkill(sample,
            new(slot, foe.Position, Quaternion.Identity, user, foe, user.characterSkill.mountPointsDic[sample.mpType], false), true);
    }

    /// <summary>
    /// Cures over time are kept in a list of their own, so both are searched; a buff that is listed
    /// but no longer takes effect does not count.
    /// </summary>
    static bool HasBuff(CharacterCom one) =>
        one.characterBuff.buffs.Concat(one.characterBuff.buffHoldCures).Any(static buff => buff.isAffect);
}
