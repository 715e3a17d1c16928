namespace GameUI;

/// <summary>Stands in scenes that are waited for: once it begins its work, the scene has arrived.</summary>
public sealed class EndLoading : Component
{
    protected override void OnStart() => LoadingBar.IsLoaded = true;
}
