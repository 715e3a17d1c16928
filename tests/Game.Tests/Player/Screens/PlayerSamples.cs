/*
 * Opens the player's dialogs with telling content, one method for each dialog, marked with the
 * dialog's type. Decorations instead walks through the tabs of the picture dialog and takes a
 * picture after each step, starting from the same Decorate that serves as its sample.
 */
namespace Game.Tests.Player;

static class PlayerSamples
{
    [SampleOf(typeof(HeadIconDialog))]
    static void Decorate() => HeadIconDialog.Show("头像饰品");

    [SampleOf(typeof(PlayerInfoHelpDialog))]
    static void Explain() =>
        PlayerInfoHelpDialog.Show("经验加成规则", string.Join('\n', Enumerable.Repeat("1.当玩家等级低于世界等级21~999级时,将获得100%经验加成。", 5)));

    [SampleOf(typeof(ChangeNameDialog))]
    static void Rename()
    {
        Client.Me.Nickname = "提着灯笼找不到北的赶路人";
        ChangeNameDialog.Show();
    }

    /// <summary>
    /// Asks for the difference to level 140, so from level 100 it would ask for 40. The dialog
    /// opens only in the reply, after the client has taken over the level it is to show.
    /// </summary>
    [SampleOf(typeof(AdvancedLevelupDialog))]
    static void Ascend() =>
        Client.DataPack.Ask("RandomPlay", "Ascend", [140 - Client.Me.Level.advancedLevel], null, static reply =>
        {
            Client.Me.Level.setAdvancedValue(reply[0].AsInt(), 0);
            AdvancedLevelupDialog.Show();
        });

    [SampleOf(typeof(AdvancedLevelupGetRewardDialog))]
    static void Reward() => AdvancedLevelupGetRewardDialog.Show([new(10100, 200000), new(10200, 300), new(30501, 2)]);

    [Sheet]
    static void Decorations(Studio studio)
    {
        studio.SignIn();
        Decorate();
        var dialog = (HeadIconDialog)UI.Dialog.CurrentScreen!;
        Shoot();
        dialog.Node.Find("FrameTab")!.Get<Engine.Toggle>()!.Click();
        dialog.ChooseFrame(Client.Player.GetHeadFrameList()[2]);
        Shoot();
        dialog.Node.Find("TitleTab")!.Get<Engine.Toggle>()!.Click();
        dialog.ChooseTitle(Client.Player.GetHeadTitleList()[0]);
        Shoot();
        ValueUpTipItem.Show(dialog.Node, "生命 +120\n\n物理攻击 +15\n物理护甲 +8");
        studio.Run(0.5f);
        Shoot();

        void Shoot()
        {
            // Runs the game first, so that the last click or choice is drawn before the picture is
            // taken.
            studio.Run(1);
            studio.Shoot();
        }
    }
}
