namespace Game.Tests.Features;

/// <summary>What the tasks of the story can't be done without, for somebody who has sold it all.</summary>
public sealed class StoryNeedsTests
{
    const int SweepTicket = 30100;

    [Fact]
    public void AVisitToEachOpenLevelIsEnough()
    {
        using var stage = new SignedInStage(Account.New);
        foreach (var task in Client.MainTask.GetAllTaskData().Where(static task => task.Needs.Count > 0))
        {
            StoryShortcuts.LeapTo(task.ID);
            StoryShortcuts.SellEverything();
            StoryShortcuts.Give(SweepTicket, 20);
            stage.Run();
            Assert.DoesNotContain(task.Needs, HasEnough);
            foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal))
                foreach (var level in chapter.Campaigns.Values.Where(static level => level.Data.IsRepeat && level.ClearRank > 0))
                    level.Sweep(1, useGem: false, null);
            stage.Run();
            Assert.All(task.Needs, kind => Assert.True(HasEnough(kind), $"{task.ID} goes on without {kind}"));
        }
    }

    static bool HasEnough(ItemType kind) => kind switch
    {
        ItemType.SpiritStone => Client.Me.GetMyHeros()[0].SpiritStones.TrueForAll(static place => place.Slot.Data.NowAmount > 0),
        ItemType.RewardEquip => Client.Equip.GetInfo().Exists(static piece => !piece.IsPlain),
        _ => Client.Item.GetItems(kind).Exists(static item => item.NowAmount > 0),
    };
}
