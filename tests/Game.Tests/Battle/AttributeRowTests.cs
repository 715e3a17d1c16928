/*
 * Compares fighters with and without one skill, talent or piece of gear, to see that the
 * attributes it names really change in a fight. The generators yield Trials: two fighters alike
 * but for that one thing, and the names, taken from its row by Words or Columns or, for badges,
 * from the badge's page. EveryRowKeepsItsWord puts them into shared fights by the chunk, where
 * Faults compares the Figures of both fighters and lists the names that break their word. The
 * FightWorld lives as long as one test.
 */
using Game.Tests.Tables;

namespace Game.Tests.Battle;

/// <summary>Whatever names attributes changes them on its fighter, and names no attack that its hero doesn't strike with.</summary>
public sealed class AttributeRowTests : IDisposable
{
    /// <summary>
    /// A pair is two fighters, so a full chunk brings 40 of them into one fight.
    /// </summary>
    const int PairsInAFight = 20;

    /// <summary>
    /// Whole is what the word AddAttr stands for. OfEitherSort holds the names that exist once with
    /// P and once with M in front, of which a hero uses only one; IsUsed looks them up without that
    /// letter.
    /// </summary>
    static readonly string[] Whole = ["Life", "PAttack", "MAttack", "PArmor", "MArmor"],
        OfEitherSort = ["Attack", "Critical", "DeArmor", "Vampirism"];

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>A hero of each career; what is the same for a whole career is tried on these.</summary>
    static int[] OneOfEachCareer => [.. FightWorld.Heroes.DistinctBy(static id => Client.Hero[id]!.Career!.ID)];

    [Fact]
    public void EveryRowKeepsItsWord()
    {
        Trial[] trials =
        [
            .. OwnSkills(), .. SharedSkills(), .. OwnTalents(), .. Meridians(), .. Badges(), .. Equipment(), .. Verses(), .. DrawnTalents(),
            .. Lent(), .. Artifacts(), .. PetGear(),
        ];
        // Faults are gathered over all fights before the assertion, so one run shows every broken
        // row.
        var broken = trials.Chunk(PairsInAFight).SelectMany(Faults).ToList();
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    [Fact]
    public void AnArtifactsSkillGrowsWithEveryLevel()
    {
        foreach (var artifact in Client.Artifact.Datas.Values.Where(static artifact => !artifact.IsMat))
        {
            var strengths = Client.Artifact.Levels.Keys.Select(level =>
                new ArtifactSkillInfo(artifact.MainSkillID, artifact.Rating, level).GetEffectParam(0)!.Value).ToList();
            // Each level is compared with the next, and equal strengths fail too. This relies on
            // Levels.Keys being in ascending order.
            Assert.True(strengths.Zip(strengths.Skip(1)).All(static pair => pair.First < pair.Second), artifact.Name);
        }
    }

    [Theory]
    [InlineData(32303)]
    public void ARivalsTitleMakesTheirHeroesStronger(int title)
    {
        // The same team is read with the title and with title 0, and the quotient shows the
        // title's share: 3 percent more life.
        Assert.Equal(1.03f, LifeUnder(title) / LifeUnder(0), 0.001f);

        static float LifeUnder(int title)
        {
            var team = RivalInfo.ReadTeam(new() { TitleID = title },
                JObject.Parse("""{"Team":[{"ID":8001,"Rank":1,"Rating":1,"Level":1}]}""")!, null);
            team.MakeExtraEffect();
            return team.Heros[0]!.FightAttrBuff.Attr.Life;
        }
    }

    static List<string> Faults(Trial[] trials)
    {
        // Trial i puts its fighter without the thing at 2 * i and the one with it at 2 * i + 1;
        // trial 3 is read from places 6 and 7 below. Both sides must keep this order.
        HeroInfo[] fighters = [.. trials.SelectMany(static its => new[] { its.Without, its.With })];
        using var fight = new Fight(fighters, Fight.Plain(8009), new() { Calm = true, Mode = GameMode.Campaign });
        var faults = new List<string>();
        foreach (var (i, its) in trials.Index())
        {
            var (before, after) = (Figures(fight.Mine[2 * i]), Figures(fight.Mine[2 * i + 1]));
            foreach (string name in its.Named)
                if (IsUsed(name, its.With.Data) ? before[name] == after[name] : its.IsOwn && !its.Named.Contains(TwinOf(name)))
                    faults.Add($"{its.What} on {its.With.Data.Name}: {name} {before[name]} > {after[name]}");
        }
        return faults;
    }

    /// <summary>
    /// Here the plain hero is the one with the skill, and the other has it replaced by NullSkill.
    /// The place counts in the hero's data and in HeroInfo alike, so both lists need the same
    /// order.
    /// </summary>
    static IEnumerable<Trial> OwnSkills() =>
        from id in FightWorld.Heroes
        from place in Enumerable.Range(0, Client.Hero[id]!.Skills.Count)
        let row = Client.Hero[id]!.Skills[place]
        where !row.IsGameSkill
        select new Trial($"skill {row.ID}", Hero(id, without => without.Skills[place].Data = Client.Skill.NullSkill), Hero(id), Words(row));

    static IEnumerable<Trial> SharedSkills() =>
        from shared in Client.Skill.GetComboSkillDatas()
        from id in shared.ComboHeros
        select new Trial($"shared skill {shared.ID}", Hero(id), Hero(id, with => with.LoadComboSkills([new(shared, 1, 0)])),
            Words(shared.Skill));

    static IEnumerable<Trial> OwnTalents() =>
        FightWorld.Heroes.SelectMany(static id => Client.Hero[id]!.Talents.Select(talent => WithTalent(id, talent.ID)));

    /// <summary>
    /// Each talent in the table is tried on a hero of each career, whether or not it suits them, so
    /// IsOwn is off and an idle attribute is no fault.
    /// </summary>
    static IEnumerable<Trial> DrawnTalents() =>
        from id in OneOfEachCareer
        from row in ShippedTables.All["HeroTalent"]
        select WithTalent(id, Number(row, "ID")) with { IsOwn = false };

    static Trial WithTalent(int id, int talent) => new($"talent {talent}", Hero(id),
        Hero(id, "Talent", new JArray { new JObject { ["TalentID"] = talent, ["Rating"] = 1, ["Level"] = 5 } }),
        Columns("HeroTalent", ("ID", talent)));

    /// <summary>
    /// Each point is compared with the one before, not with an empty meridian: point 3 is Level 2
    /// against Level 3. A point that adds nothing is thus noticed even if earlier ones did.
    /// </summary>
    static IEnumerable<Trial> Meridians() =>
        from id in OneOfEachCareer
        from point in Enumerable.Range(1, MeridianInfo.MaxLevel)
        select new Trial($"meridian point {point}", Hero(id, "Meridian", Filled(point - 1)), Hero(id, "Meridian", Filled(point)),
            Columns("MeridianAttr", ("ID", Client.Hero[id]!.MeridianID), ("Level", point)));

    static JObject Filled(int points) => new() { ["Level"] = points };

    // Types are shared, so what the badge's page tells counts.
    static IEnumerable<Trial> Badges() => OneOfEachCareer.Select(static id =>
    {
        var with = Hero(id, "SoulBadge", 30);
        // Lines that stand at 0 promise nothing yet and are left out.
        var told = with.SoulBadge!.GetUpgradeAttrubute().Cast<SoulBadgeAttr>().Where(static line => line.GetCurValue() != "0");
        return new Trial("badge", Hero(id), with, [.. told.Select(static line => line.AttrType.ToString().Replace("ExtraLife", "Life"))]);
    });

    /// <summary>
    /// A piece has several rows, one for each rating; DistinctBy keeps the first, whose rating the
    /// piece is then given so that row and piece agree. Only careers that may wear it are tried.
    /// Exclusive pieces are tried on their own hero.
    /// </summary>
    static IEnumerable<Trial> Equipment() =>
        (from row in ShippedTables.All["EquipAttr"].DistinctBy(static row => row["ID"])
         let piece = (ID: Number(row, "ID"), Rating: Number(row, "Rating"))
         from id in OneOfEachCareer
         where Client.Equip[piece.ID]!.GetCareerID().Contains(Client.Hero[id]!.Career!.ID)
         select new Trial($"piece {piece}", Hero(id),
             Hero(id, "Equip", new JArray { new JObject { ["ID"] = piece.ID, ["Rating"] = piece.Rating, ["Level"] = 0 } }), Columns(row)))
        .Concat(
            from id in FightWorld.Heroes
            let piece = Client.Exclusive.FindDataByHeroID(id)!.ID
            select new Trial($"exclusive piece {piece}", Hero(id), Hero(id, "Exclusive", new JObject { ["ID"] = piece }),
                Columns("ExclusiveEquipment", ("ID", piece))));

    /// <summary>
    /// The verse is raised in the finished hero's own mantras, as the change runs after the
    /// constructor.
    /// </summary>
    static IEnumerable<Trial> Verses() =>
        from id in OneOfEachCareer
        from mantra in Client.Mantra.MantraDatas.Values
        from verse in mantra.Buffs
        select new Trial($"verse {verse.ID}", Hero(id), Hero(id, with => with.Mantras[mantra.ID].Buffs[verse.ID].BuffInfo.Level = 9),
            Words(verse)) { IsOwn = false };

    // Frames, titles, VIP levels and artifacts' talents are for a whole team.
    static IEnumerable<Trial> Lent()
    {
        foreach (var row in Client.Skill)
            if (row is { IsGameSkill: false, ID: > 620000 and < 800000 or < 600000 })
                yield return new($"lent skill {row.ID}", Hero(8001), Hero(8001, with => with.LoadBuffs([new(row)])), Words(row))
                    { IsOwn = false };
    }

    static IEnumerable<Trial> Artifacts() => Client.Artifact.Datas.Keys.Select(static id => new Trial($"artifact {id}", Hero(8001),
        Hero(8001, with => with.LoadArtifact(new(new JObject { ["ID"] = id, ["Level"] = 1, ["Exp"] = 0, ["MainSkill"] = 710001 }, 0))),
        Columns("Artifact", ("ID", id))) { IsOwn = false });

    /// <summary>
    /// Piece 0 stands for a pet that wears nothing.
    /// </summary>
    static IEnumerable<Trial> PetGear() => Client.Pet.PetEquipDatas.Keys.Select(static id => new Trial($"pet's piece {id}", Pet(0), Pet(id),
        Columns("PetEquip", ("ID", id))) { IsOwn = false });

    static PetInfo Pet(int piece) => new(new()
    {
        ["ID"] = Client.Pet.PetDatas.Keys.First(), ["PetStatus"] = 0, ["Level"] = 50, ["Equipment"] = piece,
        ["AttackRate"] = new JObject { ["Value"] = 1000 },
    });

    static HeroInfo Hero(int id, Action<HeroInfo>? change = null) => Hero(id, "Exp", 0, change);

    /// <summary>
    /// Rank, rating and level are the same for all, so that two heroes differ only in what is
    /// tried. The entry called grown is set last and would replace one of the fixed ones of that
    /// name; change works on the finished hero.
    /// </summary>
    static HeroInfo Hero(int id, string grown, JToken how, Action<HeroInfo>? change = null)
    {
        var hero = new HeroInfo(new JObject { ["ID"] = id, ["Rank"] = 6, ["Rating"] = 15, ["Level"] = 100, [grown] = how }, false);
        change?.Invoke(hero);
        return hero;
    }

    /// <summary>
    /// Turns the words of a prefab into attribute names by cutting off the first three letters and
    /// any "Pct": "AddAttr|AddDodgePct" gives the five of Whole and Dodge. The two words above the
    /// last case stand for several attributes. A new word must lead to a name that Figures knows.
    /// </summary>
    static string[] Words(SkillData row) => [.. row.Prefab.Split('|').SelectMany(static word => word switch
    {
        "AddAttr" => Whole,
        "AddCritical" => ["PCritical", "MCritical"],
        _ => [word["Add".Length..].Replace("Pct", "")],
    })];

    /// <summary>
    /// Takes the first row that matches all parts of the key, and throws if there is none.
    /// </summary>
    static string[] Columns(string table, params (string Column, int Value)[] key) =>
        Columns(ShippedTables.All[table].First(row => key.All(part => Number(row, part.Column) == part.Value)));

    /// <summary>
    /// A column counts as named if it bears the name of an attribute and is neither empty nor 0.
    /// </summary>
    static string[] Columns(Dictionary<string, object?> row) =>
        [.. PrimaryAttr.Names.ToArray().Union(ExtraBuff.Names.ToArray()).Where(name =>
            row.GetValueOrDefault(name)?.ToString() is not (null or "0"))];

    static int Number(Dictionary<string, object?> row, string column) => Convert.ToInt32(row[column]);

    /// <summary>
    /// Cuts off the first letter before the look-up: "PAttack" becomes "Attack" and is used only by
    /// heroes without MEarnings, while "PArmor" becomes "Armor", which is not in the list, and so
    /// counts for everyone.
    /// </summary>
    static bool IsUsed(string name, HeroData hero) => !OfEitherSort.Contains(name[1..]) || name[0] == (hero.MEarnings > 0 ? 'M' : 'P');
    static string TwinOf(string name) => (name[0] == 'M' ? 'P' : 'M') + name[1..];

    /// <summary>
    /// The keys must be the names that Words and Columns yield, since Faults looks them up directly
    /// and an unknown one throws. SkillBoost is read from the cooldown of the first skill, which is
    /// one reason to ask for a change and not for growth.
    /// </summary>
    static Dictionary<string, float> Figures(CharacterCom one)
    {
        var (attack, health) = (one.characterAttack, one.characterHealth);
        return new()
        {
            ["Life"] = health.originHPMax, ["PArmor"] = health.originPhysicsArmor, ["MArmor"] = health.originMagicArmor,
            ["PAttack"] = attack.originPhysicsPower, ["MAttack"] = attack.originMagicPower,
            ["MoveSpeed"] = one.characterControl.originMoveSpeed, ["AttackRate"] = attack.originAttackSpeed,
            ["PCritical"] = attack.originPhysicsCritical, ["MCritical"] = attack.originMagicCritical,
            ["CriticalLv"] = attack.OriginCriticalLv,
            ["PDeCritical"] = health.OriginPDeCritical, ["MDeCritical"] = health.OriginMDeCritical,
            ["PVampirism"] = health.originPhysicsVampire, ["MVampirism"] = health.originMagicVampire,
            ["PDeArmor"] = attack.OriginPDeArmor, ["MDeArmor"] = attack.OriginMDeArmor,
            ["Hit"] = attack.OriginHit, ["Dodge"] = health.originDodge, ["Tough"] = health.OriginTough, ["God"] = attack.OriginGod,
            ["See"] = health.OriginSee, ["DeDamage"] = health.OriginDeDamage,
            ["SkillBoost"] = one.characterSkill.skillSlots[0].CD,
            ["ExtraDamage"] = attack.OriginExtraDamage, ["ExtraDeDamage"] = attack.OriginExtraDeDamage,
        };
    }

    /// <summary>A fighter without something and with it.</summary>
    /// <param name="Named">The attributes that it names to players.</param>
    sealed record Trial(string What, HeroInfo Without, HeroInfo With, string[] Named)
    {
        /// <summary>Whether it is meant for this very hero; what players choose may be idle, and the screens say so.</summary>
        public bool IsOwn { get; init; } = true;
    }
}
