/*
 * Checks the offer to dress all heroes at once from the bag, and the warning before buying a piece
 * that nobody can wear. The offer is shown on the hero list while the wardrobe has something that
 * suits, hides while requests are under way, and is judged anew after the replies.
 */
namespace Game.Tests.Hero;

public sealed class WardrobeTests
{
    [Fact]
    public void OnePressDressesAllWhomSomethingInTheBagSuits()
    {
        using var stage = new SignedInStage();
        int worn = CountWorn();
        // If nothing suited anybody at the start, the rest of the test would prove nothing.
        Assert.True(Wardrobe.HasMore);
        HeroListBoard.Show();
        stage.Run(1);
        stage.Press("全员换装");
        stage.Run(1);
        Assert.False(Wardrobe.HasMore);
        Assert.InRange(CountWorn(), worn + 1, int.MaxValue);
        Assert.DoesNotContain("全员换装", stage.Texts());
    }

    [Fact]
    public void TheOfferIsGoneWhileTheyDressAndComesBackWithWhatIsLeft()
    {
        using var stage = new SignedInStage();
        HeroListBoard.Show();
        stage.Run(1);
        var offer = HeroListBoard.instance!.wardrobe;
        // Making the object is enough to have the requests to put on a piece refused, so
        // everything is left to offer again.
        _ = new Refusals(static pack => pack.A == "SetEquip");
        offer.DressAll();
        Assert.False(offer.Node.Active);
        // Renewing the list before the replies are in must not bring the offer back early.
        HeroListBoard.instance.Renew();
        Assert.False(offer.Node.Active);
        stage.Run(1);
        Assert.True(offer.Node.Active);
    }

    [Theory]
    [InlineData(true, "需要英雄等级")]
    [InlineData(false, "只适合")]
    public void WhoBuysWhatNobodyCanWearHearsWhatIsMissing(bool isCareerThere, string missing)
    {
        using var stage = new SignedInStage(Account.New);
        // The flag picks the reason: either somebody's career suits the piece and only the level
        // is missing, or no hero's career suits it at all.
        var piece = Client.Equip.GetDataList().First(kind => !kind.HasWearer && kind.SuitsSomebody == isCareerThere);
        WearerCheck.AskFirst(piece, "购买", static () => { });
        Assert.Contains(stage.Texts(), text => text.StartsWith(piece.Name + missing));
    }

    static int CountWorn() => Client.Me.GetMyHeros().Sum(static hero => hero.Equips.Count(static piece => piece is not null));
}
