using Game;

namespace GameUI;

/// <summary>For a button that puts the player back into the region where adventures begin: <c>clicked=Reset</c>.</summary>
public sealed class ResetPos : Component
{
    public void Reset() => UIInterface.LeaveScreens(static () =>
        Client.Scene.ResetPos(Client.Scene.GetNpcByEntrance(EntranceType.Adventure)!.SceneID));
}
