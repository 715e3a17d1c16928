/*
 * Checks that values which were full under a lower limit go on once the limit is higher. Each test
 * has the realm write the old state through an Ask to a module of test actions, runs the stage so
 * that the request is carried out, and then returns or raises the player's level.
 * FormerLimitActions below writes the old state for mounts and pets; heroes are set through
 * FormerLevel.
 */
using Realm.Actions;

namespace Game.Tests.Player;

public sealed class RaisedLimitsTests
{
    /// <summary>It was full when the player left, and a newer version of the game lets it hold more.</summary>
    [Fact]
    public void WhatWasFullByFormerLimitsGoesOnToTheNewOnes()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 12, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        Client.DataPack.Ask("FormerLimit", "Set", null, Assert.True);
        stage.Run();
        stage.Return();
        // Twelve hours give the values time to restore up to the new limit before the player is
        // back.
        clock.Time = clock.Time.AddHours(12);
        stage.Return();
        var mount = Client.Mount.MountInfos.Values.First();
        // Without a limit above the former one the rest would prove nothing.
        Assert.True(mount.MaxValue > FormerLimitActions.Limit);
        // Each use has to succeed, so the realm must grant as many shoes as the client shows, not
        // just the one that was stored.
        for (int journeys = 0; journeys < mount.MaxValue; journeys++)
        {
            Client.Mount.UseShoes(mount.Data.ID, Assert.True);
            stage.Run();
        }
        int most = Client.System.GetMiscValue<int>("Pet.Energy");
        Assert.All(Client.Pet.GetPetList(), pet => Assert.Equal((most, most), (pet.Energy_Max, pet.PetEnergy.NowValue)));
    }

    [Fact]
    public void AFullHeroGrowsOnWithThePlayer()
    {
        const int lead = 8001, limit = 10, level = 14;
        using var stage = new SignedInStage(Account.New);
        FillAndReturn();
        Features.StoryShortcuts.RiseTo(level);
        AssertHasGrown();
        stage.Return();
        AssertHasGrown();

        // The player is at level 14 already, so this time the hero has to grow on the return
        // itself, with no level-up to set it off.
        FillAndReturn(); // as an earlier version left it
        AssertHasGrown();

        void FillAndReturn()
        {
            Client.DataPack.Ask("FormerLevel", "Set", [lead, limit, Client.Hero.LevelExp[limit]], Assert.True);
            stage.Run();
            stage.Return();
        }

        void AssertHasGrown()
        {
            stage.Run();
            var hero = Client.Me.GetMyHero(lead)!.Level;
            // The hero had all the experience of level 10, which is where level 11 begins: the
            // level rises by one and the experience stays the same.
            Assert.Equal((limit + 1, Client.Hero.LevelExp[limit]), (hero.Level, hero.Exp));
        }
    }

    [Fact]
    public void OpenPagesShowWhoHasGrownOn()
    {
        using var stage = new SignedInStage(Account.New);
        UIInfo.RegisterPlayerUpgrade();
        var hero = Client.Me.GetMyHeros()[0];
        int limit = Client.Me.MaxHeroLevel;
        Features.StoryShortcuts.RiseTo(limit);
        foreach (var open in new Action[] { HeroListBoard.Show, CharacterBoard.Show, CharacterLvUpDialog.Show, HeroLvUpDialog.Show })
        {
            Client.DataPack.Ask("FormerLevel", "Set", [hero.Data.ID, limit, Client.Hero.LevelExp[limit]], Assert.True);
            // The realm was told above; the client's hero is set to the same values, so that both
            // sides start full at the limit.
            hero.Level.SetValue(limit, Client.Hero.LevelExp[limit]);
            stage.Run(1);
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
            open();
            stage.Run(1);
            // One level more for the player lifts the limit by one, and limit now also names the
            // level the hero should reach.
            Features.StoryShortcuts.RiseTo(++limit);
            stage.Run(1);
            Assert.IsType<TeamUpDialog>(UI.Dialog.CurrentScreen);
            stage.Escape();
            StaleScreens.Check(stage.Run, isChanged: true);
            Assert.Equal(limit, hero.Level.Level);
        }
    }
}

sealed class FormerLimitActions : ModuleActions
{
    public const int Limit = 1;

    /// <summary>
    /// Builds a new object at each read, so that no two mounts or pets share one.
    /// </summary>
    static JObject Full => new() { ["Value"] = Limit, ["RestoreStart"] = 0 };

    public void Set()
    {
        foreach (var mount in Me["Mount"]) mount["FreeShoes"] = Full;
        // Pets are grouped by kind, so the groups are flattened first. Both Energy and PetEnergy
        // are lowered to the former limit.
        foreach (var pet in Me["Pet"].SelectMany(static kind => kind.AsObject())) (pet["Energy"], pet["PetEnergy"]) = (Limit, Full);
    }
}
