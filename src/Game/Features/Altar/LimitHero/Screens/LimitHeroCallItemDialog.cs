/*
 * Makes the event's summons and shows their results. The board and the button for another go both
 * pass through the static Call, which checks the time and the gems and hands over the goods only
 * on success; the board then opens the dialog with Show, while CallAgain reveals the new goods in
 * the open one.
 */
namespace GameUI;

/// <summary>Reveals what the event's summons have brought, and offers more.</summary>
public sealed class LimitHeroCallItemDialog : SummonResultDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_LimitHeroCallItem,
        [BackGroundNoClick, "UI/Dialog/LimitHero/LimitHeroCallItemDialog"]) { IsOnCloseClear = true };

    /// <summary>
    /// Remembered from Show, so that CallAgain repeats the same kind of summons.
    /// </summary>
    AltarCallType callType;

    public Button again = null!;

    static LimitHeroInfo Event => Client.LimitHero.LimitHeroInfo!;

    public static void Show(AltarCallType type, List<RewardItemInfo> results) =>
        UI.Dialog.ShowUI<LimitHeroCallItemDialog>(ThisInfo, dialog =>
        {
            bool isSingle = type == AltarCallType.Call1;
            dialog.callType = type;
            dialog.labButtonName.Text = isSingle ? "再祈一次" : "再祈十次";
            dialog.price.SetData(Client.Item.Gem, isSingle ? Event.OnceCost : Event.TenCost);
            dialog.Reveal(results);
        });

    /// <summary>Summons, or tells why not.</summary>
    public static void Call(AltarCallType type, Action<List<RewardItemInfo>> onDrawn)
    {
        // The time is checked before the gems, so the last branch is left for a player who has too
        // few of them.
        if (!Event.CanBuy) TextTip.Show("活动开始后才可以购买哦");
        else if (type == AltarCallType.Call1 && Event.CanCall_1) Event.Call_1((isDone, one) => { if (isDone) onDrawn([one!]); });
        else if (type == AltarCallType.Call10 && Event.CanCall_10) Event.Call_10((isDone, all) => { if (isDone) onDrawn(all!); });
        else GameUIInterface.ShowNoGemTip();
    }

    public void CallAgain() => Call(callType, results =>
    {
        // The dialog may be closed before the reply comes; the goods are in the bag by then, and
        // only the reveal is dropped.
        if (!IsDestroyed) Reveal(results);
    });

    protected override void OnCreate() => this.EachSecond(() => again.SetGrey(!Event.CanBuy)); // the event may end meanwhile
}
