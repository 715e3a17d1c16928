namespace GameClient;

/// <summary>
/// A level and the experience gathered since the lowest one; reads as the level's number. A level is complete, and the next
/// begins, at <see cref="GetExpByLevel"/>. Where the highest level gives 0 there, it holds no experience.
/// </summary>
public abstract class LevelModel : IToldValue
{
    /// <summary>Without callbacks; experience below the level's beginning is raised to it.</summary>
    protected LevelModel(int level, int exp)
    {
        Level = level;
        Exp = Math.Max(exp, level > MinLevel ? GetExpByLevel(level - 1) : exp);
    }

    /// <summary>Hears the old and the new level.</summary>
    public event Action<int, int>? OnLevelChange;

    public event Action? OnExpChange;

    public int Level { get; set; }
    public int Exp { get; private set; }

    public int Ahead { get; set; }

    public abstract int MaxLevel { get; }
    public virtual int MinLevel => 1;
    public bool IsMaxLevel => Level >= MaxLevel;

    /// <summary>Whether nothing more can be gained. There may be more than that, from when the highest level held experience.</summary>
    public bool IsMaxExp => IsMaxLevel && NowLevelExp >= NowLevelMaxExp;

    /// <summary>The experience within the level, and how much the whole level takes.</summary>
    public virtual int NowLevelExp => Level == MinLevel ? Exp : Exp - GetExpByLevel(Level - 1);
    public virtual int NowLevelMaxExp => Level == MinLevel ? GetExpByLevel(Level)
        : Level == MaxLevel && GetExpByLevel(Level) == 0 ? 0 : GetExpByLevel(Level) - GetExpByLevel(Level - 1);

    /// <summary>How much of the level is done, from 0 to 1; a level that holds no experience is full.</summary>
    public float Progress => NowLevelMaxExp == 0 ? 1 : (float)NowLevelExp / NowLevelMaxExp;

    public int NextLevelExp => GetExpByLevel(Level);

    public static implicit operator int(LevelModel? model) => model?.Level ?? 0;

    /// <summary>The experience since the lowest level at which this one is complete.</summary>
    public abstract int GetExpByLevel(int level);

    /// <summary>Sets both; the experience is kept within the level.</summary>
    public void SetValue(int level, int exp)
    {
        if (Ahead == 0) Store(level, exp);
        else StoreExp(exp + Ahead);
    }

    public void SetValue(LevelModel other) => SetValue(other.Level, other.Exp);

    /// <summary>Sets the level, at its beginning.</summary>
    public void SetLevel(int level) => SetValue(level, Begin(level));

    /// <summary>Sets the experience and the level that it reaches.</summary>
    public void SetExp(int exp) => StoreExp(exp + Ahead);

    /// <summary>Gains experience and gives the number of levels that it brought.</summary>
    public virtual int AddExp(int amount)
    {
        if (IsMaxExp) return 0;
        Exp += amount;
        int old = Level, level = old, top = MaxLevel;
        while (level < top && Exp >= GetExpByLevel(level)) level++;
        if (level == top) Exp = Within(level, Exp);
        OnExpChange?.Invoke();
        if (level == old) return 0;
        Level = level;
        OnLevelChange?.Invoke(old, level);
        return level - old;
    }

    /// <summary>Who has filled a level begins the next one, now that the limit has risen.</summary>
    public void GoOn()
    {
        if (!IsMaxLevel && Exp >= NextLevelExp) AddExp(0);
    }

    int IToldValue.Step(int amount)
    {
        int before = Exp;
        if (amount > 0) AddExp(amount);
        else StoreExp(Exp + amount);
        return Exp - before;
    }

    /// <summary>How it stands now, to compare with later.</summary>
    public ExpState DumpState() => new() { Level = Level, Exp = Exp, NowLevelExp = NowLevelExp, NowLevelMaxExp = NowLevelMaxExp };

    public override string ToString() => Level.ToString();

    void StoreExp(int exp)
    {
        int top = MaxLevel;
        for (int level = MinLevel; level <= top; level++)
            if (level == top || exp < GetExpByLevel(level))
            {
                Store(level, exp);
                return;
            }
    }

    void Store(int level, int exp)
    {
        int old = Level;
        Exp = Within(level, exp); // which asks for the highest level, and that may depend on today's
        Level = level;
        OnExpChange?.Invoke();
        if (old != level) OnLevelChange?.Invoke(old, level);
    }

    int Begin(int level) => level > MinLevel ? GetExpByLevel(level - 1) : 0;

    int Within(int level, int exp)
    {
        int begin = Begin(level), end = GetExpByLevel(level);
        return exp < begin || (end == 0 && level == MaxLevel) ? begin : Math.Min(exp, end);
    }
}

/// <summary>How a level stood at some time.</summary>
public struct ExpState
{
    public int Level, Exp, NowLevelExp, NowLevelMaxExp;

    /// <summary>Makes it the very beginning.</summary>
    public void Reset() => this = new() { Level = 1 };
}
