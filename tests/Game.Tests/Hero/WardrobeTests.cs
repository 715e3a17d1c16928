namespace Game.Tests.Hero;

public sealed class WardrobeTests
{
    [Fact]
    public void OnePressDressesAllWhomSomethingInTheBagSuits()
    {
        using var stage = new SignedInStage();
        int worn = CountWorn();
        Assert.True(Wardrobe.HasMore);
        HeroListBoard.Show();
        stage.Run(1);
        stage.Press("全员换装");
        stage.Run(1);
        Assert.False(Wardrobe.HasMore);
        Assert.InRange(CountWorn(), worn + 1, int.MaxValue);
        Assert.DoesNotContain("全员换装", stage.Texts());
    }

    static int CountWorn() => Client.Me.GetMyHeros().Sum(static hero => hero.Equips.Count(static piece => piece is not null));
}
