/*
 * Plays whole games on a private copy of the content, changes files in it and presses F5, then
 * checks what the player sees, what ContentReload lists as Mistakes and which tables count. Play
 * signs the test account in and Fight begins a developer's fight; both hand the running game to
 * the test's body. Changes are expected to take effect where the player is, to wait for the end of
 * a level, and to leave the last good data in use when they hold a mistake. The tests undo a
 * mistake by changing the same text back, so the order of changes matters.
 */
using Engine.Tests;
using Game.Tests.Battle;
using OrvPlugin.Data.SQLite;
using OrvPlugin.Tests;
using OrvPlugin.UI;

namespace Game.Tests.Developer;

/// <summary>Somebody changes the content beside the running game, and presses F5.</summary>
public sealed class ContentReloadTests : IDisposable
{
    /// <summary>
    /// Both paths are relative to the content folder, and the mistakes are expected to name files
    /// in just this form, with the line in brackets.
    /// </summary>
    const string Layout = "ui/Dialog/Package/PackageBoard.tree", Codes = "tables/Invite/RewardCode.table";

    readonly ContentCopy content = new();

    public void Dispose() => content.Dispose();

    [Fact, Logs("a quoted text doesn't end", "The last good game data are kept")]
    public void ChangesAreSeenWhereThePlayerIsAndMistakesAreTold() => Play(game =>
    {
        PackageBoard.Show();
        game.Read("物品");
        content.Change(Layout, "\"物品\"", "\"百宝袋\"");
        // The right side is evaluated first, so the old rule is kept before it is replaced. While
        // the rule says no, F5 must change nothing.
        var rule = World.Current.Get<DebugWindows>();
        (var allowed, rule.IsAllowed) = (rule.IsAllowed, static () => false);
        game.Press(Key.F5);
        Assert.DoesNotContain("百宝袋", game.Texts);
        rule.IsAllowed = allowed;
        Remote.Press(Key.F5);
        game.Read("百宝袋");

        // One mistake for each kind of file: a text without its closing quote, and a row with one
        // separator too many.
        content.Change(Layout, "\"百宝袋\"", "\"百宝袋");
        content.Change(Codes, "DENGHUO  ", "DENGHUO | ");
        game.Press(Key.F5);
        Assert.Collection(Client.Ins.Get<ContentReload>()!.Mistakes,
            static mistake => Assert.Contains($"{Codes}(4): ", mistake), static mistake => Assert.Contains($"{Layout}(24): ", mistake));
        // The broken layout isn't taken over, so the name from the last good one is still shown.
        Assert.Contains("百宝袋", game.Texts);

        game.Press(Key.F5); // the window with the mistakes stays until they are gone or it is closed
        ClientGUI.Ins.CloseAllWindow();
        game.Click("获 得");
        game.Until(static () => UI.Dialog.CurrentDialog != UIType.None); // it holds a row of the old tables
        content.Change(Layout, "\"百宝袋", "\"物品\"");
        // The renamed code serves as proof later: KONGMING is accepted only by the new tables.
        content.Change(Codes, "DENGHUO | ", "KONGMING ");
        Remote.Press(Key.F5, rest: 0);
        // This press falls into the restart that the press before it has caused. Its change must
        // not get lost, so the name has to become 行囊 in the end.
        game.Until(static () => !Client.IsInited); // while the game begins anew
        content.Change(Layout, "\"物品\"", "\"行囊\"");
        game.Press(Key.F5);
        game.Read("行囊");
        var state = RewardCodeState.NotExist;
        Client.System.UseRewardCode("KONGMING", (_, found, _) => state = found);
        game.Run(0.1f);
        // The stack holds just the package menu: after the restart the player is back where F5 was
        // pressed.
        Assert.Equal((RewardCodeState.Success, $"{UIType.Menu_Package}"), (state, $"{UI.Dialog.CurrentStack}"));
    });

    [Fact, Logs("a quoted text doesn't end", "The last good game data are kept")]
    public void AMistakeInWhatAllShareIsToldAndTheGameGoesOn() => Play(game =>
    {
        PackageBoard.Show();
        game.Read("物品");
        string theme = File.ReadAllText(content.PathOf("theme.tree"));
        File.WriteAllText(content.PathOf("theme.tree"), theme + "\nColors night=\"#000");
        content.Change("lua/LuaScript/Assembly.json", "{", "{{");
        // The links point to nothing, so reading them would fail. They are left out on Windows,
        // where creating a symbolic link can need a special right.
        foreach (string file in OperatingSystem.IsWindows() ? [] : new[] { "tables/.#Misc.table", "ui/.#Bag.tree" })
            File.CreateSymbolicLink(content.PathOf(file), "designer@desk.4711"); // an editor's, while somebody writes
        game.Press(Key.F5);
        game.Run(1);
        // Collection demands exactly these two mistakes in this order, so the dangling links must
        // not be listed.
        Assert.Collection(Client.Ins.Get<ContentReload>()!.Mistakes,
            static mistake => Assert.Contains($"{Path.Join("lua", "LuaScript", "Assembly.json")}: ", mistake),
            static mistake => Assert.Contains("theme.tree(", mistake));
        Assert.Contains("物品", game.Texts);
    });

    /// <summary>
    /// Players miss what the row stands for, and nothing else. On a computer as slow as here, they see the city before the services have
    /// answered all that a login asks, and have met the last mistake.
    /// </summary>
    [Fact, Logs("Activity 21 ", "Activity 13:", "ActivityShop", "Level")]
    public void AWrongRowIsNamedAndTheOthersGoOn() => Play(game =>
    {
        string[] expected =
        [
            "Activity 21 is left out: \"every 28d for 7\" is no schedule", "Activity 13: ", "\"5|25\" has to be hours", "[Level] 101006: ",
        ];
        // Each change spoils one row in its own way: a period without its unit, another name for
        // an activity's script, an hour past 24, and a different number in a chapter.
        content.Change("tables/Activity/Activity.table", "every 28d for 7d ", "every 28d for 7 ");
        content.Change("tables/Activity/Activity.table", "Activities/Riddles", "Activities/Riddle");
        content.Change("tables/ActivityShop/ActivityShop.table", "| 5|19 ", "| 5|25 ");
        content.Change("tables/Campaign/CampaignChapter.table", "| 6 3 |", "| 9 3 |");
        Remote.Press(Key.F5, rest: 0);
        var reload = Client.Ins.Get<ContentReload>()!;
        // The window's number is negative until it is shown, so this waits for the mistakes to be
        // told.
        World.Current.StepUntil(() => reload.Window.WinID >= 0, static () => "nothing is told", frame: 0.1f);
        var mistakes = reload.Mistakes;
        // Contains is asked for each part rather than comparing the lists, so further mistakes and
        // another order do no harm.
        Assert.All(expected, part => Assert.Contains(mistakes, mistake => mistake.Contains(part)));
        // Activity 11, whose row is untouched, is still there, and 13 stays with a text that says
        // its riddles aren't up yet.
        Assert.Equal((true, "灯谜还没挂出来。"), (Client.Activity[11] is not null, Client.Activity[13]?.Detail));
    });

    [Fact]
    public void AFightGoesOnAndTheChangesFollowItsEnd() => Play(game =>
    {
        PlayedLevel.Start(1001, 8001);
        var fight = GameManager.ins;
        // The new row goes in front of an existing one; its value tells later whether the new
        // tables have been read.
        content.Change("tables/Misc.table", "DaytimeLine ", "Test.Wind | 7\nDaytimeLine ");
        content.Change("tables/curves.lua", "Life = { 820,", "Life = { 82,"); // of those who have the most
        foreach (int type in (int[])[1, 2, 3]) content.Change("tables/Growth/SoulBadge.table", $"{type} | 1..30", $"{type} | 1..20");
        game.Press(Key.F5);
        game.Run(1);
        // A second after F5 it is still the same fight object, so the reload has neither ended nor
        // restarted the level.
        Assert.Same(fight, GameManager.ins);
        UI.Interface.ExitGame(UIBackType.Main);
        game.Until(static () => Client.IsInited && Client.System.GetMiscValue("Test.Wind") == "7" && MainUI.IsBare);
        float healthiest = Client.Hero.GetAllHeros(0, onlyHero: true).Max(static hero => hero.Life_a);
        // Both values are derived from tables: the highest badge level falls from 30 to 20, and
        // the greatest life must match the heroes as they are now, not the 820 of before.
        Assert.Equal((20, healthiest), (Client.SoulBadge.MaxLevel, Client.Hero.MaxBaseLife));
    });

    [Theory, InlineData(false), InlineData(true)]
    public void WhoeverSignsOutBeforeTheChangesFollowStaysOut(bool isSentAway) => Play(game =>
    {
        PlayedLevel.Start(1001, 8001);
        content.Change(Layout, "\"物品\"", "\"百宝袋\"");
        game.Press(Key.F5);
        // The player leaves while the changes still wait for the level's end, either sent away by
        // the services or by signing out.
        if (isSentAway) Client.DataPack.OnDisconnected("请重新登录！");
        else Client.Login.DoLogout();
        game.Read("注册账号");
        game.Run(1);
        // After another second nothing loads and nobody is signed in, so the waiting reload hasn't
        // brought the player back.
        Assert.False(LoadingBar.IsShowing || Client.IsInited);
    });

    [Fact]
    public void FiguresAndPlacesAreFilmedAnew() => Play(game =>
    {
        const string figure = "models/hero/HongLing", place = "parts/places/regions/LampHarbor";
        game.Read("主城");
        // The pixels of before are copied out now, to be compared with films taken after the
        // reload.
        byte[] face = FilmFace(), city = FilmCity();
        content.Change($"{figure}.tree", "#d8382c", "#2c38d8");
        content.Change($"{place}.tree", "copies=2", "copies=1");
        game.Press(Key.F5);
        Assert.NotEqual(face, FilmFace());
        Assert.NotEqual(city, FilmCity());

        PlayedLevel.Start(1001, 8001);
        content.Change("tables/City/Region.table", "主城", "灯城");
        game.Press(Key.F5);
        UI.Interface.ExitGame(UIBackType.Main); // the city is seen once more by the old tables
        game.Read("灯城");

        byte[] FilmFace()
        {
            FilmedPortrait? film = null;
            var gallery = World.Current.Get<PortraitGallery>();
            // Find gives null while there is no film yet, so it is asked again until there is one.
            game.Until(() => (film = gallery.Find(Portrait.Of(figure), PortraitView.Face, new(60))) is not null);
            return film!.Film!.ReadPixels();
        }

        byte[] FilmCity()
        {
            // The view is looked up at each call, as a reload may have put another in its place.
            var view = UI.Ins.Node.GetBelow<MiniMap>()!.view;
            game.Until(() => view.Film is not null);
            return view.Film!.ReadPixels();
        }
    });

    /// <summary>While the title is shown, the game has read those of before.</summary>
    [Fact]
    public void WhoeverSignsInAfterAnotherWindowHasBroughtNewTablesPlaysByThem() => DrawnFrames.Run(() =>
    {
        // Play would sign in at once, but here the tables have to change while the title is shown,
        // so the game is started by hand.
        using var computer = new NewComputer();
        using var game = computer.Play(content: content.Folder);
        game.Read("注册账号");
        game.Run(2);
        content.Change("tables/Misc.table", "DaytimeLine ", "Test.Wind | 7\nDaytimeLine ");
        // Packing into the shared cache does what another window would do; this game gets no F5,
        // and has to notice at sign-in.
        TablePacker.Pack(content.PathOf("tables"), Path.Combine(DataFolder.Cache, "packed", "GameData.bytes"), PackedTables.Password);
        game.Enter(Account.Tester);
        Assert.Equal("7", Client.System.GetMiscValue("Test.Wind"));
        return true;
    });

    [Fact]
    public void ADevelopersFightBeginsAnew() => Fight(game =>
    {
        var fight = Client.Game.MapInfo;
        content.Change("tables/Misc.table", "DaytimeLine ", "Test.Wind | 7\nDaytimeLine ");
        Client.Game.GameWin(3, true, null);
        game.Read("战斗胜利！");
        game.Press(Key.F5);
        // A restarted fight has another MapInfo. It may be null in between, hence the pattern
        // before the comparison.
        game.Until(() => Client.Game.MapInfo is { } now && now != fight && GameManager.ins is { gameStarted: true });
        Assert.Equal(("7", false), (Client.System.GetMiscValue("Test.Wind"), NoticeTip.IsAsking));
    });

    /// <summary>Only the modules see that such a cell is wrong: the game can't start with it.</summary>
    [Theory, InlineData(true), InlineData(false), Logs("HeroSkill 900301")]
    public void AMistakeThatEndsTheStartIsToldUntilItIsCorrected(bool fights) => (fights ? Fight : (Action<Action<PlayedGame>>)Play)(game =>
    {
        const string skills = "tables/Hero/HeroSkill.table";
        var reload = Client.Ins.Get<ContentReload>()!;
        // The cell expects a number after the bar, so "x" passes the packing and fails in the
        // module that reads it.
        content.Change(skills, "16|4", "16|x");
        // The second press comes after a start that has already failed, and must leave the mistake
        // told.
        for (int press = 0; press < 2; press++)
        {
            game.Press(Key.F5);
            game.Until(() => reload.Mistakes.Any(static mistake => mistake.Contains("HeroSkill 900301")) && reload.Window.WinID >= 0);
        }
        content.Change(skills, "16|x", "16|4");
        // The window with the mistakes is closed first, so that the button behind it can be
        // clicked.
        ClientGUI.Ins.CloseAllWindow();
        if (!fights) game.Click("重试"); // which still reads the old tables
        game.Press(Key.F5);
        game.Until(() => fights ? GameManager.ins is { gameStarted: true } : MainUI.IsBare);
        Assert.Equal((0, false), (reload.Mistakes.Count, NoticeTip.IsAsking));
    });

    /// <summary>The first of them is met at the gate, the other as the player comes in.</summary>
    [Theory]
    [InlineData("Misc", "DaytimeLine", false), InlineData("Misc", "DaytimeLine", true)]
    [InlineData("Player/Misc.Player", "Stamina.RestoreTime", true)]
    [Logs("DaytimeLine", "Stamina.RestoreTime", ":An exception")]
    public void SoIsAMistakeThatOnlyTheServicesMeet(string table, string key, bool isConfirmed) => Play(game =>
    {
        var reload = Client.Ins.Get<ContentReload>()!;
        // The key gets an "s", so whoever looks it up finds nothing. The space after it keeps the
        // replacement to the whole key, and lets the same text be changed back later.
        content.Change($"tables/{table}.table", $"{key} ", $"{key}s ");
        game.Press(Key.F5);
        game.Until(() => reload.Mistakes.Any(mistake => mistake.Contains($"\"{key}\"")) && reload.Window.WinID >= 0);
        ClientGUI.Ins.CloseAllWindow();
        // The reload has to help both with the notice confirmed and with it still open.
        if (isConfirmed) game.Click("确定");
        content.Change($"tables/{table}.table", $"{key}s ", $"{key} ");
        game.Press(Key.F5);
        game.Until(static () => MainUI.IsBare);
        Assert.Empty(reload.Mistakes);
    });

    /// <summary>
    /// Names the fight on starting, so there is no sign-in, and waits until it has begun before the
    /// body runs.
    /// </summary>
    void Fight(Action<PlayedGame> play) => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play("Trial", content.Folder);
        game.Until(static () => GameManager.ins is { gameStarted: true });
        play(game);
        return true;
    });

    /// <summary>
    /// The game is declared after the computer and so is disposed before it.
    /// </summary>
    void Play(Action<PlayedGame> play) => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play(content: content.Folder);
        game.Enter(Account.Tester);
        play(game);
        return true;
    });
}
