namespace GameClient;

/// <summary>The experience of a piece of equipment, and the level that it reaches at the piece's quality.</summary>
public sealed class EquipLevel : LevelModel
{
    SortedList<int, EquipLevelData> list = [];

    public EquipLevel(int rating, int level, int exp) : base(level, exp) => ChangRating(rating);

    public override int MinLevel => 0;
    public override int MaxLevel => list.Count - 1;

    // At the highest level the bar shows the one before it, full.
    public override int NowLevelExp => !IsFull ? base.NowLevelExp : Level == 1 ? Exp : Band(Level - 1);
    public override int NowLevelMaxExp => IsFull ? Band(Level - 1) : base.NowLevelMaxExp;

    /// <summary>"强化3级", and what comes next: "强化4级" or "满级".</summary>
    public string DisplayNowLevel => Level == 0 ? "未强化" : $"强化{Level}级";
    public string DisplayNextLevel => IsMaxLevel ? "满级" : $"强化{Level + 1}级";

    public override int GetExpByLevel(int level) => Find(level)?.Exp ?? 0;

    /// <summary>The stones for breaking through a level.</summary>
    public int GetRankByLevel(int level) => Find(level)?.BreakJade ?? 0;

    /// <summary>How much experience a level takes by itself.</summary>
    public int GetLevelMaxExp(int curLevel) => Band(curLevel >= MaxLevel && MaxLevel > 0 ? curLevel - 1 : curLevel);

    /// <summary>Goes over to another quality.</summary>
    public void ChangRating(int rating)
    {
        list = Client.Equip.GetIntensifyData(rating);
        UpdateLevel();
    }

    /// <summary>Finds the level that the experience reaches.</summary>
    public void UpdateLevel() => SetExp(Exp);

    bool IsFull => MaxLevel > 0 && Level == MaxLevel;

    int Band(int level) => level == 0 ? GetExpByLevel(0) : GetExpByLevel(level) - GetExpByLevel(level - 1);

    EquipLevelData? Find(int level)
    {
        if (list.TryGetValue(level, out var data)) return data;
        Log.Error($"Equip level {level} not exist!");
        return null;
    }
}
