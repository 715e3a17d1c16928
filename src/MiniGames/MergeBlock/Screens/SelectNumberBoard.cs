/*
 * Holds the chosen number in InitNum until the player confirms it. Items pass their number up to
 * SetInitNumber, which redraws the marks, the buttons and the price together. FinishChoose then
 * takes the coins if any are due, stores the number for the game and restarts the board, in that
 * order, so a failed payment changes nothing.
 */
namespace MergeBlock;

/// <summary>Lets the player choose the number that a game starts from. The higher ones cost coins, except for members.</summary>
public sealed class SelectNumberBoard : UIBehaviour
{
    const int Middle = 10, Highest = 18;

    int InitNum;

    public List<InitNumberItem> InitNumberItems = [];
    public Node BtnFree = null!, BtnCoin = null!, vipBtn = null!;
    public Label TxtCost = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/SelectNumberBoard");

    public override void OnUIShow()
    {
        bool isLocked = ClientData.Game.BestNumber < Highest && !ClientData.Purchase.IsVip;
        foreach (var item in InitNumberItems) item.BlockItem.Init(item.InitNumber);
        // The list must not be empty, and its last item must be the one for Highest.
        InitNumberItems[^1].Node.Active = !isLocked;
        SetInitNumber(isLocked ? Middle : Highest);
    }

    /// <summary>The player may have become a member meanwhile.</summary>
    public override void OnUIResume(bool fromCover) => SetInitNumber(InitNum);

    public void SetInitNumber(int number)
    {
        InitNum = number;
        foreach (var item in InitNumberItems) item.Tip.Active = item.InitNumber == number;
        // One button of the three shows: free at cost 0, otherwise the member's or the one for
        // coins.
        bool isFree = GetCost() == 0, isVip = ClientData.Purchase.IsVip;
        BtnFree.Active = isFree;
        BtnCoin.Active = !isFree && !isVip;
        vipBtn.Active = !isFree && isVip;
        TxtCost.Text = "START_FOR".ToLocalized(GetCost());
    }

    public void FinishChoose()
    {
        if (!BtnCoin.Active) Sound.Play(MusicEnum.Change);
        else if (!ClientData.GameData.CostCoin(GetCost()))
        {
            ShopDialog.Show();
            return;
        }
        ClientData.Game.InitNumber = InitNum;
        PlayBoard.Ins!.Restart();
    }

    /// <summary>
    /// 9 is free without a lookup; 10 reads Init10Cost, which must be among the special values.
    /// </summary>
    int GetCost() => InitNum < Middle ? 0 : ClientData.GameData.specialValues[$"Init{InitNum}Cost"];
}

public sealed class InitNumberItem : Component
{
    public int InitNumber;
    public Node Tip = null!;
    public BlockItem BlockItem = null!;

    public void SetInitNum() => Node.GetAbove<SelectNumberBoard>()!.SetInitNumber(InitNumber);
}
