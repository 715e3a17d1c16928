namespace GameClient;

/// <summary>A hero as the game data describe it.</summary>
public partial class HeroData
{
    public string Name { get; set; } = "";

    /// <summary>The number of its people, 0 for none.</summary>
    public int Ethnic { get; set; }
}

/// <summary>A hero that a player owns.</summary>
public partial class HeroInfo
{
    public HeroData Data { get; set; } = new();
    public int BattlePoint { get; set; }
    public bool IsWorking { get; set; }
    public float ConquestLife { get; set; }
    public virtual bool IsPet => false;

    /// <summary>How icons show it.</summary>
    public virtual HeroIcon GetIcon() => throw new NotImplementedException();
}

/// <summary>The picture of a hero with what is written on it.</summary>
public sealed class HeroIcon : CommonIcon
{
    public string RatingSuffix { get; set; } = "";
    public int? Level { get; set; }
    public int? Rank { get; set; }
}
