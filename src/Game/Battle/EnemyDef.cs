namespace GameClient;

/// <summary>An enemy as a level describes it.</summary>
public partial class EnemyDef
{
    public EnemyDef(HeroInfo hero) => HeroInfo = hero;

    public HeroInfo HeroInfo { get; set; }
}
