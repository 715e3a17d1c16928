using Engine;
using Engine.Tests;
using GameClient;
using GameUI;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>The whole game with arrows, Enter and Escape alone.</summary>
public sealed class TelevisionTests
{
    [Fact]
    public void FromTheTitleIntoABattleAndToAHerosNextLevel() => DrawnFrames.Run(static () =>
    {
        using var computer = new NewComputer();
        using (var first = computer.Play())
        {
            NewComputer.Register(first, "tester");
            first.Read("进入游戏");
        }
        using var game = computer.Play();
        game.Read("进入游戏");
        FocusManager.Ins.Enable = Client.Config.IsTVMode = true;
        Arrows.Choose(game, "进入游戏");
        game.Until(static () => Client.IsInited && !LoadingBar.IsShowing);
        Fight(game);
        Raise(game);
        return true;
    });

    [Fact]
    public void ASwitchKeepsTheMarkWheneverItIsTurned()
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = true;
        ChatSettingDialog.Show();
        stage.Run(3);
        var marked = FocusManager.Ins.CurrentFocusItem;
        for (int frames = 0; frames < 8; frames++)
        {
            stage.Run(0.4f + frames / 60f);
            Remote.Press(Key.Enter);
            Assert.Same(marked, FocusManager.Ins.CurrentFocusItem);
        }
    }

    static void Fight(PlayedGame game)
    {
        Assert.Equal(0, Arrows.Choose(game, "西行"));
        foreach (string control in (string[])["灯埠初更", "1001", "挑战", "开始战斗"]) Arrows.Choose(game, control);
        game.Until(static () => GameManager.ins is { gameStarted: true, NotInBattle: false });
        var hero = Game.Hero.HeroList[0]!;
        var slot = hero.characterSkill.skillSlots[hero.c.heroInfo!.MainSkill];
        foreach (var enemy in Enemy.enemies) enemy.characterHealth.ResetLife(1e9f);
        hero.characterHealth.ResetLife(1e6f);
        game.Until(() => slot.Useable);
        for (int press = 0; slot.Useable; press++) // again, as a player would, until it goes off
        {
            Assert.True(press < 8, "The skill can't be cast");
            Arrows.Choose(game, "Slot0/Skill");
            game.Run(0.5f);
        }

        game.Press(Key.Escape);
        Arrows.Choose(game, "放弃战斗");
        Arrows.Choose(game, "确定");
        for (int press = 0; !IsInTheCity(); press++)
        {
            Assert.True(press < 8, $"Escape doesn't lead on from {UI.Dialog.CurrentMenu}");
            game.Press(Key.Escape);
        }

        bool IsInTheCity()
        {
            game.Run(3);
            game.Until(static () => !LoadingBar.IsShowing);
            return FocusManager.Ins.CurrentFocusItems.Any(static item => item.IsActive && item.Node.Path.Contains("HeroListName"));
        }
    }

    static void Raise(PlayedGame game)
    {
        foreach (string control in (string[])["英雄", "Heroes/8027", "升级", "+20000"]) Arrows.Choose(game, control);
        game.Until(static () => Client.Me.GetMyHero(8027)!.Level.Level > 1);
    }
}
