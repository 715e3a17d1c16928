namespace GameClient;

/// <summary>The player's own of the skills that heroes have together.</summary>
public sealed class ComboSkillInfo
{
    public ComboSkillInfo(ComboSkillData data, int level, int exp) => throw new NotImplementedException();
    public ComboSkillInfo(int comboID, int level, int exp) => throw new NotImplementedException();

    /// <summary>Reads {"Level", "Exp"}; the name of the member is the skill's number.</summary>
    public ComboSkillInfo(JObject json) => throw new NotImplementedException();

    public ComboSkillData Data { get; }

    /// <summary>What it does; always at the level of <see cref="Level"/>.</summary>
    public SkillInfo Skill { get; }

    public ComboSkillLevel Level { get; }

    /// <summary>Begins a choice of soul stones to raise it with.</summary>
    public ComboSkillIntensifier GetIntensifier() => new(this);
}

/// <summary>How far such a skill is; its heroes limit how far it can get.</summary>
public sealed class ComboSkillLevel(List<HeroData> heros, int level, int exp) : LevelModel(level, exp)
{
    readonly List<HeroData> heroList = heros;
    int _maxLevel = 1;

    public override int MaxLevel => _maxLevel;

    /// <summary>What the next level takes; null at the last.</summary>
    public ComboSkillLevelData? NextLevelData => throw new NotImplementedException();
    public bool IsFinalMaxLevel => throw new NotImplementedException();

    /// <summary>"3级", and what comes next: "4级" or "满级".</summary>
    public string DisplayNowLevel => throw new NotImplementedException();
    public string DisplayNextLevel => throw new NotImplementedException();

    public override int GetExpByLevel(int level) => throw new NotImplementedException();

    /// <summary>Looks how far its heroes let it get by now; hears their level-ups.</summary>
    public void RefreshMaxLv(int old, int now) => throw new NotImplementedException();
}

public enum ComboSkillIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, ExpFull, NoGold, OK }

/// <summary>A choice of soul stones to raise such a skill with; nothing leaves the bag before the server agrees.</summary>
public sealed class ComboSkillIntensifier(ComboSkillInfo target)
{
    readonly ComboSkillInfo target = target;
    readonly OrderedDictionary<int, int> usedMat = [];

    /// <summary>The skill as it would be.</summary>
    public ComboSkillInfo NowInfo => throw new NotImplementedException();

    public List<CIntensifierMat> MatList { get; } = [];

    /// <summary>What the chosen ones cost.</summary>
    public int TotalGold { get; private set; }

    public int UsedMatCount => usedMat.Count;

    /// <summary>Whether it can be raised at all, and whether with what is chosen.</summary>
    public ComboSkillIntensifyState GetInitState() => throw new NotImplementedException();
    public ComboSkillIntensifyState GetIntensifyState() => throw new NotImplementedException();

    /// <summary>Lists the player's soul stones, those of the skill's heroes first.</summary>
    public void FindAvailableMat() => throw new NotImplementedException();

    /// <summary>Chooses one, or takes it back.</summary>
    public ComboSkillIntensifyState AddMat(CIntensifierMat mat) => throw new NotImplementedException();
    public ComboSkillIntensifyState RemoveMat(CIntensifierMat mat) => throw new NotImplementedException();

    /// <summary>Raises the skill with what is chosen.</summary>
    public void Intensify(Action<bool>? onDone) => throw new NotImplementedException();
}

/// <summary>A kind of soul stone to choose from; its amount is what is left.</summary>
public sealed class CIntensifierMat : ItemAmount
{
    public CIntensifierMat(ComboSkillIntensifier intensifier, BagItemInfo held) => throw new NotImplementedException();

    /// <summary>What one of them gives and costs.</summary>
    public int AddExp { get; }
    public int CostGold { get; }

    public int TotalAmount { get; }
    public int UsedAmount => TotalAmount - Amount;

    public ComboSkillIntensifyState Add() => throw new NotImplementedException();
    public ComboSkillIntensifyState Remove() => throw new NotImplementedException();
}
