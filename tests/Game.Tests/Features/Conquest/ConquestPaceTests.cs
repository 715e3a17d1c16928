/*
 * Measures how far a typical player of a given level gets in the conquest, and whether a day's
 * chests match the economy's tables. March gives the player a resident's heroes and moves from
 * stage to stage, while PlayedLevel fights real battles. WinsOf joins the two and counts the
 * stages won until the heroes are dead or the road is done.
 */
using Game.Tests.Battle;
using Game.Tests.Tables;
using Xunit.Abstractions;

namespace Game.Tests.Features;

/// <summary>Whether the conquest fits a steady player. <c>./test -v ConquestPace</c> tells how each fight went.</summary>
public sealed class ConquestPaceTests(ITestOutputHelper output) : IDisposable
{
    // At other hours others hold the stages.
    readonly SignedInStage stage = new(Account.New, clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(32, 0), InlineData(45, 1), InlineData(60, 2), InlineData(80, 0)]
    public void TheBestFiveGetSomeWayByThemselvesButNotThrough(int level, int which)
    {
        const int someWay = 3;
        var (heroes, pet) = March.BecomeSteady(level, which);
        int alone = WinsOf(heroes[..5], pet);
        // The reset revives everybody and goes back to the first stage, so both counts start
        // alike.
        March.Done(Client.Conquest.ResetConquest);
        // The operands run from left to right: the reserves wear down the road first, without the
        // pet, and the best five go on from where they fell.
        int spared = WinsOf(heroes[5..], null) + WinsOf(heroes[..5], pet);
        output.WriteLine($"level {level}: {alone} stages with five heroes, {spared} when the other {heroes.Length - 5} go first");
        Assert.InRange(alone, someWay, Client.Conquest.ConquestCount - 1);
        // With the reserves' help the whole road may be won, which the five alone must not manage.
        Assert.InRange(spared, someWay, Client.Conquest.ConquestCount);
    }

    [Fact]
    public void ADaysChestsHoldWhatTheShopAndTheIncomeReckonWith()
    {
        var day = Enumerable.Range(1, 5).Select(static id => Client.Conquest.GetConquestData(id)!).ToList();
        Assert.InRange(day.Sum(static chest => chest.ConquestCoin), 450, 550);
        // The gold of five chests should be between a tenth and a fifth of a day's income at level
        // 30.
        Assert.InRange(day.Sum(static chest => chest.RewardGold)
            / ShippedTables.All.Number("DailyIncome", "ADay", ("Level", 30), ("ItemID", 10100)), 0.1, 0.2);
    }

    int WinsOf(HeroInfo[] heroes, PetInfo? pet)
    {
        int wins = 0;
        // Ends when no hero lives or the current stage is already rewarded, which after GoOn is so
        // only at the end of the road.
        for (int fight = 0; heroes.Any(IsAlive) && Client.Conquest.GetConquest() is not { State: ConquestState.Rewarded }; fight++)
        {
            March.SetOut(heroes.Where(IsAlive), pet is not null && IsAlive(pet) ? pet : null);
            March.Enter();
            bool isWon = PlayedLevel.FightsOut(fight, $"stage {March.Stage.Data.MapID}", output);
            PlayedLevel.Until(static () => UI.Dialog.CurrentStack.Top != UIType.Menu_ConquestPlay);
            Client.Game.CloseMap();
            // After a lost fight the survivors meet the same stage again, with its wounds kept.
            if (!isWon) continue;
            March.GoOn();
            wins++;
        }
        return wins;

        static bool IsAlive(HeroInfo hero) => hero.ConquestLife > 0;
    }
}
