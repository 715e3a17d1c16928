/*
 * Checks the sources that GetPlaceDialog lists for an item against what the game then allows:
 * which level comes first, whether an open one can be entered, what a closed one tells, and where
 * the way there and back leads. The tests sign in on a stage of their own, some with a new account
 * raised to a chosen point of the story. FirstLevel alone sets the clock and loads a saved game,
 * since the order of levels depends on the day.
 */
using Game.Tests.Features;
using Game.Tests.Saves;

namespace Game.Tests.Items;

/// <summary>
/// Whoever follows the first level among an item's sources gets the most of it that can be had today, and what isn't open yet says so.
/// </summary>
public sealed class SourceOrderTests
{
    [Theory]
    [InlineData("朝露屑", "熊眠洞"), InlineData("魂晶", "入仓"), InlineData("金刚砂", "开光")]
    public void TheBestLevelStandsFirst(string item, string level) => Assert.Equal(level, FirstLevel(item, daysLater: 0).Name);

    /// <summary>
    /// The same item leads to 开光 on day 0; two days later another place must stand first.
    /// </summary>
    [Fact]
    public void ATrialThatIsNotHeldTodayGivesWayToOneThatIs() => Assert.Equal("百甲库", FirstLevel("金刚砂", daysLater: 2).Chapter);

    [Fact]
    public void TheGuildsRaidsAreOnePlaceThatLeadsToWhereItStandsOrSaysWhyNot()
    {
        // The levels lie on either side of the 31 that the raids ask for, so the lack of a guild
        // shows only in the second step.
        const int lowLevel = 20, highLevel = 40, treasures = 31302;
        using var stage = new SignedInStage(Account.New);
        StoryShortcuts.RiseTo(lowLevel);
        stage.Run();
        Assert.Equal((false, "达到31级后开启"), Follow());
        StoryShortcuts.RiseTo(highLevel);
        stage.Run();
        Assert.Equal((false, "请先加入帮会"), Follow());
        GuildShortcuts.Join();
        Assert.True(Follow().IsOpen);
        // The last Follow opened the raid, so the board must stand at the chapter that is current
        // for teams.
        Assert.Equal(Client.Campaign.GetChapter(Client.Campaign.NowTeamCapterIndex), AdventureLevelBoard.nowChapterData);

        (bool IsOpen, string Told) Follow()
        {
            GetPlaceDialog.Show(Client.Item[treasures]!);
            stage.Run(1);
            // Assert.Single fails if the raids are listed more than once, or not at all.
            var raid = Assert.Single(GetPlaceDialog.SourcesOf(Client.Item[treasures]!).OfType<GuildRaids>());
            raid.Open();
            stage.Run(1);
            return (raid.IsOpen, UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text)?.labTipText.Text ?? "");
        }
    }

    [Fact]
    public void NothingIsAnOpenDoorToANewcomerBeforeItOpens()
    {
        using var stage = new SignedInStage(Account.New);
        StoryShortcuts.LeapTo("8-1");
        stage.Run();
        // One row outside the dialog is filled with one source after another, so none has to be
        // scrolled to.
        var row = UI.LoadSceneObject(new Node("Sources"), "UI/Item/Items/GetPlaceListItem")!.Get<GetPlaceListItem>()!;
        var sources = Client.Item.GetItems(ItemClass.All).SelectMany(GetPlaceDialog.SourcesOf).ToList();
        // Lack of stamina passes, as it isn't a matter of the level being closed.
        foreach (var level in sources.OfType<DropLevel>().Where(static level => level.IsOpen))
            Assert.True(((SweepableInfo)level.Info).GetEnterState() is CampaignEnterState.CanEnter or CampaignEnterState.NeedStamina);
        foreach (var seller in sources.OfType<ShopSource>().Where(static seller => !seller.Shop.GetFunc().Unlocked))
        {
            row.OnSetItemData(0, seller);
            Assert.Equal(seller.Shop.GetFunc().Description, row.row.sectionInfo.Text);
        }
        // Takes one item for each pair of button and giver, since those that share both needn't be
        // tried again.
        foreach (var item in sources.OfType<ItemData>().DistinctBy(static item => (item.GetWayBtnName, Client.Altar.GetGiver(item))))
        {
            row.OnSetItemData(0, item);
            row.row.Open();
            stage.Run(0.5f);
            // A tip that was closed may still be found with its old text, so only an active one
            // counts; silence must match an empty line in the row.
            string told = UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text) is { Node.Active: true } tip ? tip.labTipText.Text : "";
            // The name stands on both sides just so that a failure tells which item it was.
            Assert.Equal((item.Name, told), (item.Name, row.row.sectionInfo.Text));
            UI.Tip.CloseUI();
        }
    }

    [Fact]
    public void TasksAreFoundOnThePageThatBringsTheItem()
    {
        using var stage = new SignedInStage();
        var brought = Client.Item.GetItems(ItemClass.All).FindAll(static item => item.GetWayViewName == nameof(DailyTaskDialog));
        // Makes sure that weekly items are among them, or the loop could pass without trying that
        // page.
        Assert.Contains(brought, static item => item.GetWayBtnName == "每周任务");
        foreach (var item in brought)
        {
            GetPlaceDialog.Show(item);
            stage.Run(1);
            stage.Press(item.GetWayBtnName);
            var page = item.GetWayBtnName == "每周任务" ? PageTaskType.Weekly : PageTaskType.Daily;
            Assert.Equal((item.Name, page), (item.Name, DailyTaskDialog.instance!.CurTaskType));
            // Only the weekly page is asked whether it brings the item; for the daily one the
            // first half is already true.
            Assert.True(page == PageTaskType.Daily || Client.WeekTask.Brings(item), item.Name);
            stage.Escape();
            stage.Escape();
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void TheWayBackFromThereLeadsToThePageThatWasLeft(bool isFromAnotherMenu)
    {
        using var stage = new SignedInStage();
        DailyTaskDialog.Show();
        stage.Run(1);
        stage.Press("金币");
        if (isFromAnotherMenu) PackageBoard.Show();
        GetPlaceDialog.Show(Client.Item.FindItemByType(ItemType.PrayCoin)!);
        stage.Run(1);
        stage.Press("每周任务");
        // The package board is one more screen to go back through: three steps with it, two
        // without.
        for (int steps = isFromAnotherMenu ? 3 : 2; steps > 0; steps--) stage.Escape();
        Assert.Equal(PageTaskType.Gold, DailyTaskDialog.instance!.CurTaskType);
        Assert.True(DailyTaskDialog.instance.tabs[(int)PageTaskType.Gold].On);
    }

    static DropLevel FirstLevel(string name, int daysLater)
    {
        // With daysLater 2 it is a Tuesday, when some trials are closed.
        var clock = new TestClock { Time = SavedGame.NextMorning(60).AddDays(daysLater) }; // a Sunday, when all trials are held
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(60));
        var item = Client.Item.GetItems(ItemClass.All).Find(item => item.Name == name)!;
        // First throws when the item has no level at all, so such an item fails the test.
        return GetPlaceDialog.SourcesOf(item).OfType<DropLevel>().First();
    }
}
