/*
 * Checks that what a camera films appears inside a picture of the interface. Build ties the two
 * together through one PictureTarget: the camera of the portrait scene draws into it, and the
 * card's Film picture shows it.
 */
namespace Engine.Tests.Scenes;

/// <summary>A figure filmed into a picture of the interface.</summary>
public sealed class HeroCardTests : IDisposable
{
    readonly LoggedMistakes mistakes = new();

    public HeroCardTests() => SceneFiles.Open();

    public void Dispose() => mistakes.Dispose();

    static void Build()
    {
        var film = new PictureTarget(308, 408);
        Template.Build("scenes/Portrait")!.GetBelow<Camera>()!.Target = film;
        var card = Template.Build("ui/HeroCard", SceneFiles.MakeCanvas())!;
        card.Find("Film")!.Get<Picture>()!.Image = new FilmedImage(film);
    }

    [Fact]
    public void TheHeroStandsInThePicture()
    {
        var shot = SceneFiles.Draw("portrait", 0.5f, Build);
        Assert.Empty(mistakes.All);
        // The face must have clearly more red than a spot beside it, which an empty film wouldn't
        // give.
        var (face, beside) = (shot[445, 300], shot[300, 200]);
        Assert.True(face.R > beside.R + 0.2f, $"the face is {face}, the ground beside it {beside}");
    }
}
