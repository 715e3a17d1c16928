/*
 * Opens the mine board and its dialogs on prepared state and takes pictures of them. The four
 * sample methods each open one dialog, and MineScreens calls the same methods in turn after two
 * pictures of the board, closing each dialog before the next. MineFight signs in with a new
 * account, sets a team and shows a mine battle and its victory screen.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

static class MineSamples
{
    [SampleOf(typeof(MineInfoDialog))]
    static void Held()
    {
        var mine = Digs.FindRobbable();
        March.Done(mine.GetTeam);
        MineInfoDialog.Show(mine);
    }

    static void Free() => MineInfoDialog.Show(Digs.Field().First(static mine => !mine.IsOccupied));

    [SampleOf(typeof(MineProtectSignDialog))]
    static void Signs()
    {
        // MineScreens has occupied a mine before it calls this, and the check keeps it from
        // occupying a second one.
        if (Client.Mine.MyMine is null) Digs.OccupyFree();
        MineProtectSignDialog.Show();
    }

    /// <summary>
    /// Whole-number division in 1 + line / 2 gives the types 1, 1, 2, 2, 3, 3, 4, 4, and Win
    /// alternates, so each type is seen once won and once lost.
    /// </summary>
    [SampleOf(typeof(MineLogDialog))]
    static void Logs() => MineLogDialog.Show([.. Enumerable.Range(0, 8).Select(static line => new MineLog(new()
    {
        ["Type"] = 1 + line / 2, ["Win"] = line % 2 == 0, ["Time"] = Client.System.NowTimeStamp - line * 20_000, ["Level"] = 3,
        ["Nickname"] = "七个字的长名字", ["Count"] = 128,
    }))]);

    [Sheet]
    static void MineScreens(Studio studio)
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 8, 0, 0) };
        studio.SignIn(clock: clock);
        Digs.OccupyFree();
        clock.Time += TimeSpan.FromMinutes(110);
        MineBoard.Show();
        studio.Run(1.5f);
        studio.Shoot();
        MineBoard.instance!.pages.ChooseField(0);
        studio.Run(1);
        studio.Shoot();
        foreach (var show in new Action[] { Held, Free, Signs, Logs })
        {
            show();
            studio.Run(1.5f);
            studio.Shoot();
            UI.Dialog.CloseUI();
        }
    }

    [Sheet]
    static void MineFight(Studio studio)
    {
        studio.SignIn(Account.New);
        var team = new TeamInfo();
        foreach (var hero in March.BecomeSteady(44, 0).Heroes.Take(team.HeroCount)) team.SetHero(hero, -1);
        var mine = Digs.FindRobbable();
        Client.Mine.SetBattleTeam(team);
        mine.OperationType = MineOperationType.Attack;
        PlayedLevel.Enter(() => mine.StartGame(Assert.True));
        studio.Run(5);
        studio.Shoot();
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_ArenaVictory, PlayedLevel.KillEnemies);
        studio.Run(1.4f);
        studio.Shoot();
    }
}
