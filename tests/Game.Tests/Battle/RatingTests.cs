namespace Game.Tests.Battle;

/// <summary>Each of the combat ratings makes a difference.</summary>
public sealed class RatingTests : IDisposable
{
    const float Seconds = 30, Frame = 1 / 32f; // the clock adds it up without rounding, so that equal fights stay equal

    static readonly int[] Mixed = [8016, 8001, 8004, 8010, 8019];

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AFightTakesAnotherCourseWithEach()
    {
        string usual = Course(default);
        Assert.Equal(usual, Course(default));
        var idle = new List<string>();
        for (int i = 0; i < ExtraBuff.Names.Length; i++)
        {
            ExtraBuff raised = default;
            raised.Values[i] = 100;
            if (Course(raised) == usual) idle.Add(ExtraBuff.Names[i]);
        }
        Assert.Empty(idle);
    }

    /// <summary>
    /// What life everybody has left after a fight in which one side has this much more; all can dodge and strike critically.
    /// </summary>
    static string Course(ExtraBuff raised)
    {
        var usual = new ExtraBuff { PCritical = 50, MCritical = 50, Dodge = 50 };
        using var fight = new Fight(Team(usual + raised), Team(usual), new() { Seed = 8, Distance = 4, Frame = Frame });
        fight.Run(Seconds);
        return string.Join(' ', fight.All.Select(static one => one.characterHealth.HP));
    }

    static HeroInfo[] Team(ExtraBuff ratings) => Array.ConvertAll(Mixed, HeroInfo (id) =>
    {
        var hero = new TutorialHeroInfo(id, 5, 11, 60, 0);
        hero.fightAttrBuff = hero.FightAttrBuff + new AttrBuff(default, ratings);
        return hero;
    });
}
