namespace Realm.Tests;

// Apart from the rest, which the game's tests use too.
sealed partial class TestGame
{
    /// <summary>Registers a new player and enters the game server.</summary>
    public static async Task<TestGame> Play(TestRealm realm, string name)
    {
        var game = new TestGame();
        Assert.Equal(0, (await game.SignIn("register", name, "secret"))["code"].AsInt());
        Assert.Equal(0, (await game.Enter()).Code);
        return game;
    }
}
