/*
 * Stages battles and riders for sheets: each Sheet method signs in, fills a scene, then lets the
 * studio run or take a strip of it. Brawl builds its fight through Begin, which other classes can
 * call too, while Throngs plays levels through PlayedLevel. Signing in comes first, before
 * anything is read from Client.
 */
using Game.Tests.Features;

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

    /// <summary>Where a tower's floor, a duel and a late level are at their thickest.</summary>
    [Sheet]
    static void Throngs(Studio studio)
    {
        studio.SignIn();
        TowerShortcuts.ClimbTo(17);
        var floor = new ExpTowerInfo(Client.ExpTower.TowerLevels[17], false);
        Action[] battles =
        [
            () => PlayedLevel.Enter(() => floor.Begin(PlayedLevel.TeamAtPace(floor.TowerLevelInfo.Data.RecommendLevel))),
            static () => PlayedLevel.Rehearse(Duels.With(PlayedLevel.TeamAtPace(60)), PlayedLevel.TeamAtPace(60), GameMode.Arena),
            static () => PlayedLevel.Rehearse(new HelpMapInfo(Client.Campaign[14006]!.Data), PlayedLevel.TeamAtPace(80)),
        ];
        foreach (var begin in battles)
        {
            begin();
            PlayedLevel.Driver.AutoUseSkill = true;
            // The strip waits until a living character of Union_4 is found, since none need be
            // there yet when begin returns.
            PlayedLevel.Until(static () => CharacterManager.GetAliveOf(CharacterUnion.Union_4) is not null);
            studio.Strip(6, 2);
        }
    }

    [Sheet]
    static void Riders(Studio studio)
    {
        studio.SignIn();
        Template.Build("scenes/Court");
        // Sorted mount numbers pair with heroes counted up from 8001, so each mount needs a hero
        // template at its place in the row.
        foreach (var (i, id) in Client.Mount.MountDatas.Keys.Order().Index())
        {
            // Four riders share an x: rider 5 stands at x = 5 / 4 * 5 = 5 and z = 5 % 4 * 4 - 6 =
            // -2.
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
