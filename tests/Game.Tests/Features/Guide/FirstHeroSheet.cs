/*
 * Takes pictures of the choice of the first hero, letting time pass between them so that each
 * catches its moment: he, she on her way, she arrived, and her skill.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

static class FirstHeroSheet
{
    [Sheet]
    static void FirstHero(Studio studio)
    {
        var stage = studio.SignIn(Account.New);
        FirstHeroBoard.Begin();
        stage.Until(() => ChooseHeroBoard.instance is not null, "the choice");
        studio.Run(2.5f);
        studio.Shoot("he");
        ChooseHeroBoard.instance!.Shownvzhu();
        studio.Run(1.7f);
        studio.Shoot("she comes down");
        studio.Run(2);
        studio.Shoot("she");
        ChooseHeroBoard.ShowDescription(1, true);
        studio.Run(0.4f);
        studio.Shoot("her skill");
    }
}
