using Game;

namespace GameUI;

/// <summary>Goes on to the next chest by itself after one to which the player was sent, until they go elsewhere.</summary>
public sealed class TreasureRound : UIListener
{
    public override void Register()
    {
        On(EventEnum.ManualMoving, End);
        WhenQuiet(GoOn);
    }

    // The player may have chosen another way on the map while the last chest still opened.
    static void End()
    {
        Client.Treasure.Sought = null;
        Client.Treasure.IsSeeking = false;
    }

    static void GoOn()
    {
        var treasure = Client.Treasure;
        if (!treasure.IsSeeking || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        treasure.IsSeeking = false;
        if (treasure.NextChest(avatar.Position) is { } next) treasure.SeekNext(next);
    }
}
