using System.Reflection;
using Engine.Tests;
using Game.Tests.Battle;
using Game.Tests.Features;
using Xunit.Abstractions;

namespace Game.Tests;

/// <summary>
/// Whoever copies the examples of ARCHITECTURE.md gets what they promise. The build has compiled their code into this assembly
/// (build/PrintedFiles); here the rest is laid into the content and played.
/// </summary>
[Long]
public sealed class PrintedFilesTests : IDisposable
{
    const string Board = "ui/Dialog/MainMenu/MainMidTopBoard.tree";

    readonly ContentCopy content = new();
    readonly ITestOutputHelper output;

    public PrintedFilesTests(ITestOutputHelper output)
    {
        this.output = output;
        string printed = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts/printed/files/content");
        foreach (string file in Directory.GetFiles(printed, "*", SearchOption.AllDirectories))
            Lay(content.PathOf(Path.GetRelativePath(printed, file)), File.ReadAllText(file));
        if (!IsBuilt) content.Change(Board, " GuideListName ", " TeaName GuideListName ");
    }

    public void Dispose()
    {
        if (!IsBuilt) MainEntry.Kinds.Remove(nameof(TeaName));
        content.Dispose();
    }

    [Fact]
    public void TheFeatureAndTheScreenArePlayed() => Play(game =>
    {
        var entry = UI.Dialog.Node.Find(nameof(TeaName))!.Get<TeaName>()!;
        game.Until(() => entry.Mark!.IsNotify);
        int gold = Client.Me.Gold.Amount;
        game.ClickOn(nameof(TeaName));
        game.Click("喝茶");
        game.ReadBeginning("第1盏");
        Assert.True(Client.Me.Gold.Amount > gold);
        game.Click("喝茶");
        game.Read("今日次数已用完");
        UI.Dialog.CloseUI();
        game.Until(() => !entry.Mark!.IsNotify);

        GreetingDialog.Show();
        game.ReadBeginning("欢迎回来");
        game.Click("抱拳");
        game.Read("江湖路远，后会有期。");

        NewComputer.LogOut(game);
        Assert.Equal(0, Client.Tea.Cups);
        game.Click("《用户协议》");
        game.Click("同意");
        game.Click("直接进入：tester");
        game.Click("进入游戏");
        game.Until(static () => Client.Tea.Cups == 1);
    });

    [Fact, Logs("TeaName", "TeeName", "TeaDialog")]
    public void WhatWasForgottenIsNamed()
    {
        content.Change(Board, "TeaName", "TeeName");
        content.Change("ui/Dialog/Tea/TeaDialog.tree", "TeaDialog cup=Cup dot=Dot", "Node");
        Play(static game =>
        {
            game.Run(1);
            TeaDialog.Show();
            string[] told = ["TeeName, but no MainEntry", "TeaName has no place: add it to", "as UI/Dialog/Tea/TeaDialog.tree has to say"];
            Assert.All(told, text => Assert.Contains(game.Mistakes, mistake => mistake.Contains(text)));
        });
    }

    [Fact]
    public void TheSkillIsCast() => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play("Trial", content.Folder);
        game.Until(static () => GameManager.ins is { gameStarted: true });
        var hero = global::Game.Hero.HeroList[0]!;
        Assert.Equal("灯雨", hero.c.heroInfo!.Skills[0].Data.Name);
        bool hasCast = false;
        Assert.True(hero.characterSkill.UseSkill(0, hero.Position, overCallback: () => hasCast = true));
        game.Until(() => hasCast);
        return true;
    });

    [Fact]
    public void WithTheSkillATeamKeepsThePaceOfTheChiefs()
    {
        UseContent();
        using var pace = new ChiefPaceTests(output);
        pace.ATeamThatKeepsPaceSeesWhatEachIsKnownFor();
    }

    [Fact]
    public void WithTheSkillATeamKeepsThePaceOfTheTower()
    {
        UseContent();
        using var pace = new ExpTowerPaceTests(output);
        pace.ATeamThatKeepsPaceBeatsEveryKeeper();
        pace.ATeamTwentyLevelsBehindBeatsNone();
        pace.TwoRunsOfSuchATeamComeNearTheFloorsMark();
    }

    [Fact]
    public void WithTheSkillATeamKeepsThePaceOfTheCampaign()
    {
        UseContent();
        using var pace = new CampaignPaceTests(output);
        pace.ATeamFarBehindLosesToTheChaptersChief();
        pace.ATeamThatKeepsPaceWinsNearlyEveryLevel();
    }

    /// <summary>Has each stage that is set from now on play with the examples.</summary>
    void UseContent()
    {
        Stage.OpenContent(); // or it would come later and go before them
        GameContent.Open(content.Folder, content.PathOf("packed"));
    }

    /// <summary>Whether somebody has built the feature to see how it goes.</summary>
    static bool IsBuilt => typeof(TeaName).Assembly == typeof(Client).Assembly;

    void Play(Action<PlayedGame> play) => DrawnFrames.Run(() =>
    {
        using var computer = new NewComputer();
        using var game = computer.Play(content: content.Folder);
        game.Read("注册账号");
        JoinTheGame();
        game.Enter(Account.Tester);
        play(game);
        return true;
    });

    /// <summary>A new file holds what is printed. A single row goes into its table, in place of the one with its number.</summary>
    static void Lay(string file, string printed)
    {
        bool isRow = !printed.TrimEnd().Contains('\n');
        if (!isRow && File.Exists(file))
        {
            bool isSame = File.ReadAllText(file).Trim() == printed.Trim(); // who has copied only this example
            if (IsBuilt || isSame) return; // as whoever built it has written it
            Assert.Fail($"{file} is there and differs from the example that ARCHITECTURE.md has for it. Who has tried the example out "
                + "and changed it takes it away again; or else ARCHITECTURE.md names the wrong file before it.");
        }
        if (isRow && File.Exists(file))
            printed = string.Join('\n', File.ReadLines(file).Where(line => KeyOf(line) != KeyOf(printed))) + $"\n{printed}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, printed);
    }

    static string KeyOf(string row) => row.Split('|')[0].Trim();

    /// <summary>The game finds classes of its own assembly by itself, and only those.</summary>
    static void JoinTheGame()
    {
        if (IsBuilt) return;
        ComponentKinds.Add(typeof(TeaDialog).Assembly);
        MainEntry.Kinds[nameof(TeaName)] = typeof(TeaName);
        var module = Client.Ins.Node.Add<ModTea>();
        ((List<ClientModule>)Client.Ins.Modules).Add(module);
        var byClass = typeof(Client).GetField("byClass", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Client.Ins)!;
        ((Dictionary<Type, ClientModule>)byClass).Add(typeof(ModTea), module);
        Client.Ins.ForgetTables(); // which the others have read by now
    }
}
