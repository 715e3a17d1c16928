/*
 * Plays the way from the title into the city as a player would: a PlayedGame clicks on texts,
 * writes into fields and reads what is shown, and the test then compares Client's state. A
 * NewComputer keeps files and settings from one game to the next, so tests about coming back play
 * several games on the same one. Where the login page itself isn't the matter, a test sets
 * Client.Login or calls LoginManager directly. Those about several windows switch with
 * SettingsAES.Use between the settings of one and another, and have to switch back before the game
 * goes on.
 */
using Engine.Tests;
using OrvPlugin.Login;
using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>The first minutes of a player, from the title into the game, by clicking and typing alone.</summary>
public sealed class RoadTests
{
    [Fact]
    public void LeadsANewPlayerIntoTheGameAndAReturningOneWithOneClick() => DrawnFrames.Run(() =>
    {
        using var threads = new RealThreads();
        using var computer = new NewComputer();
        // The first game has to be disposed before the second begins, while the computer with its
        // files outlives both.
        using (var game = computer.Play())
        {
            game.Click("注册账号");
            game.Write("3至15位字母或数字", "LiHua2026");
            game.Write("6至20位字母或数字", "sesame1");
            game.Write("再输入一次密码", "sesame1");
            // Pressed too early on purpose: without consent the page only asks for it, and the
            // same button works once the agreement has been accepted.
            game.Click("注册并登录");
            game.Read("请先勾选同意隐私政策及用户协议");
            game.Draw("register");
            game.Click("《用户协议》");
            game.Draw("agreement");
            game.Click("同意");
            game.Click("注册并登录");
            game.Click("换区");
            game.Read("选择服务器");
            game.Draw("servers");
            game.Click("1区  本机世界");
            game.Read("换区");
            game.Draw("door");
            game.Click("进入游戏");
            ReadGreeting(game);
            // Taken while the player is signed in, for the search after the logout.
            string token = Client.Login.Info.Token;
            game.Draw("welcome");
            NewComputer.LogOut(game);
            game.Read("忘记密码");
            game.Draw("login");
            Assert.Empty(game.Mistakes);
            Assert.NotEmpty(computer.FindFiles("LiHua2026")); // or else the search would find nothing at all
            // The password as typed, its hash and the session's token would each be enough to tell
            // too much, so none of them may lie in a file or stand in a logged line.
            foreach (string secret in new[] { "sesame1", MD5Util.GetMD5("sesame1"), token })
            {
                Assert.Empty(computer.FindFiles(secret));
                Assert.DoesNotContain(game.Logged, line => line.Contains(secret));
            }
        }
        // The same computer again: the account has to come from what the first game left there,
        // for nothing is typed, and the count of clicks shows that one was enough.
        using (var game = computer.Play())
        {
            game.Click("进入游戏");
            ReadGreeting(game);
            Assert.Equal(1, game.Clicks);
            Assert.Empty(game.Mistakes);
        }
        return true;
    });

    /// <summary>
    /// A visitor has only a name and a player ID to be known by. The test follows both through a
    /// logout, a second account, the loss of the settings and at last a registration that takes
    /// over the ID under a new name.
    /// </summary>
    [Fact]
    public void AVisitorsAccountIsNeverLost() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        // Declared outside the first game, since the second is compared with them too.
        string visitor, id;
        using (var game = computer.Play())
        {
            game.Click("《用户协议》");
            game.Click("同意");
            game.Click("不注册，先试玩");
            game.Click("继续");
            (visitor, id) = Enter(game);

            NewComputer.LogOut(game);
            game.Click("登录"); // without a password, which visitors have never had
            Assert.Equal((visitor, id), Enter(game));

            NewComputer.LogOut(game);
            Register(game, "Bajie");
            // This choice is on from the start, so the click turns it off. The new account then
            // begins with nothing, which the game has to say before it goes on, and gets an ID
            // other than the visitor's.
            game.Click($"保留{visitor}的英雄和进度");
            game.Click("注册并登录");
            game.Read($"“Bajie”是另一个账号，从头开始。\n{visitor}的英雄和进度不会带过去。\n\n{visitor}仍在登录页上，随时可以回去。");
            game.Draw("second account");
            game.Click("另开新号");
            Assert.NotEqual(id, Enter(game).ID);

            NewComputer.LogOut(game);
            // The login page still lists the visitor beside the newer account, and choosing the
            // name is enough to come back to the same ID.
            game.Click(visitor);
            Assert.Equal((visitor, id), Enter(game));
            Assert.Empty(game.Mistakes);
        }
        // The consent is gone with the settings, which is why the agreement has to be accepted
        // once more below.
        computer.ForgetSettings();
        using (var game = computer.Play())
        {
            PassAccount.Username = visitor; // the casual games' pass alone doesn't lead back to the heroes
            game.Read($"直接进入：{visitor}");
            Register(game, "Wukong");
            game.Click("《用户协议》");
            game.Click("同意");
            game.Click("注册并登录");
            // Here the choice to keep the heroes was left on, so Wukong has the visitor's ID, and
            // the visitor's name is no longer among the known accounts.
            Assert.Equal(("Wukong", id), Enter(game));
            Assert.DoesNotContain(KnownAccount.All, account => account.Name == visitor);
            Assert.Empty(game.Mistakes);
        }
        return true;

        static void Register(PlayedGame game, string account)
        {
            game.Click("注册账号");
            game.Write("3至15位字母或数字", account);
            game.Write("6至20位字母或数字", "sesame1");
            game.Write("再输入一次密码", "sesame1");
        }

        // Reads the city's name before it looks at Client, so that account and ID are those of a
        // player who has arrived.
        static (string Account, string ID) Enter(PlayedGame game)
        {
            game.Click("进入游戏");
            game.Read("主城");
            return (Client.Login.Info.Account!, Client.Me.PlayerID);
        }
    });

    /// <summary>
    /// Two visitors come into being under the settings of two windows, and a game in a third has to
    /// find both: the later one is offered at once, the earlier one by a click on the name.
    /// </summary>
    [Fact]
    public void AVisitorInEachOfTwoWindowsComesBack() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        var one = computer.OpenWindow();
        var other = computer.OpenWindow();
        string first, second;
        using (var game = new PlayedGame(one))
        {
            first = Visit(game);
            SettingsAES.Use(other, new byte[32]); // as if the next one came in another window
            second = Visit(game);
            // Back to the first window's settings, under which the login page is shown once more
            // before the game ends.
            SettingsAES.Use(one, new byte[32]);
            game.Read("注册账号"); // looks for lost visitors
            game.Run(1);
        }
        using (var game = new PlayedGame(computer.OpenWindow()))
        {
            Assert.Equal(second, Enter(game));
            NewComputer.LogOut(game);
            game.Click(first);
            Assert.Equal(first, Enter(game));
            Assert.Empty(game.Mistakes);
        }
        return true;

        // Makes a visitor without the page's buttons and leaves again. The second visit follows
        // the logout of the first in the same game, so IsLogout is cleared before QuickLogin.
        static string Visit(PlayedGame game)
        {
            game.Read("注册账号");
            game.Run(1);
            Client.Login.IsLogout = false;
            Client.Login.Info.IsAgreeAgreement = true;
            LoginManager.Ins.QuickLogin();
            string account = Enter(game);
            NewComputer.LogOut(game);
            return account;
        }

        static string Enter(PlayedGame game)
        {
            game.Click("进入游戏");
            game.Read("主城");
            return Client.Login.Info.Account!;
        }
    });

    [Fact]
    public void WhoTriesTheGameIsNotTakenForTheVisitorOfAnotherWindow() => DrawnFrames.Run(() =>
    {
        const string theirs = "游客7";
        using var computer = new NewComputer();
        var (one, other) = (computer.OpenWindow(), computer.OpenWindow());
        using var game = new PlayedGame(one);
        game.Click("《用户协议》");
        game.Click("同意");
        SettingsAES.Use(other, new byte[32]);
        // The object itself is dropped. What counts is that account and password are set while the
        // other window's settings are in use, so that there is somebody for whom this window's
        // player could be mistaken.
        _ = new LoginInfo { Account = theirs, Password = "theirs" };
        SettingsAES.Use(one, new byte[32]);
        game.Click("不注册，先试玩");
        game.Click("继续");
        // The door, where a server can be changed, is reached before the city, and the account is
        // already settled there.
        game.Read("换区");
        Assert.NotEqual(theirs, Client.Login.Info.Account);
        return true;
    });

    [Fact]
    public void WhoLogsOutIsOfferedTheirOwnAccountAndNotThatOfAnotherWindow() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        var (one, other) = (computer.OpenWindow(), computer.OpenWindow());
        using var game = new PlayedGame(one);
        game.Read("注册账号");
        Client.Login.Info.IsAgreeAgreement = true;
        LoginManager.Ins.QuickLogin();
        game.Click("进入游戏");
        game.Read("主城");
        // Remembered before the other window's account appears, to be compared with the one that
        // the login page offers.
        string own = Client.Login.Info.Account!;

        SettingsAES.Use(other, new byte[32]);
        _ = new LoginInfo { Account = "Bajie", Password = "theirs" };
        SettingsAES.Use(one, new byte[32]);
        NewComputer.LogOut(game);
        game.Read($"直接进入：{own}");
        return true;
    });

    /// <summary>As tools do that look for room on the disk.</summary>
    [Fact]
    public void WhoSignsInAfterTheCacheFolderWasEmptiedFindsAllAsBefore() => PlayedGame.Play(Account.New, static game =>
    {
        // The ID shows after each return that it is still the same player, and not a new one by
        // the same name.
        string id = Client.Me.PlayerID;
        Client.Login.Info.IsAgreeAgreement = true;
        Directory.Delete(DataFolder.Cache, true);
        // Reading a table after the folder has gone shows that the tables can do without it. They
        // are closed again before the next deletion.
        Assert.True(Client.Tables.ReadFullTable("Item").Read()); // as casual games do
        Client.CloseTables();
        Directory.Delete(DataFolder.Cache, true);
        // Twice, as the second round starts from what a login with an emptied cache has left
        // behind.
        for (int times = 0; times < 2; times++)
        {
            NewComputer.LogOut(game);
            game.Click("直接进入：Wukong");
            game.Read("进入游戏");
            // Work in the background may still use the folder, so it is deleted only when that has
            // ended, between the login page and the city.
            game.Until(static () => !Background.IsUnderWay);
            Directory.Delete(DataFolder.Cache, true);
            game.Click("进入游戏");
            game.Read("主城");
            Assert.Equal(id, Client.Me.PlayerID);
        }
        Assert.Empty(game.Mistakes);
    });

    /// <summary>
    /// Runs four times in all: for both accounts, and for each of them once by the cross and once
    /// by Escape, with the dialog shown anew.
    /// </summary>
    [Theory, InlineData(Account.New), InlineData(Account.Tester)]
    public void APlayerWhoHasArrivedLeavesADialogByItsCrossOrByEscape(Account account) => PlayedGame.Play(account, static game =>
    {
        foreach (var leave in new Action[] { () => game.ClickOn("CloseButton"), () => game.Press(Key.Escape) })
        {
            ConquestRuleDialog.Show();
            game.Run(1);
            // Without this the wait below would end at once for a dialog that never opened.
            Assert.NotNull(UI.Dialog.GetBaseUI(UIType.Dialog_ConquestRule));
            leave();
            game.Until(static () => UI.Dialog.GetBaseUI(UIType.Dialog_ConquestRule) is null);
        }
    });

    [Fact]
    public void TheTestAccountBeginsWithEverything() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play();
        // It is the name that makes this a test account: the registration goes like any other, yet
        // 30 heroes are there on arrival.
        NewComputer.Register(game, "tester");
        game.Click("进入游戏");
        game.Read("主城");
        Assert.Equal(30, Client.Me.GetMyHeros().Count);
        game.Draw("tester");
        Assert.Empty(game.Mistakes);
        return true;
    });

    /// <summary>
    /// Only the beginning of the greeting is compared, so whatever follows the sign may differ.
    /// </summary>
    static void ReadGreeting(PlayedGame game)
    {
        game.Read("主城");
        game.ReadBeginning("游客@");
    }
}
