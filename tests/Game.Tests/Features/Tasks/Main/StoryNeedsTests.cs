/*
 * Strips an account of its belongings at the tasks that need something, and checks that levels
 * already open can supply it. The first test sweeps those levels and asks HasEnough before and
 * after; the second follows the buttons from an empty potion to a level and back. Both leap ahead
 * in the story first, since that decides which levels are open.
 */
namespace Game.Tests.Features;

/// <summary>What the tasks of the story can't be done without, for somebody who has sold it all.</summary>
public sealed class StoryNeedsTests
{
    const int SweepTicket = 30100;

    [Fact]
    public void AVisitToEachOpenLevelIsEnough()
    {
        using var stage = new SignedInStage(Account.New);
        // One account goes through these tasks in turn, so it is emptied anew at each. The potions
        // are taken separately after the sale, and the sweep tickets come last, or they would be
        // sold as well.
        foreach (var task in Client.MainTask.GetAllTaskData().Where(static task => task.Needs.Count > 0))
        {
            StoryShortcuts.LeapTo(task.ID);
            StoryShortcuts.SellEverything();
            stage.Run();
            foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion)) StoryShortcuts.Take(potion.ID, potion.NowAmount);
            StoryShortcuts.Give(SweepTicket, 20);
            stage.Run();
            // Nothing needed may be left at this point, otherwise the check after the sweeps would
            // pass without them.
            Assert.DoesNotContain(task.Needs, HasEnough);
            Assert.All(task.Needs, kind => Assert.Contains(Client.Item.GetItems(kind), IsFoundInOpenLevel));
            foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal))
                foreach (var level in chapter.Campaigns.Values.Where(static level => level.Data.IsRepeat && level.ClearRank > 0))
                    level.Sweep(1, useGem: false, null);
            stage.Run();
            Assert.All(task.Needs, kind => Assert.True(HasEnough(kind), $"{task.ID} goes on without {kind}"));
        }
    }

    [Fact]
    public void AnEmptyFlaskLeadsToALevelThatFillsIt()
    {
        const string level = "屠家肉铺";
        using var stage = new SignedInStage(Account.New);
        var potions = Client.Item.GetItems(ItemType.ExpPotion);
        // The first kind is emptied and one of the last is given, so that the dialog opens with a
        // potion that can be used and the empty one has to be chosen by hand.
        var (potion, dearest) = (potions[0], potions[^1]);
        StoryShortcuts.LeapTo("7-6");
        stage.Run();
        StoryShortcuts.Take(potion.ID, potion.NowAmount);
        StoryShortcuts.Give(dearest.ID, 1);
        stage.Run();
        HeroLvUpDialog.Show();
        stage.Run(1);
        Assert.Equal(dearest, HeroLvUpDialog.instance!.Potion);
        foreach (string button in new[] { $"+{potion.ItemParam}", level, "通关" })
        {
            stage.Press(button);
            stage.Run(1);
        }
        while (UI.Dialog.CurrentScreen is not HeroLvUpDialog) stage.Escape();
        // After the visit the dialog must have kept the potion that was being sought, hold at
        // least one of it and show the new amount on its flask.
        Assert.Equal(potion, HeroLvUpDialog.instance.Potion);
        Assert.InRange(potion.NowAmount, 1, int.MaxValue);
        Assert.Contains($"{potion.NowAmount}", UI.Dialog.Node.AllBelow<PotionSlot>().Select(static flask => flask.labAmount.Text));
    }

    /// <summary>
    /// A source that is no level, or a level still closed, doesn't count.
    /// </summary>
    static bool IsFoundInOpenLevel(ItemData item) =>
        GetPlaceDialog.SourcesOf(item).Exists(static source => source is DropLevel { IsOpen: true });

    /// <summary>
    /// Spirit stones must suffice for each place of the first hero, so one empty place is enough to
    /// fail. Equipment needs one piece that isn't plain, and for other kinds one item with an
    /// amount above zero will do.
    /// </summary>
    static bool HasEnough(ItemType kind) => kind switch
    {
        ItemType.SpiritStone => Client.Me.GetMyHeros()[0].SpiritStones.TrueForAll(static place => place.Slot.Data.NowAmount > 0),
        ItemType.RewardEquip => Client.Equip.GetInfo().Exists(static piece => !piece.IsPlain),
        _ => Client.Item.GetItems(kind).Exists(static item => item.NowAmount > 0),
    };
}
