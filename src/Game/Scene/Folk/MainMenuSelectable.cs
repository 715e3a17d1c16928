namespace Game;

/// <summary>
/// A building or a thing that leads into a feature, with that feature's name over it if it has one. With the number of a character
/// it leads to them.
/// </summary>
public sealed class MainMenuSelectable : TownObject
{
    public Node mountPoint = null!;
    public string func = "";

    protected override void OnStart()
    {
        if (Client.IsInited && Client.FuncMgr.GetFunc(func) is { } feature)
            HUDText.SpawnName(mountPoint, feature.DisplayName, TownColors.Npc);
    }
}
