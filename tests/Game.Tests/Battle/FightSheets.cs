namespace Game.Tests.Battle;

static class FightSheets
{
    [Sheet]
    static void Brawl(Studio studio)
    {
        studio.SignIn();
        Begin(Fight.Team(8009, 8002, 8014, 8004, 8010), Fight.Team(9022, 9001, 9003, 9014, 9013), new() { Mode = GameMode.Campaign });
        studio.Run(0.8f);
        studio.Strip(9, 0.83f);
    }

    [Sheet]
    static void Riders(Studio studio)
    {
        studio.SignIn();
        Template.Build("scenes/Court");
        foreach (var (i, id) in Client.Mount.MountDatas.Keys.Order().Index())
        {
            var rider = GameUtils.LoadHeroTemplate(8001 + i)!.Build();
            (rider.Position, rider.Angles) = (new(i / 4 * 5, 0, i % 4 * 4 - 6), new(0, 40, 0));
            rider.Get<Character>()!.OnApplyInfo(new() { FollowMount = new(id) });
        }
        studio.Run(1);
    }

    /// <summary>Sets a fight up in a court, seen from the side.</summary>
    public static Fight Begin(HeroInfo[] mine, HeroInfo[] theirs, FightRules rules)
    {
        Template.Build("scenes/Court");
        return new(mine, theirs, rules);
    }
}
