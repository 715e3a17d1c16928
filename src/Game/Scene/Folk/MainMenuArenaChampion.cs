namespace Game;

/// <summary>Gilds the figure of the arena's best; whoever walks up to it hears who that is.</summary>
public sealed class MainMenuArenaChampion : Component, IMainMenuCanBeSelected
{
    // Far from the avatar it rests, and can be called all the same.
    Visit Visit => field ??= Node.Add<Visit>(static visit => visit.Arrived = ArenaChampionDialog.Show);

    public void BeSelected() => Visit.Begin();
    public void CancelSelected() => Visit.End();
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
}
