/*
 * Plays a new account through the levels 1001 to 1003 by clicks and key presses alone; the game's
 * state is read only to wait and to check. Challenge leads from the main screen to a level's
 * preparation, and Win has to follow it, since it starts there. Win, Grow and the summoning end in
 * GoHome, because the next step begins with a button of the main screen. The order matters: the
 * hero who is summoned after the second level is the newcomer of the third.
 */
using Engine;
using Game.Tests.Battle;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests;

/// <summary>A new player gets on by pressing alone, with nothing but what the game has given.</summary>
public sealed class FirstEveningTests
{
    [Fact]
    public void WhatTheFirstLevelsBringCarriesAPlayerPastTheFirstChief() => PlayedGame.Play(Account.New, game =>
    {
        var first = Assert.Single(Client.Me.GetMyHeros());
        Challenge(game, "1001/Stand/Lantern");
        Win(game, newcomer: first);
        Challenge(game, "1002/Stand/Lantern");
        Win(game);

        game.ClickOn("AltarName");
        game.Click("开光一次");
        game.Read("应灯而来");
        GoHome(game);
        var companion = Assert.Single(Client.Me.GetMyHeros(), hero => hero != first);

        Grow(game, first);
        Challenge(game, "1003/Stand/Chief");
        Win(game, newcomer: companion);
        Assert.True(Client.Campaign[1004]!.CanEnter);
        // The companion joins for the third battle only, so any experience it has comes from that
        // one.
        Assert.True(companion.Level.Exp > 0);
    });

    static void Challenge(PlayedGame game, string level)
    {
        game.Click("西行");
        game.Click("灯埠初更");
        game.ClickOn(level);
        game.Click("挑战");
    }

    /// <summary>Without a click in the battle: the automatic fight isn't open yet.</summary>
    static void Win(PlayedGame game, HeroInfo? newcomer = null)
    {
        if (newcomer is not null) game.ClickOn($"Heroes/{newcomer.Data.ID}");
        game.Click("开始战斗");
        game.Until(static () => GameManager.ins is { gameStarted: true });
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory);
        game.Read("下一关");
        GoHome(game);
    }

    static void Grow(PlayedGame game, HeroInfo hero)
    {
        // Taken before the clicks, so that the wait below sees a rise and not just a level.
        int level = hero.Level;
        game.ClickOn("HeroListName");
        game.ClickOn($"Heroes/{hero.Data.ID}");
        game.Click("升级");
        game.Click("+100");
        game.Press(Key.Escape);
        game.ClickOn("Worn/Ring");
        game.Click("装 备");
        game.Until(() => hero.Equips[0] is not null && hero.Level > level);
        GoHome(game);
    }

    static void GoHome(PlayedGame game)
    {
        // After 20 presses without reaching the main menu the test fails with the name of the
        // dialog that is still on top, instead of pressing forever.
        for (int presses = 0; UI.Dialog.CurrentStack.Top != UIType.Dialog_MainMenu_Main; presses++)
        {
            Assert.True(presses < 20, $"Escape doesn't lead out of {UI.Dialog.CurrentStack.Top}");
            game.Press(Key.Escape);
            game.Until(static () => !LoadingBar.IsShowing);
        }
        // The main menu can be on top of the stack while the city is still loading, and a click
        // then would come too early.
        game.Until(static () => MainUI.IsBare && UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None);
    }
}
