/*
 * Checks that a loaded scene stays out until its activation is allowed, and that of two held
 * scenes the later one wins.
 */
namespace Game.Tests.Ui;

public sealed class SceneLoadTests
{
    [Fact]
    public void AHeldSceneWaitsAndGivesWayToALaterOne()
    {
        using var stage = new Stage();
        var held = Hold(UISceneName.SCENE_EMPTY);
        Assert.Equal("", UI.Interface.CurrentScene);

        var later = Hold("Hall");
        held.AllowActivation = later.AllowActivation = true;
        World.Current.Run(0.1f);
        Assert.Equal(("Hall", true, false), (UI.Interface.CurrentScene, later.IsDone, held.IsDone));
    }

    static SceneLoad Hold(string scene)
    {
        var load = GameUIInterface.LoadSceneAsync(scene);
        load.AllowActivation = false;
        // The load is awaited by stepping the world, with a minute as the limit.
        Assert.True(SpinWait.SpinUntil(() => { World.Current.Step(0.01f); return load.IsLoaded; }, TimeSpan.FromMinutes(1)));
        // Time in which a scene that ignored the hold would appear.
        World.Current.Run(0.1f);
        return load;
    }
}
