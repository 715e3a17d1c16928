/*
 * Plays one unbroken session of a new account, without the shortcuts that other tests use to win
 * levels or save a team. Clicks and key presses drive it up to the battle, auto attack wins that,
 * and Escape then leads back to the city. The checks run along the way, so each step relies on the
 * screen that the step before has left open.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

/// <summary>The main road, by pressing: from the city over the maps into a battle, and back.</summary>
public sealed class CampaignRoadTests
{
    [Fact]
    public void ANewPlayerWinsTheFirstLevelAndComesBackToTheCity() => PlayedGame.Play(Account.New, game =>
    {
        game.Click("西行");
        game.Click("灯埠初更");
        game.ClickOn("1001/Stand/Lantern");
        game.Click("挑战");
        game.Click("开始战斗");
        // A new account has no team yet, so the first press is refused until a hero is picked.
        game.Read("请先设置出战阵容！");
        game.ClickOn($"Offered/{Client.Me.GetMyHeros()[0].Data.ID}");
        game.Click("开始战斗");
        game.Until(static () => GameManager.ins is { gameStarted: true });
        UIInterface.ToggleAutoAttack(true);
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory);

        game.Read($"Lv.{Client.Me.Level}");
        game.Read("下一关");
        game.Draw("victory");
        if (UI.Dialog.CurrentDialog == UIType.Dialog_TeamUp) game.Press(Key.Escape);
        game.Click("下一关");
        game.Read(Client.Campaign[1002]!.Data.Description);
        game.Until(static () => !LoadingBar.IsShowing);
        Assert.True(Client.Campaign[1001]!.ClearRank > 0);
        Assert.Contains(game.Logged, static line => line.Contains("Player.SyncBattlePower"));

        // Listed from the top of the stack downwards, as each Escape closes one screen and
        // uncovers the next.
        foreach (var top in new[] { UIType.Dialog_GameLevel_Info, UIType.Menu_AdventureLevel, UIType.Menu_AdventureWorld })
        {
            Assert.Equal(top, UI.Dialog.CurrentStack.Top);
            game.Press(Key.Escape);
        }
        game.Until(static () => MainUI.IsBare && UISceneName.IsCity(UI.Interface.CurrentScene) && UI.Load.CurrentLoad == UIType.None);
        game.Draw("city");
        Assert.Empty(game.Mistakes);
    });
}
