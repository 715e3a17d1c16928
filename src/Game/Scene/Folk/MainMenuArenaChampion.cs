namespace Game;

/// <summary>Gilds the figure of the arena's best; whoever walks up to it hears who that is.</summary>
public sealed class MainMenuArenaChampion : Component, IMainMenuCanBeSelected
{
    Visit visit = null!;

    public void BeSelected() => visit.Begin();
    public void CancelSelected() => visit.End();
    public void HighLight() { }
    public void CancelHighLight() { }
    public DisplayEntrance? GetDisplayEntrace() => null;
    public Node GetTransform() => Node;

    protected override void OnCreate()
    {
        Node.Layer = (int)GameLayer.mainMenuCanBeSelected;
        Node.SetLook(FigureLook.Gold);
        Get<SpecialDealWhenGold>()?.Effect();
        visit = Node.Add<Visit>(static visit => visit.Arrived = ArenaChampionDialog.Show);
    }
}
