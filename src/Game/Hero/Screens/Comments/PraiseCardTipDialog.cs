/*
 * Lets a vote be paid for with a card. Offer opens the dialog at once if the player holds a
 * fitting card, and otherwise goes through BuyItemDialog first. Show stores the vote and its
 * comment in the dialog, and UseCard later reads both to send the vote with one card.
 */
namespace GameUI;

/// <summary>Asks whether a card is to be spent on a vote.</summary>
public sealed class PraiseCardTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PraiseCardNotice, [BackGround, "UI/Dialog/Comment/PraiseCardTipDialog"]);

    PraiseEnum cur;
    HeroCommentInfo self = null!;

    public CommonItemIcon Card = null!;
    public Label CardName = null!, CardCount = null!;

    /// <summary>For a player without free votes; who has no card either may buy some first.</summary>
    public static void Offer(PraiseEnum type, HeroCommentInfo entry)
    {
        var card = ModHeroComment.CardFor(type);
        if (card.NowAmount > 0) Show(type, entry);
        else BuyItemDialog.Show(new(card, 0), () =>
        {
            // The amount is read again, as the callback alone doesn't prove that a card was
            // bought.
            if (card.NowAmount > 0) Show(type, entry);
        });
    }

    public static void Show(PraiseEnum pe, HeroCommentInfo self) => UI.Dialog.ShowUI<PraiseCardTipDialog>(ThisInfo, dialog =>
    {
        var card = ModHeroComment.CardFor(pe);
        dialog.cur = pe;
        dialog.self = self;
        dialog.Card.SetItemIconData(card);
        dialog.CardName.Text = $"该操作需要消耗一张{card.Name}，是否确定消耗？";
        dialog.CardCount.Text = $"{UIData.StrColorLightGreen}1{UIData.StrColorEnd}/{card.NowAmount}";
    });

    public void UseCard()
    {
        var card = new BagItemInfo(ModHeroComment.CardFor(cur), 1);
        // A reply is sent together with its parent comment. The callback ignores its argument, so
        // any answer closes the dialog.
        if (self.Parent is { } parent) Client.HeroComment.PraiseReplyByCard(parent, self, cur, 1, card, _ => CloseScreen());
        else Client.HeroComment.PraiseByCard(self, cur, 1, card, _ => CloseScreen());
    }
}
