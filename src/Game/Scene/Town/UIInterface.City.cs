using System.Numerics;

namespace Game;

// What screens and scripts ask of the town. Outside of it nothing happens, but for what leads back there.
public static partial class UIInterface
{
    const float OverHead = 3.5f;

    /// <summary>
    /// Travels to the character who leads into a feature, quickly if the player wants that, and talks to them. From another region the
    /// player is there at once.
    /// </summary>
    public static void GoToThePositionAndDisplayEntrance(EntranceType type)
    {
        if (Client.Scene.GetNpcByEntrance(type) is { } npc) LeaveScreens(() =>
        {
            if (npc.SceneID != Client.Scene.CurrentScene) Client.Scene.JumpToNpc(npc.SceneID, npc.NPCID);
            else GotoTaskNpc(npc.NPCID, Client.Scene.UseShoes, false);
        });
    }

    /// <summary>Leaves the screens for a character whom a task or a level has named.</summary>
    public static void LeaveFor(int npcId) => LeaveScreens(() => Client.Scene.Visit(npcId));

    /// <summary>
    /// Sets out into the city from any screen: all are closed, so that the player sees the way. After a battle the city is loaded first;
    /// none is left for it.
    /// </summary>
    public static void LeaveScreens(Action setOut)
    {
        if (Client.Game.MapInfo is not null) TextTip.Show("先打完这一场，再动身吧");
        else if (MainUI.IsBare && UISceneName.IsCity(UI.Interface.CurrentScene)) setOut();
        else DialogCloseWithCloudButton.ReturnToCity(null, false, () =>
        {
            UI.Dialog.UIBackTo();
            UI.Interface.WhenInCity(setOut);
        });
    }

    public static void GotoTaskNpc(int npcId, bool useShoes, bool Manual)
    {
        if (Client.Scene.Npcs.TryGetValue(npcId, out var npc)) Client.Scene.MoveToNpc(npc.SceneID, npcId, useShoes, Manual);
    }

    public static void GoToNpcPosition(EntranceType type)
    {
        if (EntranceOf(type) is { } entrance) MainMenuGameCamera.Ins!.MoveToTargetPos(entrance.Node.WorldPosition, false);
    }

    public static Vector3 GetNpcPositionByType(EntranceType type) =>
        MainMenuGameCamera.Ins?.TryGetSelectedByType(type)?.GetTransform().WorldPosition + Vector3.UnitY * OverHead ?? Vector3.Zero;

    public static bool AlreadyArrive(EntranceType type) => MainMenuGameCamera.Ins?.AlreadyArrive(type) ?? false;
    public static void DisplayEntrance(EntranceType type) => EntranceOf(type)?.Enter();
    public static void DisableTouch() => MainMenuGameCamera.Ins?.DisableTouch = true;
    public static void EnableTouch() => MainMenuGameCamera.Ins?.DisableTouch = false;

    /// <summary>Shows another hero as the avatar, or with -1 the player's own.</summary>
    public static void ChangeTemplate(int heroId) => Menu3DSceneController.ChangePrefab(heroId);

    static DisplayEntrance? EntranceOf(EntranceType type) => MainMenuGameCamera.Ins?.TryGetSelectedByType(type)?.GetDisplayEntrace();
}
