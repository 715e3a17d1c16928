/*
 * Checks that a saved team belongs to the account that saved it, and that the old setting without
 * an account is read until an account saves its own. Each return signs in again, so Members shows
 * what was stored.
 */
using OrvPlugin.Security;

namespace Game.Tests.Hero;

/// <summary>The teams that are kept on the device.</summary>
public sealed class SavedTeamTests
{
    const string Setting = "ExpTowerTeam";

    [Fact]
    public void EachAccountHasItsOwnAndAnOldOneServesUntilThen()
    {
        using var stage = new SignedInStage();
        SettingsAES.SetString(Setting, "[[8001],[]]"); // as earlier versions kept it for all
        stage.Return();
        Assert.Equal([8001], Members());

        Save(8003, 8004);
        // The new account saves a different team, which mustn't replace the tester's 8003 and
        // 8004.
        stage.ReturnAs("Bajie", isKnown: false);
        int own = Client.Me.GetMyHeros()[0].Data.ID;
        Save(own);
        stage.Return();
        Assert.Equal([own], Members());

        stage.ReturnAs("tester", isKnown: true);
        Assert.Equal([8003, 8004], Members());
    }

    static void Save(params int[] heroes)
    {
        var team = new TeamInfo();
        foreach (int hero in heroes) team.SetHero(hero, -1);
        Client.ExpTower.SaveTeam(team);
    }

    /// <summary>
    /// OfType passes over empty places.
    /// </summary>
    static int[] Members() => [.. Client.ExpTower.Team.Heros.OfType<HeroInfo>().Select(static hero => hero.Data.ID)];
}
