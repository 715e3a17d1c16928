/*
 * Checks which notices a player gets from the notice page, and that a first read shows just the
 * news while a second shows all that is up. The fixture's realm is restarted first, since its
 * greeting setting counts from a start.
 */
namespace Realm.Tests;

public sealed class NoticeTests : IDisposable
{
    readonly TestRealm realm = new() { Greets = true };

    [Fact]
    public async Task ALoginBringsWhatCameUpSinceTheLastVisitAndWhoeverAsksGetsAll()
    {
        realm.Stop();
        realm.Start();
        using var game = new TestGame();
        await game.SignIn("register", "Wukong", "secret");
        Assert.Equal("", await Read()); // newcomers have a game to see
        Assert.Equal("11", await Read());
        await game.Enter();

        await game.SignIn("login", "Wukong", "secret");
        Assert.Equal("", await Read());
        // Saturday, inside the weekly two days of notice 14; on the Wednesday before, 11 alone was
        // up.
        realm.Clock.Time = new(2024, 1, 6, 12, 0, 0);
        await game.SignIn("login", "Wukong", "secret");
        Assert.Equal("14", await Read());
        Assert.Equal("11 14", await Read());

        async Task<string> Read()
        {
            var reply = await game.Post("/notice", ("userID", game.ID), ("token", game.Token), ("data", "[]"));
            return string.Join(' ', reply["result"].AsObject().Select(static notice => notice.Name));
        }
    }

    public void Dispose() => realm.Dispose();
}
