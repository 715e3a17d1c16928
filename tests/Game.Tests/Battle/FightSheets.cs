using Engine;
using GameClient;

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

    /// <summary>Sets a fight up in a court, seen from the side.</summary>
    public static Fight Begin(HeroInfo[] mine, HeroInfo[] theirs, FightRules rules)
    {
        Template.Build("scenes/Court");
        return new(mine, theirs, rules);
    }
}
