namespace Engine.Tests;

public sealed class RehearsalTests
{
    /// <summary>It unloads all shaders, as the game does after it.</summary>
    [Fact]
    public void AllOfItCanBeDrawnAndTheGameLooksAsBefore()
    {
        var before = DrawMiddle();
        using var mistakes = new LoggedMistakes();
        DrawnFrames.Run(static () =>
        {
            RehearsalStage.DrawAll();
            return true;
        });
        Assert.Empty(mistakes.All);
        Assert.Equal(before, DrawMiddle());
    }

    /// <summary>Else each would open a game, which rehearses in its turn, and so on without end.</summary>
    [Theory]
    [InlineData("/usr/bin/dotnet", "/home/王 五/App.dll --rehearse")]
    [InlineData("/home/王 五/App", "--rehearse")]
    public void HoweverTheGameWasStartedItsRehearsalIsOne(string executable, string arguments) =>
        Assert.Equal(arguments, string.Join(' ', Rehearsal.ArgumentsFor(executable, "/home/王 五/App.dll")));

    static string DrawMiddle() => DrawnFrames.Draw(64, 64, static _ =>
    {
        new Template("scene", "scene.tree", """
            Node
              Node at=0,0,-5
                + Camera backdrop=color background=#000
              Part shape=box size=3 color=#ff4000 glow=1
            """).Build();
    })[32, 32].ToString();
}
