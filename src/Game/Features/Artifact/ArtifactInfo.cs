using System.Globalization;

namespace GameClient;

/// <summary>An artifact that a player owns. One of them, the main one, lends its strength to every team.</summary>
public partial class ArtifactInfo
{
    public const int SKILL_COUNT = 3, SKILL_CACHE_SIZE = 3;

    /// <summary>Reads {"ID", "Level", "Exp", "MainSkill", "Skill"}.</summary>
    public ArtifactInfo(JObject json, int index)
        : this(Client.Artifact.Datas[json["ID"].AsInt()], json["Level"].AsInt(), json["Exp"].AsInt(), json["MainSkill"].AsInt())
    {
        Index = index;
        var talents = json["Skill"].OptArray();
        for (int slot = 0; slot < SKILL_COUNT; slot++)
            Skills.Add(slot < talents.Count && talents[slot].GetInt() is { } talent
                ? Client.Artifact.Skills.GetValueOrDefault(talent)
                : null);
    }

    /// <summary>A copy to plan with.</summary>
    public ArtifactInfo(ArtifactInfo other) : this(other.Data, other.Level.Level, other.Level.Exp, other.MainSkill.Data.ID) =>
        Skills.AddRange(other.Skills);

    ArtifactInfo(ArtifactData data, int level, int exp, int mainSkill)
    {
        Data = data;
        Level.SetValue(level, exp);
        MainSkill = new(mainSkill, data.Rating, level);
        Level.OnLevelChange += (_, now) => MainSkill = new(MainSkill.Data.ID, data.Rating, now);
    }

    public ArtifactData Data { get; }

    /// <summary>Tells apart artifacts of one kind.</summary>
    public int Index { get; set; }
    public ArtifactLevel Level { get; } = new();

    /// <summary>The skill that it brings into battles; it grows with the level.</summary>
    public ArtifactSkillInfo MainSkill { get; set; }

    /// <summary>Its talents by place; null where there is none.</summary>
    public List<ArtifactSkillData?> Skills { get; } = new(SKILL_COUNT);

    /// <summary>Talents drawn anew and not taken yet, and earlier draws.</summary>
    public List<ArtifactSkillData?> NSkills { get; } = [];
    public List<ArtifactSkillData?>?[] skillCache { get; } = new List<ArtifactSkillData?>?[SKILL_CACHE_SIZE];

    /// <summary>Talents that were given up; null before the server was asked.</summary>
    public List<DiscardArtifactData>? DiscardedTalents { get; set; }

    public bool IsMain => this == Client.Me.Artifact;

    /// <summary>What it adds to each hero.</summary>
    public PrimaryAttr Attr => Data.AttrAt(Level);

    /// <summary>The experience that it gives when it is fed to another.</summary>
    public int ExpConvert => Data.Rating.ExpBase + (int)(Data.Rating.ExpConvert * Level.Exp);

    /// <summary>Whether it has come far enough for the talent in a place, and the level that this takes.</summary>
    public bool IsSkillUnlock(int slot) => slot is >= 0 and < SKILL_COUNT && !Data.IsMat && Level >= GetUnLockLevel(slot);
    public int GetUnLockLevel(int slot) => Client.System.GetMiscValue<int>($"Artifact.SkillUnlock_{slot}");

    public int GetBattlePoint()
    {
        var attr = Attr;
        float power = BattlePower.OfArtifact(attr.Life, attr.PAttack + attr.MAttack, attr.PArmor + attr.MArmor);
        power += BattlePower.ArtifactLevel * Level;
        for (int slot = 0; slot < SKILL_COUNT; slot++)
            if (IsSkillUnlock(slot) && Skills[slot] is { } talent) power += BattlePower.ArtifactTalentRating * talent.Rating.Rating;
        return (int)power;
    }

    /// <summary>What it adds, line by line, with what it is known for in a color.</summary>
    public string GetAttrDesc(string? color)
    {
        var attr = Attr;
        var known = Data.HighLight;
        return string.Join('\n', Line("基础生命", attr.Life, known.Life), Line("物理攻击", attr.PAttack, known.PAttack),
            Line("法术攻击", attr.MAttack, known.MAttack), Line("物理护甲", attr.PArmor, known.PArmor), Line("法术护甲", attr.MArmor, known.MArmor));

        string Line(string name, float value, float isKnown)
        {
            string text = string.Create(CultureInfo.InvariantCulture, $"{name}+{value:0.#}");
            return isKnown > 0 && !string.IsNullOrEmpty(color) ? $"<color=\"{color}\">{text}</color>" : text;
        }
    }

    /// <summary>Makes it the main one; materials can't be.</summary>
    public void SetMain(Action<bool>? onDone)
    {
        if (IsMain || Data.IsMat)
        {
            onDone?.Invoke(IsMain);
            return;
        }
        Client.DataPack.Ask("Artifact", "SetMain", [Data.ID, Index], onDone, _ =>
        {
            Client.Me.Artifact = this;
            SyncBattlePower(null);
            Client.EventMgr.Send(new ArtifactChanged(Data.ID, Index) { What = EventEnum.Artifact_SetMain });
        });
    }

    /// <summary>Tells the server of its battle power.</summary>
    public void SyncBattlePower(Action<bool>? onDone) => Client.DataPack.Report(new()
    {
        M = "Artifact", A = "SyncBattlePower", P = [GetBattlePoint()], OnDone = onDone,
        CallBack = pack =>
        {
            if (pack.Success) Client.EventMgr.Send(new ArtifactChanged(Data.ID, Index) { What = EventEnum.Artifact_SyncInfo });
        },
    });

    /// <summary>Takes it from the player.</summary>
    public void Remove() => Client.Artifact.RemoveInfo(Data.ID, Index);
}

/// <summary>The level of an artifact. It fills up but rises only when the server says so.</summary>
public sealed class ArtifactLevel() : LevelModel(0, 0)
{
    public override int MinLevel => 0;
    public override int MaxLevel => Level;
    public ArtifactLevelData Data => Client.Artifact.Levels.Reached(Level);

    public override int GetExpByLevel(int level) => Client.Artifact.Levels.GetValueOrDefault(level)?.Exp ?? 0;
}

/// <summary>A talent with its place, in the artifact or among those given up.</summary>
public sealed record DiscardArtifactData(int index, ArtifactSkillData data);
