using Game;

namespace GameUI;

/// <summary>Goes on to the next chest by itself after one to which the player was sent, until they go elsewhere.</summary>
public sealed class TreasureRound : UIListener
{
    public override void Register() => WhenQuiet(GoOn);

    static void GoOn()
    {
        var treasure = Client.Treasure;
        if (!treasure.IsSeeking || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        treasure.IsSeeking = false;
        if (treasure.NextChest(avatar.Position) is { } next)
            Client.Scene.MoveToPos(next.Scene, next.Position, Client.Scene.UseShoes, false, null);
    }
}
