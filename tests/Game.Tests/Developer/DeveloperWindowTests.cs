/*
 * Checks the tools for developers: the debug windows on F12, the GMMenu console, the reset of the
 * test account and two test cameras. Most tests sign in through a SignedInStage and ask the
 * services directly; the reset at the door needs two games in a row on one computer, since it
 * happens before signing in. Where a reset touches others, an OtherPlayer looks at the result from
 * their side.
 */
using System.Numerics;
using Engine.Tests;
using Game.Tests.Features;

namespace Game.Tests.Developer;

public sealed class DeveloperWindowTests
{
    static GMMenu Console => Client.Ins.Get<GMMenu>()!;

    [Theory, InlineData(Account.Tester, true), InlineData(Account.New, false)]
    [Logs("只有测试账号")]
    public void OnlyTheTestAccountHasTheKeyAndTheReset(Account account, bool isAllowed)
    {
        using var stage = new SignedInStage(account);
        Remote.Press(Key.F12);
        Assert.Equal(isAllowed, World.Current.Get<DebugWindows>().Shown);
        // The services are asked as well, so a new account is refused there and not just by the
        // missing key.
        Client.DataPack.Ask("System", "GM_ResetAll", null, isDone => Assert.Equal(isAllowed, isDone));
        stage.Run();
    }

    [Fact]
    public void TheResetTakesTheAccountOutOfItsGuildAndTheRankings()
    {
        using var stage = new SignedInStage();
        var guild = GuildShortcuts.Join(GuildDuty.Master);
        Client.DataPack.Ask("Neighbor", "Score", ["GloryScores", 7], Assert.True);
        Client.DataPack.Ask("System", "GM_ResetAll", null, Assert.True);
        // Starts at -1, so that a reply that never comes can't pass for the expected score of 0.
        long score = -1;
        Client.DataPack.Ask("Neighbor", "ScoreOn", ["GloryScores"], Assert.True, reply => score = reply[0].AsLong());
        Assert.Null(GuildShortcuts.Refresh());
        Assert.Equal(0, score);
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // The guild's ID was kept from before the reset: the guild must still be there to join,
        // although its master is gone.
        bajie.Do("GuildShortcut", "Join", guild.ID, 1);
        var members = bajie.Do("Guild", "GetMyGuildInfo")[0]["Members"].AsObject();
        // Single demands exactly one master, so the duty has passed to somebody else and isn't
        // held twice.
        Assert.Single(members, static member => member["Duty"].OptEnum(GuildDuty.Member) == GuildDuty.Master);
    }

    [Fact]
    public void TheResetEndsFriendshipsOnBothSides()
    {
        using var stage = new SignedInStage();
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("Friend", "Request", Client.Me.PlayerID);
        Client.DataPack.Ask("Friend", "Accept", [bajie.ID], Assert.True);
        Client.DataPack.Ask("System", "GM_ResetAll", null, Assert.True);
        Company.Settle();
        // Looks at the other player's list, as the resetting account's own would say nothing about
        // his side.
        Assert.Empty(bajie.Do("Friend", "GetMyFriends")[0].AsArray());
    }

    [Fact]
    public void TheTestAccountIsResetAtTheDoor() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        // The first game is closed at the end of this block; the second then finds its account and
        // its cache on the same computer.
        using (var game = computer.Play())
        {
            NewComputer.Register(game, "tester");
            game.Click("进入游戏");
            game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
            // The mount is a trace that the reset has to remove.
            Client.Mount.Follow(60003, Assert.True);
            game.Until(static () => Client.Me.FollowMount is not null);
        }
        using var again = computer.Play();
        again.Read("进入游戏");
        string own = CommonInfo.CachePathOn(Client.Network.NowServer!), others = CommonInfo.CachePath + "1_7";
        Directory.CreateDirectory(others);
        // Without files here, the empty folder below would prove nothing.
        Assert.NotEmpty(Directory.GetFiles(own));
        bool isReset = false;
        GMMenu.ResetAccount(isDone => isReset = isDone);
        again.Until(() => isReset);
        // The account's own cache folder is emptied but stays, and the folder beside it isn't
        // touched.
        Assert.True(Directory.Exists(others) && Directory.GetFileSystemEntries(own).Length == 0);
        again.Click("进入游戏");
        again.Until(static () => Client.IsInited);
        // The test account begins anew at level 100, with no mount following.
        Assert.Equal((null, 100), (Client.Me.FollowMount, Client.Me.Level.Level));
        again.Until(static () => !LoadingBar.IsShowing);
        // A message that comes back in the public list shows that the reset account can still
        // chat.
        Client.Chat.PublicChat.SendMsg("路上小心", Assert.True);
        again.Until(static () => Client.Chat.PublicChat.MsgList.Any(static said => said.Msg == "路上小心"));
        return true;
    });

    [Fact]
    public void AWindowKeepsPressesFromTheGameAndTheConsoleStandsAtTheEdge()
    {
        using var stage = new SignedInStage();
        stage.Resize(1600, 600);
        var host = ClientGUI.Ins;
        NetDialog.ShowWaiting();
        host.ShowWindow(Console);
        stage.Run();
        // The console takes the full height of 600. While the waiting sign is up the background is
        // darkened by 0.2, and by 0.7 once it is gone.
        Assert.Equal((new Vector2(-400, 0), new Vector2(90, 600), 0.2f), (Console.Window.Position, Console.Window.Size, host.BlackAlpha));
        NetDialog.CloseWaiting();
        stage.Run();
        Assert.Equal((false, 0.7f), (MainUICamera.instance.IsTouchEnabled, host.BlackAlpha));
        host.CloseAllWindow();
        stage.Run();
        // Closing gives the touches back to the game and sets the window's number to -1.
        Assert.Equal((true, -1), (MainUICamera.instance.IsTouchEnabled, Console.Window.WinID));
    }

    [Fact]
    public void TheTestCamerasKeepWhatTheyPromise()
    {
        using var world = new World();
        var zoom = new Node().Add<_test_camera1>();
        var (zoomed, shifted) = (new Node("Zoomed", zoom.Node).Add<Camera>(), new Node().Add<Camera>());
        shifted.Node.Add<_test_camera>(static frame => (frame.left, frame.right) = (0, 0.4f));
        // The point lies 30 degrees above the axis, as 10 / 17.32 is the tangent of 30, so a view
        // of 60 degrees has it at its upper edge. At 20 degrees the camera must stand about 56.7
        // away, which is 10 / tan 10, to keep it there.
        var (edge, seenAt) = (new Vector3(0, 10, 17.32f), new List<float>());
        foreach (float fieldOfView in (float[])[60, 20])
        {
            zoom.FOV = fieldOfView;
            world.Run(0.1f);
            // The height is divided by the picture's, so 1 is the upper edge; Max keeps a picture
            // without height from dividing by zero.
            seenAt.Add(zoomed.ToScreen(edge).Y / MathF.Max(zoomed.PixelSize.Y, 1));
        }
        Assert.All(seenAt, static height => Assert.Equal(1, height, 0.01f));
        // The frame runs from 0 to 0.4, so its left edge lies on the axis and a point straight
        // ahead appears at x = 0.
        Assert.Equal(0, shifted.ToScreen(Vector3.UnitZ).X, 0.01f);
    }

    [Sheet]
    static void DeveloperWindows(Studio studio)
    {
        studio.SignIn();
        HeroListBoard.Show();
        studio.Run(1);
        Remote.Press(Key.F12);
        studio.Shoot();
        // The second press hides the debug windows again, so that the next picture shows the
        // console without them.
        Remote.Press(Key.F12);
        ClientGUI.Ins.ShowWindow(Console);
        studio.Shoot();
        Client.Ins.Inited = false;
        NetDialog.OnError("连接已断开");
        studio.Shoot();
    }
}
