namespace GameUI;

/// <summary>Hides a button whose screen isn't part of the game: <c>+ NeedsScreen screen=MantraDialog</c>.</summary>
public sealed class NeedsScreen : Component
{
    public string screen = "";

    protected override void OnStart() => Node.Active = Screens.Has(screen);
}
