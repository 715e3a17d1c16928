/*
 * Covers invite codes between two players and the entry for gift codes. The first test types codes
 * into the player's own dialog, then checks by direct requests that neither side can use a code
 * again and that the mailed reward arrives. The second plays the walk from the entry to the dialog
 * where a gift code is written.
 */
using Game.Tests.Tables;

namespace Game.Tests.Features;

public sealed class InviteTests
{
    [Fact]
    public void ACodeIsTakenOnceAndBothAreWrittenTo()
    {
        using var stage = new SignedInStage(Account.New);
        using var bajie = new OtherPlayer("Bajie", "八戒");
        string his = bajie.Do("Invite", "GetState")[0].AsString();
        PlayerInfoDialog.Show();
        stage.Run(1);
        stage.Press("邀请码");
        string mine = Client.Invite.MyInviteCode!;
        // The three refusals come before the one success. Cutting the first character makes an
        // unknown code, and the lower-case one shows that case does not matter.
        foreach (var (code, answer) in new[] { ("", "请输入邀请码"), (mine, "不能使用自己的邀请码"), (his[1..], "邀请码不存在"), (his.ToLower(), "成功兑换邀请码") })
        {
            Studio.Find<TextField>(UI.Dialog.Node).Single().Text = code;
            stage.Press("兑换");
            Assert.Contains(answer, stage.Texts());
        }
        Assert.Contains("已对上", stage.Texts());
        bajie.Hear("Mail.OnNewMail");
        Assert.Equal("对方是你邀请来的", bajie.Ask("Invite", "UseInviteCode", mine).Info);

        int gems = Client.Me.Gem.Amount;
        Client.DataPack.Ask("Invite", "UseInviteCode", [his], Assert.False);
        // Attachments are asked for only in the callback, when the list has been answered.
        Client.Mailbox.FetchMailList(_ => Client.Mailbox.GetAllAttachment(null));
        stage.Run();
        Assert.Equal(gems + 50, Client.Me.Gem.Amount);

        // Who knows nobody finds a resident's code among the notices.
        string notice = (string)ShippedTables.All["Notice"].Single(static row => row["Title"] is "给新来的")["Content"]!;
        // The range takes the eight characters before the last one: in a text of 20, those at 11
        // to 18.
        bajie.Do("Invite", "UseInviteCode", notice[^9..^1]);
    }

    [Fact]
    public void TheEntryWalksToTheClothDealerWhoTakesGiftCodes() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("RewardCodeName");
        game.Until(() =>
        {
            game.Run(1);
            return UI.Dialog.CurrentDialog == UIType.Dialog_CDKeyInput;
        });
        game.Write("在这里写下兑换码", "DENGHUO");
        game.Click("兑换");
        game.Read("成功兑换");
    });
}
