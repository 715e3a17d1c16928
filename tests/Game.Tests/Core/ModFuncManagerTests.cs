/*
 * Checks when features open, which ones are announced and which one is told as next. `Begin` feeds
 * a table written as text, listens for `FeatureOpened` and starts the manager; `Reach` then
 * changes the player's levels and sends the events that make the manager look again. Names of
 * opened features gather in `announced` in the order of opening.
 */
namespace Game.Tests.Core;

public sealed class ModFuncManagerTests : IDisposable
{
    /// <summary>
    /// The blank last line leaves a line break at the end, without which the first row would run on
    /// from the header.
    /// </summary>
    const string Head = """
        FuncName:text key | DisplayName:text | Icon:int? | IsNortify:bool | RequireFunc:text?
            | RequireType_1:text? | RequireParam_1:text | RequireGoal_1:int?
            | RequireType_2:text? | RequireParam_2:text | RequireGoal_2:int? | Description:text

        """;

    readonly TestHost host = new(typeof(ModConfig), typeof(ModPlayer), typeof(ModMainTask), typeof(ModIcon),
        typeof(ModFuncManager), typeof(ModTask));
    readonly List<string> announced = [];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The listener must be there before `InitInfo`, since features without an unmet requirement
    /// are announced during that call.
    /// </summary>
    void Begin(params string[] rows)
    {
        host.ReadData(Client.FuncMgr, ("SystemFunc", Head + string.Join('\n', rows)));
        Client.EventMgr.AddListener((FeatureOpened opened) => announced.Add(opened.Feature.FuncName));
        Client.MainTask.CurTaskInfo.mTaskData = new() { ID = ModMainTask.FirstTask };
        Client.FuncMgr.InitInfo(new());
    }

    /// <summary>
    /// Sets the levels first, then sends the events. The events carry the same numbers each time,
    /// so what opens depends on the player's levels, as with VIP 3 below.
    /// </summary>
    static void Reach(int level, int vip = 0)
    {
        (Client.Me.Level.Level, Client.Me.VIPLevel.Level) = (level, vip);
        Client.EventMgr.Send(new LevelUp(1, 2));
        Client.EventMgr.Send(new VipLevelUp(1, 2));
    }

    [Fact]
    [Logs("NoSuch not found")]
    public void EitherRequirementOpensAFeatureAndThenThoseThatNeedIt()
    {
        // Rows stand against the order of opening, so a single pass down the table wouldn't do:
        // Late needs Middle, and Middle needs Guild. An unknown feature in `RequireFunc` is logged
        // and holds nothing back, so Open opens at once, but an unknown type of requirement is
        // never met, so Never stays shut.
        Begin(
            "Late   | | | true | Middle | | | | | | | ",
            "Middle | | | true | Guild | PlayerLevel | | 5 | | | | ",
            "Guild  | | | true | | PlayerLevel | | 30 | VIPLevel | | 3 | ",
            "Open   | | | true | NoSuch | | | | | | | ",
            "Second | | | true | | | | | PlayerLevel | | 40 | ",
            "Never  | | | true | | NoSuch | | 1 | | | | ");
        Assert.Equal(["Open"], announced);
        var guild = Client.FuncMgr.GetFunc("Guild")!;
        Assert.Equal((30, 3, true), (guild.TargetPlayerLevel, guild.TargetVIP, guild.IsVIPFunc));

        // Middle has its own level 5 but still waits for Guild, which needs level 30 or VIP 3.
        Reach(29, 2);
        Assert.False(Client.FuncMgr.GetFunc("Middle")!.Unlocked);
        // VIP 3 alone opens Guild at level 29, and the same call carries on to Middle and Late.
        Reach(29, 3);
        Assert.Equal(["Open", "Guild", "Middle", "Late"], announced);

        Client.FuncMgr.InitInfo(new()); // the player's document came again
        // Only Second is new: what was open before the second `InitInfo` isn't announced again.
        // Its empty first requirement didn't count as met, or it would have opened at the start.
        Reach(40, 3);
        Assert.Equal(["Open", "Guild", "Middle", "Late", "Second"], announced);
    }

    [Fact]
    public void WhatWasOnceDoneOpensAFeatureForGood()
    {
        using var replaced = new Replaced();
        // Takes the place of the real `SetStat` and notes a count of 1 under the key it is given,
        // so a reported deed is at once in `StatValue`.
        replaced.Method(typeof(ReportedTaskStat), nameof(ReportedTaskStat.SetStat), static told =>
            Client.Task.StatValue![(string)told[0]] = 1);
        Begin("Earlier | | | true | | TaskOperate | 1 | 1 | | | | ", "Now | | | true | | TaskOperate | 2 | 1 | | | | ");
        // The count must be there before `InitEnd`, which finds `TaskOperate_1` and opens Earlier.
        // Now has no count yet and opens with the event below.
        Client.Task.StatValue = new() { ["TaskOperate_1"] = 1 };
        Client.FuncMgr.InitEnd();
        Assert.Equal(["Earlier"], announced);
        Client.EventMgr.SendEvent(EventEnum.Task_AltarCall, []);
        Assert.Equal(["Earlier", "Now"], announced);
    }

    [Theory]
    [InlineData(false, "GameCenter"), InlineData(true, "Mount")]
    public void TelevisionsAnnounceNoCasualGames(bool isTelevision, string next)
    {
        Client.Config.IsTVMode = isTelevision;
        Begin("GameCenter | | | true | | PlayerLevel | | 21 | | | | ", "Mount | | | true | | PlayerLevel | | 36 | | | | ");
        // GameCenter at level 21 comes before Mount at 36, so Mount is next only where GameCenter
        // is passed over. It still unlocks on a television, just without being announced.
        Assert.Equal(next, Client.FuncMgr.GetNextUnlockFunc()!.FuncName);
        Reach(21);
        Assert.Equal(isTelevision ? [] : ["GameCenter"], announced);
        Assert.True(Client.FuncMgr.GetFunc("GameCenter")!.Unlocked);
    }

    [Fact]
    public void TheNextFeatureIsToldInTheOrderOfOpening()
    {
        string Row(string name, string type, string param, int goal) => $"{name} | | | true | | {type} | {param} | {goal} | | | | ";
        Begin(Row("L20", "PlayerLevel", "", 20), Row("L15", "PlayerLevel", "", 15), Row("AlsoL15", "PlayerLevel", "", 15),
            Row("T2-5", "TaskComplete", "2-5", 1), Row("T1-10", "TaskComplete", "1-10", 1));
        var order = new List<string>();
        // Completing each feature makes the next call give the one after it, until null ends the
        // loop. Tasks come before levels, each from low to high, and equal levels keep the order
        // of the table: L15 before AlsoL15.
        while (Client.FuncMgr.GetNextUnlockFunc() is { } next)
        {
            order.Add(next.FuncName);
            next.Checker.SetAsCompleted();
        }
        Assert.Equal(["T1-10", "T2-5", "L15", "AlsoL15", "L20"], order);
        Assert.Null(Client.FuncMgr.GetFunc("L99"));
    }
}
