/*
 * Changes the collection of a running merge-block game and checks what becomes of its blocks,
 * coins and start number. A change takes two steps: SelectThemeBag is set, then ChangeThemeBag is
 * triggered, which makes the game react. In a normal game letters bring up SelectNumberBoard,
 * where a higher start may be bought; InitNumber keeps it until a normal game uses it up.
 */
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>The collections of letters and numbers, which begin a game anew.</summary>
public sealed class BlockLettersTests : BlockPlay
{
    /// <summary>
    /// With 100 coins the start for 30 leaves 70 and lays 18 blocks. With 40 coins the one for 50
    /// takes nothing, and the board has the 12 blocks of a plain start.
    /// </summary>
    [Theory]
    [InlineData(12, false, 100, "30 开始", 70, 18)]
    [InlineData(20, false, 100, "50 开始", 50, 24)]
    [InlineData(20, false, 40, "50 开始", 40, 12)]
    [InlineData(5, true, 100, "贵宾开始", 100, 24)]
    public void AChangeToLettersAsksForAStartNumber(int best, bool isVip, int coins, string button, int coinsLeft, int blocks)
    {
        stage.BeginBlocks("1 2 1");
        (ClientData.Game.BestNumber, Data.TotalCoin) = (best, coins);
        if (isVip) ClientData.Purchase.VIPType = ProductEnum.WeekVip;
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        stage.UntilPage<SelectNumberBoard>();
        stage.Touch(button);

        Assert.Equal((coinsLeft, blocks, 26), (Data.TotalCoin, Rules.GameItems.Count, Rules.MaxCount));
        // InitNumber is 5 exactly when nothing better than the plain start was obtained.
        Assert.Equal(blocks == 12, ClientData.Game.InitNumber == 5);
        Assert.Contains("Z", Visit.Texts);
        // If the button led anywhere but to the board, there is no game to start.
        if (Visit.Page is not PlayBoard) return;
        Board.StartGame();
        Assert.Equal(5, ClientData.Game.InitNumber); // it was paid for this game only
    }

    [Fact]
    public void APaidStartNumberWaitsForTheNormalGameItWasPaidForEvenOverVisitsAndCollections()
    {
        stage.BeginBlocks("1 2 1");
        (ClientData.Game.BestNumber, Data.TotalCoin) = (20, 100);
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        stage.UntilPage<SelectNumberBoard>();
        stage.Touch("50 开始");
        ClientData.Package.SelectThemeBag = EThemeBagType.numeral;
        EventManager.ChangeThemeBag.Trigger();
        stage.Run(0.5f);
        Assert.IsType<PlayBoard>(Visit.Page);
        Visit.Enter(Blocks);
        // The 50 coins were taken once, and the 24 blocks outlast both the change back and the new
        // visit.
        Assert.Equal((50, 24), (Data.TotalCoin, Rules.GameItems.Count));

        // The order matters: the endless game starts plainly and leaves the bought 18 alone, then
        // the normal game uses it and InitNumber falls back to 5.
        foreach (var (mode, blocks, left) in new[] { (GameMode.Endless, 12, 18), (GameMode.Normal, 24, 5) })
        {
            ClientData.Game.Mode = mode;
            Board.GoOn();
            Board.StartGame();
            Assert.Equal((blocks, left), (Rules.GameItems.Count, ClientData.Game.InitNumber));
        }
    }

    [Fact]
    public void TheBlocksOfAnEndlessGameKeepLookingAlikeWhenTheCollectionChanges()
    {
        stage.BeginBlocks("1 2 1");
        ClientData.Game.Mode = GameMode.Endless;
        // These numbers all lie above 26, the count of letters.
        Board.Restart(BlockBoards.Read("30 31 33 34 36 38"), 0);
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        Assert.All(Rules.GameItems, static item =>
            Assert.Equal(ClientData.Game.SkinOf(item.Number).Color, Board.board[item].tile.TxtNum.Color));
    }
}
