using Game.Tests.Saves;

namespace Game.Tests.Items;

/// <summary>Whoever follows the first level among an item's sources gets the most of it that can be had today.</summary>
public sealed class SourceOrderTests
{
    [Theory]
    [InlineData("朝露屑", "熊眠洞"), InlineData("魂晶", "入仓"), InlineData("金刚砂", "开光")]
    public void TheBestLevelStandsFirst(string item, string level) => Assert.Equal(level, FirstLevel(item, daysLater: 0).Name);

    [Fact]
    public void ATrialThatIsNotHeldTodayGivesWayToOneThatIs() => Assert.Equal("百甲库", FirstLevel("金刚砂", daysLater: 2).Chapter);

    static DropLevel FirstLevel(string name, int daysLater)
    {
        var clock = new TestClock { Time = SavedGame.NextMorning(60).AddDays(daysLater) }; // a Sunday, when all trials are held
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(60));
        var item = Client.Item.GetItems(ItemClass.All).Find(item => item.Name == name)!;
        return GetPlaceDialog.SourcesOf(item).OfType<DropLevel>().First();
    }
}
