/*
 * Plays against a running realm through TestGame, which signs in, asks for actions of modules and
 * hears what the server sends unasked. Every test has a realm of its own, and its players begin
 * with 1000 gold, from which the expected amounts follow. A code of 0 means that a request was
 * done; type 4 comes where the session doesn't count or a request can't be taken up any more. Lose
 * and ReConnect carry a session on over a new line, while Enter begins a new one.
 */
using System.Net.WebSockets;

namespace Realm.Tests;

public sealed class GameServerTests : IDisposable
{
    readonly TestRealm realm = new();

    [Fact]
    public async Task ANewPlayerGetsADocumentToBeginWith()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        var profile = game.Document["Player"];
        Assert.Equal((game.ID, "", 1), (profile["ID"].AsString(), profile["Nickname"].AsString(), profile["Level"].AsInt()));
        Assert.Equal([(101, 1000), (102, 50)],
            game.Document["Bag"].AsObject().Select(item => (item["ID"].AsInt(), item["Amount"].AsInt())));
        // The server tells the time of the realm's clock, which tests can move, and not that of
        // the computer.
        Assert.Equal(realm.Clock.GetUtcNow().ToUnixTimeSeconds(), (await game.Ask("System", "TimeStamp")).Result[0].AsLong());
    }

    [Fact]
    public async Task WhoeverIsNotSignedInGetsNothing()
    {
        using var known = await TestGame.Play(realm, "Wukong");
        // Connected, but never signed in. The player's number is a real one, so the refusals show
        // that it doesn't suffice without the right token.
        using var stranger = new TestGame();
        await stranger.Connect();
        Assert.Equal(4, (await stranger.Ask("System", "TimeStamp")).Type);
        Assert.Equal(4, (await stranger.Ask("System", "Login", 1, known.ID, "guessed", 1, "local", 1)).Type);
        Assert.Equal(4, (await stranger.Ask("System", "ReConnect", 1, known.ID, "guessed")).Type);
        Assert.NotEqual(0, (await stranger.Ask("System", "Login")).Code);
        Assert.NotEqual(0, (await stranger.Ask("Probe", "Gold")).Code);
    }

    /// <summary>
    /// The cases cover amounts out of range (3000000000 is more than an int holds), wrong types,
    /// too few or too many values, and names that players may not call. GetType exists on every
    /// .NET object, so a lookup by name alone would find it.
    /// </summary>
    [Theory]
    [InlineData("Probe", "Spend", "[1001]")] // more than there is
    [InlineData("Probe", "Spend", "[-5]")]
    [InlineData("Probe", "Spend", "[1.5]")]
    [InlineData("Probe", "Spend", "[3000000000]")]
    [InlineData("Probe", "Spend", "[\"5\"]")]
    [InlineData("Probe", "Spend", "[]")]
    [InlineData("Probe", "Spend", "[5, 5]")]
    [InlineData("Probe", "SpendAndFail", "[5]")]
    [InlineData("Probe", "Take", "[1, 0.5, true, 9, [1]]")] // there is no ninth day
    [InlineData("Probe", "Take", "[1, 0.5, true, 1, [\"1\"]]")]
    [InlineData("Probe", "Hear", "[\"me\", \"hello\"]")] // serves other modules only
    [InlineData("Probe", "Nonsense", "[]")]
    [InlineData("Bag", "Give", "[101, 1000000]")]
    [InlineData("System", "GetType", "[]")]
    [Logs("meant to fail")]
    public async Task ALieGetsAnErrorAndChangesNothing(string module, string action, string parameters)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Spreads the list, so that its elements become the parameters of the action.
        var reply = await game.Ask(module, action, [.. JToken.Parse(parameters)!.AsArray()]);
        Assert.NotEqual(0, reply.Code);
        Assert.NotEqual("", reply.Info);
        // SpendAndFail takes gold before it fails, so an unchanged amount shows that its work was
        // undone.
        Assert.Equal([1000, 0], (await game.Ask("Probe", "Gold")).Result.Select(number => number.AsInt()));
        // The same values with a valid day and a list of numbers are accepted, so the two cases of
        // Take fail for what is wrong in them, and neither has used up the day.
        Assert.Equal(0, (await game.Ask("Probe", "Take", 1, 0.5f, true, 1, new JArray { 1 })).Code);
    }

    [Fact]
    public async Task AnEmptyListIsStillAListAfterAReset()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The second count meets the list as the reset left it, and would fail on a null.
        foreach (string action in new[] { "CountNotes", "Reset", "CountNotes" }) Assert.Equal(0, (await game.Ask("Probe", action)).Code);
    }

    [Fact]
    public async Task AModuleReachesOthersByTheirOwnRulesOnly()
    {
        using var one = await TestGame.Play(realm, "Wukong");
        using var other = await TestGame.Play(realm, "Bajie");
        Assert.Equal(0, (await one.Ask("Probe", "Greet", int.Parse(other.ID), "hello")).Code);
        // What other players cause arrives as a message with module, action and parameters, and
        // without a request number.
        Assert.Equal($$"""{"M":"Probe","A":"OnGreeting","P":["{{one.ID}}","hello"]}""", (await other.Hear()).ToString());
        Assert.Equal("玩家不存在", (await one.Ask("Probe", "Greet", 99999, "hello")).Info);
        // Entering fetches the document again, in which the greeting is filed under the number of
        // its sender.
        await other.Enter();
        Assert.Equal("hello", other.Document["Probe"][one.ID].AsString());
    }

    [Theory]
    [InlineData("same line")]
    [InlineData("new line")]
    [InlineData("new start")]
    public async Task ARequestThatComesAgainIsDoneOnce(string where)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Leaves 400, too few for another 600. If the repeated request 7 were really done again,
        // it would be refused; its success shows that the first answer is given once more.
        Assert.Equal(0, (await game.Ask(7, "Probe", "Spend", 600)).Code);
        if (where == "new start")
        {
            // The answers have to outlast the process, so memory alone can't hold them.
            realm.Stop();
            realm.Start();
        }
        if (where != "same line")
        {
            game.Lose();
            Assert.Equal(0, (await game.ReConnect()).Code);
        }
        Assert.Equal(0, (await game.Ask(7, "Probe", "Spend", 600)).Code);
        Assert.Equal(400, (await game.Ask(8, "Probe", "Gold")).Result[0].AsInt());
        // The same request under a new number is a new one, and fails for lack of gold.
        Assert.Equal("金币不足", (await game.Ask(9, "Probe", "Spend", 600)).Info);

        await game.Enter(); // numbers begin anew
        Assert.Equal(0, (await game.Ask(7, "Probe", "Spend", 400)).Code);
        Assert.Equal(0, (await game.Ask(8, "Probe", "Gold")).Result[0].AsInt());
    }

    [Fact]
    public async Task ARequestThatComesAgainTooLateIsNotDoneTwice()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Sends the numbers 0 to 32. That is enough for the answer to number 0 to be dropped, and
        // without it the server can't repeat it, so it refuses. The gold shows that nothing was
        // done twice: 1000 - 33 * 10 = 670.
        for (int number = 0; number < 33; number++) await game.Ask(number, "Probe", "Spend", 10);
        Assert.Equal(4, (await game.Ask(0, "Probe", "Spend", 10)).Type);
        Assert.Equal(670, (await game.Ask(33, "Probe", "Gold")).Result[0].AsInt());
    }

    [Fact]
    public async Task TheSecondWindowPutsTheFirstOneOut()
    {
        using var first = await TestGame.Play(realm, "Wukong");
        using var second = new TestGame();
        // Signing in alone doesn't end the other session; entering the game does.
        await second.SignIn("login", "Wukong", "secret");
        Assert.Equal(0, (await first.Ask("Probe", "Spend", 1)).Code); // still playing
        Assert.Equal(0, (await second.Enter()).Code);
        var farewell = await first.Hear();
        Assert.Equal(("OnLogout", "您的账号已在其他窗口登录！"), (farewell["A"].AsString(), farewell["P"][0].AsString()));
        Assert.Equal(4, (await first.Ask("Probe", "Spend", 1)).Type);
        // Coming back with the old session would put the second window out in turn, so that is
        // refused too.
        Assert.Equal(4, (await first.ReConnect()).Type);
        Assert.Equal(999, (await second.Ask("Probe", "Gold")).Result[0].AsInt());
    }

    [Fact]
    public async Task WithNewTablesALoginSendsTheOthersToTheirsToo()
    {
        using var first = await TestGame.Play(realm, "Wukong");
        // Tables that are merely repeated don't count as new: Bajie's login leaves the first
        // player in the game. Changed ones do, at the next login.
        TestRealm.RepeatTables();
        using var second = await TestGame.Play(realm, "Bajie");
        Assert.Equal(0, (await first.Ask("Probe", "Spend", 1)).Code);
        TestRealm.ChangeTables();
        Assert.Equal(0, (await second.Enter()).Code);
        Assert.Contains("内容已更新", (await first.Hear())["P"][0].AsString()); // its screens show what things cost before
        Assert.Equal(4, (await first.Ask("Probe", "Spend", 1)).Type);
        Assert.Equal(4, (await first.ReConnect()).Type); // whose line was lost just then
        Assert.Equal(0, (await first.Enter()).Code);
        Assert.Equal(0, (await second.Ask("Probe", "Spend", 1)).Code);
    }

    [Fact]
    public async Task WhenTheClockWasPutRightALoginSendsTheOthersToTheirsToo()
    {
        // Both players enter while the clock is a month ahead. After it is put back, the first
        // one's session began in the future, and the next login of anyone ends it.
        realm.Clock.Time += TimeSpan.FromDays(30);
        using var first = await TestGame.Play(realm, "Wukong");
        using var second = await TestGame.Play(realm, "Bajie");
        realm.Clock.Time -= TimeSpan.FromDays(30);
        Assert.Equal(0, (await second.Enter()).Code);
        // The farewell was sent before this reply, so Ask has to keep it for the Hear that
        // follows.
        Assert.Equal(4, (await first.Ask("Probe", "Gold")).Type);
        Assert.Equal("电脑的时间已校准，请重新登录！", (await first.Hear())["P"][0].AsString());
        Assert.Equal(0, (await second.Ask("Probe", "Gold")).Code);
        Assert.Equal(0, (await first.Enter()).Code);
    }

    [Fact]
    public async Task CountersEndWithTheirDayAndWeek()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Moves the clock and counts once. The first number starts again with each game day, the
        // second with each game week.
        async Task<(int, int)> CountAt(int day, int hour)
        {
            realm.Clock.Time = new(2024, 1, day, hour, 0, 0);
            var counts = (await game.Ask("Probe", "Count")).Result;
            return (counts[0].AsInt(), counts[1].AsInt());
        }
        Assert.Equal((1, 1), await CountAt(3, 12)); // Wednesday
        Assert.Equal((2, 2), await CountAt(4, 4)); // the game day begins at five
        Assert.Equal((1, 3), await CountAt(4, 5));
        // A new day since Thursday, but still the same week.
        Assert.Equal((1, 4), await CountAt(7, 23)); // Sunday
        // Monday before five still belongs to Sunday, so both counters go on. An hour later both
        // begin anew.
        Assert.Equal((2, 5), await CountAt(8, 4));
        Assert.Equal((1, 1), await CountAt(8, 5));
    }

    [Fact]
    public async Task NonsenseEndsTheLineAndNothingElse()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        using var other = await TestGame.Play(realm, "Bajie");
        await game.SendText("{\"id\":");
        // The broken text costs the sender its line, but not its session, since ReConnect suffices
        // below.
        await Assert.ThrowsAnyAsync<WebSocketException>(() => game.Hear());
        Assert.Equal(0, (await other.Ask(-1, "System", "TimeStamp")).Code); // a number that no game gives
        Assert.Equal(0, (await game.ReConnect()).Code);
    }

    [Fact]
    public async Task AGameThatHangsLosesItsLineAndComesBack()
    {
        using var hung = await TestGame.Play(realm, "Wukong");
        using var game = await TestGame.Play(realm, "Bajie");
        // Shouts reach both players. This one reads each of them, while the hung one reads
        // nothing, so up to 60 million characters pile up on its line until the server gives it
        // up.
        for (int i = 0; i < 60; i++)
        {
            Assert.Equal(0, (await game.Ask("Probe", "Shout", 1_000_000)).Code);
            await game.Hear();
        }
        // Reads what got through before the end. The loop is left by the exception alone.
        await Assert.ThrowsAnyAsync<WebSocketException>(async () => { while (true) await hung.Hear(); });
        Assert.Equal(0, (await hung.ReConnect()).Code);
        Assert.Equal(0, (await hung.Ask("Probe", "Gold")).Code);
    }

    [Fact]
    public async Task NothingIsDoneForWhoeverReadsNoReplies()
    {
        using var hung = await TestGame.Play(realm, "Wukong");
        using var game = await TestGame.Play(realm, "Bajie");
        for (int i = 0; i < 20; i++) await game.Ask("Probe", "Shout", 1_000_000); // more than the line holds
        // Send doesn't wait for replies. These can't leave through the full line, so the server
        // has to stop taking up requests: at most 10 of the 100 may have been done.
        for (int i = 0; i < 100; i++) await hung.Send(i, "Probe", "Spend", 1);
        await Task.Delay(200); // in which all would be done for whoever reads
        int gold = (await game.Ask("Probe", "GoldOf", int.Parse(hung.ID))).Result[0].AsInt();
        Assert.InRange(gold, 990, 1000); // a few may come before the line is full
        hung.Lose();
        Assert.Equal(0, (await hung.ReConnect()).Code);
    }

    [Fact]
    public async Task ManyPlayersAtOnceLoseNothing()
    {
        const int players = 12, greetings = 40;
        var games = new TestGame[players];
        for (int i = 0; i < players; i++) games[i] = await TestGame.Play(realm, $"Player{i}");
        // The players form a ring, in which each spends and then writes to the next: 0 greets 1,
        // and 11 greets 0. All of them run at once, so every player is changed by two sides, and a
        // lock held while waiting for the neighbour's could stop the whole ring.
        await Task.WhenAll(games.Select((game, i) => Task.Run(async () =>
        {
            for (int n = 0; n < greetings; n++)
            {
                Assert.Equal(0, (await game.Ask("Probe", "Spend", 1)).Code);
                Assert.Equal(0, (await game.Ask("Probe", "Greet", int.Parse(games[(i + 1) % players].ID), $"{n}")).Code);
            }
        })));
        // After a new start the numbers come from the disk and not from memory.
        realm.Stop();
        realm.Start();
        foreach (var (i, game) in games.Index())
        {
            await game.Enter();
            // 1000 - 40 = 960 gold, and the last greeting, "39", comes from the player before in
            // the ring, for player 0 from 11.
            Assert.Equal(1000 - greetings, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
            Assert.Equal($"{greetings - 1}", game.Document["Probe"][games[(i + players - 1) % players].ID].AsString());
            game.Dispose();
        }
    }

    [Fact]
    public async Task AnActionWaitsForItsFeatureAndForTheOneBefore()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // The feature's own condition is checked first. Level 2 without VIP opens it, but the step
        // before still wants VIP1; level 1 with VIP1 meets that, but doesn't open the feature.
        // VIP2 satisfies both at level 1.
        foreach (var (level, vipLevel, answer) in new[]
        {
            (1, 0, "达到2级或VIP2后开启"), (2, 0, "达到VIP1后开启"), (1, 1, "达到2级或VIP2后开启"), (2, 1, ""), (1, 2, "")
        })
        {
            await game.Ask("Probe", "Rise", level, vipLevel);
            // A success carries no text, so null is compared as an empty one.
            Assert.Equal(answer, (await game.Ask("Probe", "Try")).Info ?? "");
        }
    }

    public void Dispose() => realm.Dispose();
}
