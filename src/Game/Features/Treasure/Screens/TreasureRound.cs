using Game;

namespace GameUI;

/// <summary>Goes on to the next chest by itself after one to which the player was sent, until they go elsewhere.</summary>
public sealed class TreasureRound : UIListener
{
    public override void Register()
    {
        On(EventEnum.ManualMoving, static () => Client.Treasure.Sought = null);
        WhenQuiet(GoOn);
    }

    static void GoOn()
    {
        var treasure = Client.Treasure;
        if (!treasure.IsSeeking || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        treasure.IsSeeking = false;
        if (Client.Scene.IsOnErrand) return; // the player has chosen another way on the map while the chest opened
        if (treasure.NextChest(avatar.Position) is { } next) treasure.SeekNext(next);
    }
}
