namespace GameUI;

/// <summary>Stands in scenes that are waited for: once it begins its work, the scene has arrived.</summary>
public sealed class EndLoading : Component
{
    protected override void OnStart()
    {
        GC.Collect(); // the last scene's memory, while a loading screen hides the pause
        NativeHeap.GiveBack();
        LoadingBar.IsLoaded = true;
    }
}
