/*
 * Sets up the conquest for pictures: the board as a sample screen, a sheet of the board from a
 * held stage to the opened chest, and a sheet of two fights. March brings the player to the wanted
 * stage without battles, and the studio lets time run before it takes each picture.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

static class ConquestSamples
{
    [SampleOf(typeof(ConquestBoard))]
    static void Held()
    {
        ScreenSamples.SetUp(static () =>
        {
            March.Train();
            March.SetOut();
            March.ComeTo(5);
        });
        ConquestBoard.Show();
    }

    [Sheet]
    static void ConquestScreens(Studio studio)
    {
        studio.SignIn(Account.New);
        March.SetOut(March.BecomeSteady(45, 0).Heroes);
        March.ComeTo(4);
        // Gives the enemy leader a wound, so that the picture shows a holder who is not whole.
        March.Stage.EnemyPlayer.SetDamage(March.Stage.EnemyPlayer.Team.Leader!.Data.ID, 0.6f);
        ConquestBoard.Show();
        Shoot(3, "held");
        var board = UI.Dialog.GetBaseUI<ConquestBoard>(UIType.Menu_Conquest)!;
        March.Pass();
        // Pass wins behind the open board's back, so the board has to be told to show the new
        // state.
        board.ShowCurrent();
        Shoot(2, "won");
        board.GetReward();
        Shoot(0.8f, "opening");
        Shoot(1.5f, "opened");
        UI.Dialog.CloseUI();
        Shoot(0.6f, "on the way");

        void Shoot(float seconds, string caption)
        {
            studio.Run(seconds);
            studio.Shoot(caption);
        }
    }

    [Sheet]
    static void ConquestFights(Studio studio)
    {
        studio.SignIn(Account.New);
        March.SetOut(March.BecomeSteady(45, 0).Heroes);
        foreach (int stage in new[] { 2, 5 })
        {
            March.ComeTo(stage);
            March.Enter();
            PlayedLevel.Driver.AutoUseSkill = true;
            studio.Run(6);
            studio.Shoot(March.Stage.Data.MapName);
            PlayedLevel.KillEnemies();
            // The second stage is caught 0.9 seconds after the kills, the fifth only after 5, so
            // the sheet shows an early and a late moment of winning.
            studio.Run(stage == 2 ? 0.9f : 5);
            studio.Shoot();
            studio.Run(3);
            Client.Game.CloseMap();
        }
    }
}
