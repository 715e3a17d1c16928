/*
 * Breaks saved files, game data, sign-ins or services and checks that the player can still go on.
 * Each test has a NewComputer; a game from Play lasts for its using block, and what it saved is
 * there at the next start, so files are damaged or moved between two blocks. The steps are a
 * player's own: read a text, click, write into a field. Tests of the services go through
 * WithServicesOfAnotherGame, where a second RealmHost answers the game until Stop ends it.
 */
using Engine.Tests;
using OrvPlugin.Focus;
using OrvPlugin.Http;
using OrvPlugin.Login;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Security;
using Realm;
using Realm.Tests;

namespace Game.Tests;

/// <summary>What can go wrong before the game: the player reads what it is and goes on by clicking alone.</summary>
public sealed class FaultsOnTheRoadTests
{
    const string Account = "LiHua2026", Greeting = "主城";

    static string Data(string file) => Path.Combine(DataFolder.User, file);

    [Fact]
    [Logs("The database was")]
    public void DamagedFiles() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using (var game = computer.Play())
        {
            NewComputer.Register(game, Account);
            game.Read("换区");
        }
        using (var game = computer.Play()) game.Read("换区"); // makes the copy
        File.SetLastWriteTime(Data("realm.copy.db"), Clocks.Beginning.LocalDateTime); // the player reads it
        // Done while no game runs. The copy is left whole, so the next start has to get the
        // account back from it, while the broken cache files must be replaced without a step by
        // the player.
        File.WriteAllText(Data("realm.db"), new string('?', 9000));
        foreach (string file in Directory.GetFiles(DataFolder.Cache, "*.bytes", SearchOption.AllDirectories))
            File.WriteAllText(file, "half");
        using (var game = computer.Play())
        {
            game.Read("存档说明");
            game.Click("知道了");
            game.Click("进入游戏");
            game.Read(Greeting);
        }
        // Now the copy is gone as well: the account is lost with the database, so the same name
        // can be registered anew.
        File.Delete(Data("realm.copy.db"));
        File.WriteAllText(Data("realm.db"), new string('?', 9000));
        using (var game = computer.Play())
        {
            game.ReadBeginning("存档文件已损坏，且没有可用的备份");
            game.Click("确定");
            NewComputer.Register(game, Account, hasAgreed: true);
            game.Click("知道了");
            game.Click("进入游戏");
            game.Read(Greeting);
        }
        return true;
    });

    [Fact]
    public void AVisitorWhoseSavedGameIsLostBeginsAnewAndGoesOnWhenItIsBack() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using (var game = computer.Play())
        {
            game.Click("《用户协议》");
            game.Click("同意");
            Begin(game);
        }
        File.Move(Data("realm.db"), Data("aside"));
        using (var game = computer.Play())
        {
            game.Read("请输入账号"); // the lost one is no longer offered
            Assert.Equal("", PassAccount.Username); // nor tried by the casual games
            Begin(game);
        }
        File.Move(Data("aside"), Data("realm.db"), true); // with a visitor of the same name, but another password
        using (var game = computer.Play())
        {
            game.Read("换区");
            Pass(game, Shell.VKPassLogin.AutoLogin);
        }
        return true;

        static void Begin(PlayedGame game)
        {
            game.Click("不注册，先试玩");
            game.Click("继续");
            game.Read("换区");
            Pass(game, Shell.VKPassLogin.QuickLogin);
        }

        static void Pass(PlayedGame game, Action<Action<JObject?>> signIn)
        {
            bool isIn = false;
            // The answer may come in a later frame. A null account leaves isIn false, so a refused
            // sign-in does not end the wait below.
            signIn(account => isIn = account is not null);
            game.Until(() => isIn);
        }
    });

    [Fact]
    [Logs("The start failed")]
    public void GameDataThatCantBeWritten() => DrawnFrames.Run(() =>
    {
        const string place = "XDG_CACHE_HOME";
        using var computer = new NewComputer();
        string? before = Environment.GetEnvironmentVariable(place);
        // Hooked up before the start so that the line can't be missed. It unhooks itself at the
        // first match, so the variable stays as it is once it is put back.
        Log.Written += FillTheDisk;
        using var game = computer.Play();
        NewComputer.Register(game, Account);
        game.Click("进入游戏");
        game.ReadBeginning("游戏数据无法写入");
        // Has to come before the click, or the new try would run into the same obstacle.
        Environment.SetEnvironmentVariable(place, before);
        game.Click("重试");
        game.Read(Greeting);
        return true;

        // Right before they are opened, which happens while the title still shows. From then on no folder can be made there.
        void FillTheDisk(LogLevel level, string line)
        {
            if (!line.Contains("Use DB File")) return;
            Log.Written -= FillTheDisk;
            Environment.SetEnvironmentVariable(place, Data("realm.db"));
        }
    });

    [Fact]
    public void WrongAndTakenAccounts() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play();
        NewComputer.Register(game, Account);
        game.Click("进入游戏");
        NewComputer.LogOut(game);
        game.Write("请输入密码", "wrong0");
        game.Click("登录");
        // A refused password empties the field and leaves it in editing; only then is the next one
        // written.
        game.Until(static () => World.Current.Get<UiSystem>().Editing is { Kind: TextKind.Password, Text: "" });
        game.Write("请输入密码", "wrong1");
        // With the focus switched on, the emptied field must get the focus. It is switched off
        // again below, as the manager is shared with the steps that follow.
        FocusManager.Ins.Enable = true;
        game.Click("登录");
        game.Read("账号或密码错误");
        game.Until(static () => FocusManager.Ins.CurrentFocusItem?.Get<TextField>() is { Kind: TextKind.Password, Text: "" });
        FocusManager.Ins.Enable = false;
        NewComputer.Register(game, Account, hasAgreed: true);
        game.Read("该用户名已被注册");
        // Write finds a field by the text it shows: elsewhere the hint of an empty one, here the
        // name left from the try before.
        game.Write(Account, "<i>");
        game.Click("注册并登录");
        game.Read("您输入的用户名含有非法字符");
        game.Click("返回");
        game.Run(3);
        game.Read("忘记密码"); // the saved account waits to be asked for
        game.Click($"直接进入：{Account}");
        game.Read("换区");
        return true;
    });

    [Fact]
    public void ServicesThatStopBeforeTheGame() => WithServicesOfAnotherGame((game, other) =>
    {
        game.Read("换区");
        using (Stop(other))
        {
            game.Click("进入游戏");
            game.Read("获取配置信息出错！");
        }
        // The lock is free from here on, yet the game's own services need time to take over; a
        // click before they answer would fail again.
        game.Until(OwnServices.AreAnswering);
        game.Click("重试");
        game.Read(Greeting);
    });

    [Fact]
    [Logs("Update Error Code:1001", " Error! 1001:")]
    public void ServicesThatStopDuringTheGame() => WithServicesOfAnotherGame((game, other) =>
    {
        game.Click("进入游戏");
        game.Read(Greeting);
        // Otherwise a request left open from entering could fail first, and not the logout that is
        // meant here.
        UntilAllIsAnswered(game);
        using (Stop(other))
        {
            NewComputer.LogOut(game);
            game.Read("网络访问异常，请检查网络连接是否正常！");
        }
        game.Until(OwnServices.AreAnswering);
        game.Click("重试");
        SignInAgain(game);
    });

    [Fact]
    public void AnotherWindow() => WithServicesOfAnotherGame((game, _) =>
    {
        game.Click("进入游戏");
        game.Read(Greeting);
        UntilAllIsAnswered(game);
        using var window = SignInElsewhere();
        WebSocketPack.Ins.AwaitNews(TimeSpan.FromSeconds(10)); // or the game would hear of it in another frame each time
        game.Read("您的账号已在其他窗口登录！");
        game.Click("确定");
        SignInAgain(game);
    });

    static void UntilAllIsAnswered(PlayedGame game) =>
        game.Until(static () => !WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null);

    static void SignInAgain(PlayedGame game)
    {
        // The name still stands in its field, so the password is enough; it has to be the one
        // SignInElsewhere uses.
        game.Write("请输入密码", "sesame1");
        game.Click("登录");
        game.Click("进入游戏");
        game.Read(Greeting);
    }

    // A player who is known here comes back, and a game that was started before serves this one too.
    static void WithServicesOfAnotherGame(Action<PlayedGame, RealmHost> play) => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using (var game = computer.Play())
        {
            NewComputer.Register(game, Account);
            game.Read("换区");
        }
        // Opened after the first game has closed and before the second starts, so that it holds
        // the claim on the data folder. Stop may dispose it early, and this using does so again at
        // the end, so it must bear both.
        using var other = new RealmHost(TestServices.In(DataFolder.User));
        using (var game = computer.Play()) play(game, other);
        return true;
    });

    // Until the claim is given back, the game's own services can't take over.
    static FileStream Stop(RealmHost services)
    {
        services.Dispose();
        // Opening without sharing is what keeps the claim, and the file must still be there after
        // Dispose. Closing the stream gives the claim back.
        return new(Data("realm.lock"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }

    // As another game on this computer does it.
    static TestGame SignInElsewhere() => Task.Run(static async () =>
    {
        // Runs on the thread pool because GetResult blocks the calling thread: an await that
        // wanted to return to that thread would never go on.
        var game = new TestGame();
        await game.SignIn("login", Account, MD5Util.GetMD5("sesame1"));
        await game.Enter();
        return game;
    }).GetAwaiter().GetResult();
}
