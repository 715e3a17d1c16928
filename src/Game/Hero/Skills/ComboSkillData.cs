using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A skill that up to five heroes have together.</summary>
public sealed class ComboSkillData
{
    /// <summary>Reads a row of the table "ComboSkill".</summary>
    public ComboSkillData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Skill = Client.Skill.Find(row.GetValue<int>("SkillID"));
        for (int slot = 1; slot <= 5; slot++)
            if (row.GetNullable<int>($"Hero{slot}_ID") is { } hero) ComboHeros.Add(hero);
        ComboHeros.Sort();
        StrHeros = string.Join('_', ComboHeros);
    }

    public int ID { get; }
    public SkillData Skill { get; }

    /// <summary>The numbers of its heroes in order, and the same as one text.</summary>
    public List<int> ComboHeros { get; } = [];
    public string StrHeros { get; }

    /// <summary>Whether the player has all its heroes.</summary>
    public bool HasAllHero => ComboHeros.TrueForAll(static hero => Client.Me.GetMyHero(hero) is not null);

    /// <summary>The player's own; null before it is there.</summary>
    public ComboSkillInfo? MyInfo => Client.Me.GetComboSkillInfo(ID);

    /// <summary>Whether exactly these heroes have it; the list gets sorted.</summary>
    public bool CheckHeros(List<int> heros)
    {
        heros.Sort();
        return string.Join('_', heros) == StrHeros;
    }

    /// <summary>Whether a hero takes part.</summary>
    public bool CheckHero(int heroId) => ComboHeros.Contains(heroId);
    public bool CheckHero(HeroInfo hero) => CheckHero(hero.Data.ID);

    public List<HeroData> GetHeroDatas() => [.. ComboHeros.Select(static hero => Client.Hero[hero]).OfType<HeroData>()];
}

/// <summary>What a level of these skills takes.</summary>
public sealed class ComboSkillLevelData(SqlReader row)
{
    public int Level { get; } = row.GetValue<int>("Level");

    /// <summary>The experience since level 1 at which the level is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    /// <summary>What each of its heroes must have reached.</summary>
    public int Rating { get; } = row.GetValue<int>("Rating");
    public int Rank { get; } = row.GetValue<int>("Rank");

    /// <summary>Whether the player has all these heroes, and far enough.</summary>
    public bool CanUpgrade(List<HeroData> heros)
    {
        foreach (var hero in heros) if (hero.MyInfo is not { } mine || mine.Rating < Rating || mine.Rank < Rank) return false;
        return true;
    }
}
