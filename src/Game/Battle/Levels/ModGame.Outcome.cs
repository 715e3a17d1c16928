using Game;

namespace GameClient;

// How a battle's end reaches the server. A result that doesn't get there is kept, for every mode, until the player gives it up.
public sealed partial class ModGame
{
    bool isReported;
    Action? undelivered;

    /// <summary>Whether the battle has had its end.</summary>
    public bool IsOver => isReported || GameManager.ins is { gameIsOver: true };

    /// <summary>What a beaten enemy leaves; null outside of battles.</summary>
    public GameReward? OnKillEnemy(EnemyDef enemyDef) => MapInfo?.OnKillEnemy(enemyDef);

    /// <summary>Reports a win and shows it. The callback hears once: that it counted, or that the player has given it up.</summary>
    public void GameWin(int clearRank, bool notHurt, Action<bool>? onDone)
    {
        if (Client.Config.IsLogEnable) Log.Info("游戏胜利!!!");
        GameInfo.ClearRank = clearRank;
        GameInfo.NotHurt = notHurt;
        Report(MapInfo!.GameWin, clearRank, UI.Interface.ShowVictory, onDone);
    }

    public void GameFail() => Report(MapInfo!.GameFail, 0, UI.Interface.ShowDefeat, null);

    /// <summary>The player gives up: in most modes the battle is lost like any other, unless it is over already.</summary>
    public void Surrender()
    {
        if (GameManager.ins is not { } battle) return;
        battle.ResumeGame(); // a paused one would never get to its report
        battle.gameModeBase.Surrender();
    }

    /// <summary>Reports a loss, and shows that the time is up without waiting for the answer.</summary>
    public void GameTimeUp()
    {
        isReported = true;
        MapInfo!.GameFail(null);
        if (MapInfo.ShowsResult) UI.Interface.ShowTimeUp();
    }

    /// <summary>Sends a result once more that didn't get there, if the player hasn't given it up; the realm counts it once.</summary>
    public void SendAgain()
    {
        var send = undelivered;
        undelivered = null;
        send?.Invoke();
    }

    void Report(Action<Action<bool>> send, int stars, Action show, Action<bool>? onDone)
    {
        isReported = true;
        var level = MapInfo!;
        send(Settle);

        void Settle(bool isCounted)
        {
            if (MapInfo != level) onDone?.Invoke(isCounted); // the battle was left meanwhile, as by a logout
            else if (!isCounted) OfferAgain();
            else
            {
                Client.EventMgr.Send(new BattleEnded(Mode, level.Data.MapID, stars) { What = EventEnum.GameScene_End });
                if (level.ShowsResult) show();
                onDone?.Invoke(true);
            }
        }

        void OfferAgain()
        {
            undelivered = () => send(Settle);
            NoticeTip.Show(new("战斗结果未能送达，是否重试？", 2, "重试", "离开", SendAgain, Leave) { MustBeAnswered = true });
        }

        void Leave()
        {
            onDone?.Invoke(false);
            UI.Interface.ExitGame(UIBackType.Back);
        }
    }
}
