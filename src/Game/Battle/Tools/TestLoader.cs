using System.Globalization;

namespace Game;

/// <summary>Lends a figure that has no row of its own the row of a hero, perhaps with another reach and attack rate.</summary>
[TemplateRecord]
public sealed class CharacterTestCache
{
    public int Id;
    public string HeroTemplateName = "";
    public float AttackRadius, AttackSpeed;
}

/// <summary>A team and a level for trying things out. What it changes in the game data stays changed until they are read again.</summary>
public abstract class TestLoader<T> : Singleton<T> where T : TestLoader<T>
{
    const float EndlessLife = 100_000_000;

    /// <summary>The team, by the names of its templates, which begin with the heroes' numbers.</summary>
    public string Hero1 = "8001nanzhu", Hero2 = "", Hero3 = "", Hero4 = "", Hero5 = "", Hero6 = "";

    public List<CharacterTestCache> HeroChanged = [];

    /// <summary>Opens all skills, and with that makes their cooldowns one second.</summary>
    public bool UnlockSkill = true, NoSkillCD = true;

    public bool MoreLife = true, MoreTime = true;

    /// <summary>The waves, as the tables of levels have them.</summary>
    public string LevelData = """{"RoadLine":0,"EnemyGroups":[]}""";

    /// <summary>Makes the team of the player's own heroes, and bends the rules for it.</summary>
    protected TeamInfo MakeTeam(int places)
    {
        var team = new TeamInfo { HerosLimit = places };
        foreach (var (place, name) in ((string[])[Hero1, Hero2, Hero3, Hero4, Hero5, Hero6]).Take(places).Index())
            if (name != "") team.SetHero(RowOf(name), place);
        if (UnlockSkill) Client.Hero.GetAllHeros(0, false).ForEach(OpenSkills);
        foreach (var hero in team.Heros.OfType<HeroInfo>())
        {
            if (MoreLife)
            {
                hero.Data.Life_a = EndlessLife;
                hero.Data.Life_b = 0;
                hero.Data.Life_c = 0;
            }
            hero.CalcProperty();
        }
        return team;
    }

    protected void GiveTime()
    {
        if (MoreTime) Client.Game.TimeLimit = ModSystem.OneDayTimeSeconds;
    }

    int RowOf(string template)
    {
        if (HeroChanged.Find(its => its.HeroTemplateName == template) is not { } lent)
            return int.Parse(template.AsSpan(0, 4), CultureInfo.InvariantCulture);
        var row = Client.Hero[lent.Id]!;
        row.Prefab = template;
        if (lent.AttackRadius > 0)
        {
            row.AttackRange = lent.AttackRadius;
            row.AttackRate = lent.AttackSpeed;
        }
        Log.Error($"[TestLoader] {template} has no data of its own and fights with those of {row.Name}");
        return lent.Id;
    }

    void OpenSkills(HeroData hero)
    {
        hero.SkillsUnlockRating = hero.SkillsUnlockRating.ConvertAll(static _ => 1);
        if (NoSkillCD) hero.Skills.ForEach(static skill =>
        {
            skill.CDTime = 1;
            skill.CDTimeDamping = 0;
        });
    }
}

/// <summary>Puts such a team and level into a campaign's battle that has been set up, each time in the next of some scenes.</summary>
public sealed class TestCampaignGameLoader : TestLoader<TestCampaignGameLoader>
{
    public string[] SceneNames = [];
    public int SceneIndex;

    public void FakeGameClientSet()
    {
        var level = Client.Game.MapInfo!;
        Client.Game.SetUp(level, GameMode.Campaign, MakeTeam(6));
        level.Data.SceneName = SceneNames[SceneIndex];
        SceneIndex = (SceneIndex + 1) % SceneNames.Length;
        level.Data.SetLevelData(LevelData);
        level.InitEnemy();
        GiveTime();
    }
}
