/*
 * Sends mails by asking the realm's "Neighbor" module for them, and sets up the mailbox sample.
 * Pairs turns goods into the [item, amount] arrays that Send passes on, so (Gold, 20000) becomes
 * [10100, 20000]. FullBox fills the box only when it is empty, so repeated runs add no second set.
 */
namespace Game.Tests.Features;

/// <summary>Has mails sent to the player, as features do it.</summary>
static class Post
{
    public const int Gold = 10100, Gem = 10200, Pill = 30401, Hero = 20203;

    public static void Send(string title, string content = "见字如面。", bool autoDestroy = false, params (int Item, int Amount)[] goods) =>
        Client.DataPack.Ask("Neighbor", "Mail", [title, content, Pairs(goods), autoDestroy], Assert.True);

    public static JArray Pairs(params (int Item, int Amount)[] goods) =>
        JArray.From(goods, static one => new JArray { one.Item, one.Amount });

    [SampleOf(typeof(MailDialog))]
    static void FullBox()
    {
        if (Client.Mailbox.GetMailList().Count == 0) Fill();
        MailDialog.Show();
        // The list is read again inside the callback, and the dialog may be gone when the content
        // arrives.
        Client.DataPack.AddCallBack(static _ =>
        {
            TextTip.Close();
            if (Client.Mailbox.GetMailList() is [var mail, ..]) mail.GetContent(_ => MailDialog.instance?.SetMailData(mail));
        });
    }

    static void Fill()
    {
        Send("昨夜风大", "灯埠有三盏灯被吹灭了，已经重新点上。");
        Send("擂台歇业半日");
        Send("帮会的分红", goods: (Gold, 20000));
        Send("称号易主", autoDestroy: true);
        Send("讨伐炎角兕的赏钱", "昨日讨伐，你的伤害排在第七。\n那头兕跑到湖里去了，看样子很满意，明天多半还来。赏钱随信附上，请点一点，雁不识数。",
            goods: [(Gold, 128000), (Gem, 300), (Pill, 12), (48003, 5)]);
        Client.DataPack.Ask("Mail", "GetMailDetail", [2], null);
    }
}
