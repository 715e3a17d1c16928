namespace Realm.Modules;

/// <summary>What the rules of pets need of the game data.</summary>
static class PetRows
{
    public sealed record Pet(int ID, PetType Type, int? ExclusiveSkill, int?[] Skill_ID, int EggWeight, int? OwnEgg,
        string Life, string PAttack, string PArmor, string MAttack, string MArmor, string AttackRate, string Growth)
    {
        /// <summary>Between which numbers the most of an aptitude is drawn.</summary>
        public string RangeOf(QualityType quality) => quality switch
        {
            QualityType.Life => Life,
            QualityType.PAttack => PAttack,
            QualityType.PArmor => PArmor,
            QualityType.MAttack => MAttack,
            QualityType.MArmor => MArmor,
            QualityType.AttackRate => AttackRate,
            _ => Growth,
        };
    }

    public sealed record PetSkill(int PetSkillID, int Rating)
    {
        public bool IsSenior => Rating == 1;

        /// <summary>Better skills belong to single kinds of pets.</summary>
        public bool IsCommon => Rating <= 1;
    }

    public sealed record PetLevel(int Level, int Exp);
    public sealed record Amulet(int ID, int SkillCount);
    public sealed record AmuletMerge(int ID, int Count, int Probability, int Gold);
    public sealed record VIP(int VipLevel, int PetHatchTime, int PetRestoreTime, int PetWashingPotionReduce);
}

/// <summary>A pet, or what washing would make of one.</summary>
sealed class OwnedPet(JObject json) : Record(json)
{
    /// <summary>The six aptitudes; the growth isn't among them.</summary>
    public static readonly QualityType[] Aptitudes =
        [QualityType.Life, QualityType.PAttack, QualityType.PArmor, QualityType.MAttack, QualityType.MArmor, QualityType.AttackRate];

    public int ID { get => Get(0); set => Set(value); }
    public int Index { get => Get(0); set => Set(value); }
    public string Name { get => Get(""); set => Set(value); }
    public int ChangeNameCount { get => Get(0); set => Set(value); }
    public int PetSex { get => Get(0); set => Set(value); }
    public int Level { get => Get(1); set => Set(value); }
    public int Exp { get => Get(0); set => Set(value); }
    public PetStatus PetStatus { get => (PetStatus)Get((int)PetStatus.Wild); set => Set((int)value); }
    public int Equipment { get => Get(0); set => Set(value); }
    public int WashingCount { get => Get(0); set => Set(value); }

    /// <summary>The most energy that it can have.</summary>
    public int Energy { get => Get(0); set => Set(value); }

    /// <summary>What it has learned; without the skill of its kind and those of its amulet.</summary>
    public int[] Skill
    {
        get => Json["Skill"].OptArray().ToArray(static skill => skill.AsInt());
        set => Set(new JArray(value.Select(static skill => (JToken)skill)));
    }

    public Quality this[QualityType quality] => new(Json.OpenObject($"{quality}"));

    /// <summary>Whether {"ID", "Index"} names it.</summary>
    public bool Is(JToken name) => name is JObject && name["ID"].OptInt(0) == ID && name["Index"].OptInt(0) == Index;

    /// <summary>An aptitude or the growth.</summary>
    public sealed class Quality(JObject json) : Record(json)
    {
        public double Value { get => Read(); set => Set(Math.Round(Math.Min(value, MaxValue), 2)); }
        public double MaxValue { get => Read(); set => Set(Math.Round(value, 2)); }

        /// <summary>How many golden fruits it has had.</summary>
        public int Upper { get => Get(0); set => Set(value); }

        public bool IsFull => Value >= MaxValue;

        double Read([System.Runtime.CompilerServices.CallerMemberName] string name = "") => Math.Round(Json[name].OptFloat(0), 2);
    }
}
