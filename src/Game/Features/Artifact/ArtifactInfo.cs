namespace GameClient;

/// <summary>An artifact that a player owns. One of them, the main one, lends its strength to every team.</summary>
public partial class ArtifactInfo
{
    public const int SKILL_COUNT = 3, SKILL_CACHE_SIZE = 3;

    /// <summary>Reads {"ID", "Level", "Exp", "MainSkill", "Skill"}.</summary>
    public ArtifactInfo(JObject json, int index) => throw new NotImplementedException();

    /// <summary>A copy to plan with.</summary>
    public ArtifactInfo(ArtifactInfo other) => throw new NotImplementedException();

    public ArtifactData Data { get; }

    /// <summary>Tells apart artifacts of one kind.</summary>
    public int Index { get; set; }
    public ArtifactLevel Level { get; }

    /// <summary>The skill that it brings into battles.</summary>
    public ArtifactSkillInfo MainSkill { get; set; }

    /// <summary>Its talents by place; null where there is none.</summary>
    public List<ArtifactSkillData?> Skills { get; }

    /// <summary>Talents drawn anew and not taken yet, and earlier draws.</summary>
    public List<ArtifactSkillData> NSkills { get; } = [];
    public List<ArtifactSkillData>?[] skillCache { get; } = new List<ArtifactSkillData>?[SKILL_CACHE_SIZE];

    /// <summary>Talents that were given up; null before the server was asked.</summary>
    public List<DiscardArtifactData>? DiscardedTalents { get; set; }

    public bool IsMain => this == Client.Me.Artifact;

    /// <summary>What it adds to each hero.</summary>
    public PrimaryAttr Attr => Data.BaseAttr + Data.PlusAttr * Level.Level;

    /// <summary>The experience that it gives when it is fed to another.</summary>
    public int ExpConvert => throw new NotImplementedException();

    /// <summary>Whether it has come far enough for the talent in a place, and the level that this takes.</summary>
    public bool IsSkillUnlock(int slot) => slot is >= 0 and < SKILL_COUNT && !Data.IsMat && Level >= GetUnLockLevel(slot);
    public int GetUnLockLevel(int slot) => Client.System.GetMiscValue<int>($"Artifact.SkillUnlock_{slot}");

    public int GetBattlePoint() => throw new NotImplementedException();

    /// <summary>What it adds, line by line, with what it is known for in a color.</summary>
    public string GetAttrDesc(string color) => throw new NotImplementedException();

    public void SetMain(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Tells the server of its battle power.</summary>
    public void SyncBattlePower(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Takes it from the player.</summary>
    public void Remove() => Client.Artifact.RemoveInfo(Data.ID, Index);
}

/// <summary>The level of an artifact. It fills up but rises only when the server says so.</summary>
public sealed class ArtifactLevel() : LevelModel(0, 0)
{
    public override int MinLevel => 0;
    public override int MaxLevel => Level;
    public ArtifactLevelData Data => Client.Artifact.Levels[Level];

    public override int GetExpByLevel(int level) => Client.Artifact.Levels.GetValueOrDefault(level)?.Exp ?? 0;
}

/// <summary>A talent with its place, in the artifact or among those given up.</summary>
public sealed record DiscardArtifactData(int index, ArtifactSkillData data);
