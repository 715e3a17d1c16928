namespace GameClient;

/// <summary>The picture of a hero with what is written on it.</summary>
public sealed class HeroIcon : CommonIcon
{
    public HeroIcon() { }

    public HeroIcon(HeroIcon other) : base(other)
    {
        RatingSuffix = other.RatingSuffix;
        Rank = other.Rank;
        Level = other.Level;
    }

    public string RatingSuffix { get; set; } = "";
    public int? Rank { get; set; }
    public int? Level { get; set; }
}
