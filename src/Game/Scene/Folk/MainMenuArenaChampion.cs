namespace Game;

/// <summary>Gilds the figure of the arena's best; whoever walks up to it hears who that is.</summary>
public sealed class MainMenuArenaChampion : Component, IMainMenuCanBeSelected
{
    bool shouldDisplay;

    public void BeSelected()
    {
        shouldDisplay = true;
        Client.Scene.ResetScene();
        if (!IsNear) MainMenuGameCamera.Ins!.MoveToTargetPos(Node.WorldPosition, false);
    }

    public void CancelSelected() => shouldDisplay = false;
    public void HighLight() { }
    public void CancelHighLight() { }
    public DisplayEntrance? GetDisplayEntrace() => null;
    public Node GetTransform() => Node;

    protected override void OnCreate()
    {
        Node.Layer = (int)GameLayer.mainMenuCanBeSelected;
        Node.SetLook(FigureLook.Gold);
        Get<SpecialDealWhenGold>()?.Effect();
    }

    protected override void OnFrame()
    {
        if (!shouldDisplay || !IsNear) return;
        shouldDisplay = false;
        MainMenuGameCamera.Ins!.Halt();
        ArenaChampionDialog.Show();
    }

    bool IsNear => MainMenuGameCamera.Ins is { } town && town.DistanceTo(Node) < town.DistanceCanChat;
}
