/*
 * Sends sign-in requests to a realm as games would, and checks the replies and what the players
 * find afterwards. A SignIn names an action and yields a code, 0 for success, with either a result
 * or an error; Enter and Ask then go on as the player signed in. The userID tells whether two
 * sign-ins reach the same player. xUnit builds the class anew for each case, so each has a realm
 * of its own and no accounts carry over.
 */
using OrvPlugin.Http;

namespace Realm.Tests;

public sealed class AccountTests : IDisposable
{
    readonly TestRealm realm = new();

    /// <summary>
    /// Registers with a capital and signs in without one, since names are compared regardless of
    /// case. The list of servers is asked for twice, before and after the player has chosen a hero.
    /// </summary>
    [Fact]
    public async Task ARegisteredPlayerSignsInAndFindsTheServer()
    {
        using var game = new TestGame();
        var registered = (await game.SignIn("register", "Wukong", "secret"))["result"];
        Assert.Equal(("Wukong", "secret"), (registered["account"].AsString(), registered["password"].AsString()));
        Assert.Equal(0, (await game.SignIn("login", "wukong", "secret"))["code"].AsInt());

        var list = (await game.Post("/gate", ("userID", game.ID), ("token", game.Token)))["result"];
        var server = list["servers"][0];
        Assert.Equal(server["id"].AsString(), list["last"].AsString());
        Assert.Equal(OwnServices.Address, $"http://{server["ip"]}:{server["port"]}");
        // There is nothing to tell about a player who hasn't entered yet; after the first hero is
        // unlocked, the same field gives level and avatar.
        Assert.True(server["MeInfo"].IsNone);
        await game.Enter();
        await game.Ask("Hero", "FirstUnlockHero", 8001, "云游客");
        list = (await game.Post("/gate", ("userID", game.ID), ("token", game.Token)))["result"];
        var me = list["servers"][0]["MeInfo"];
        Assert.Equal((1, """["models/hero","LingXiao"]"""), (me["Level"].AsInt(), me["Avatar"].ToString()));
        // The right userID with a wrong token must not get the list.
        Assert.Equal(4, (await game.Post("/gate", ("userID", game.ID), ("token", "guessed")))["error"]["type"].AsInt());
    }

    /// <summary>
    /// Two letters are too few and seventeen too many. TAKEN collides with the registered taken, as
    /// case doesn't count. An unknown name and a wrong password get the same words, so the reply
    /// doesn't tell which names exist. The password that opens visitors' accounts is refused for a
    /// registered one.
    /// </summary>
    [Theory]
    [InlineData("register", "ab", "secret", "您输入的用户名太短")]
    [InlineData("register", "abcdefghijklmnopq", "secret", "您输入的用户名太长")]
    [InlineData("register", "<b>Bold</b>", "secret", "您输入的用户名含有非法字符")]
    [InlineData("register", "TAKEN", "secret", "该用户名已被注册")]
    [InlineData("register", "Fresh", "", "请输入密码")]
    [InlineData("login", "taken", "guessed", "账号或密码错误")]
    [InlineData("login", "taken", TestRealm.KnownPassword, "账号或密码错误")]
    [InlineData("login", "' OR 1=1 --", "secret", "账号或密码错误")]
    public async Task WrongNamesAndPasswordsAreRefused(string action, string name, string password, string info)
    {
        using var game = new TestGame();
        await game.SignIn("register", "taken", "secret");
        Assert.Equal(info, (await game.SignIn(action, name, password))["error"]["info"].AsString());
    }

    /// <summary>
    /// The outcome must depend on the password given at login alone. In the third case the same
    /// wrong password was checked ahead and given, and still it opens nothing.
    /// </summary>
    [Theory]
    [InlineData("secret", "secret", true)]
    [InlineData("secret", "guessed", false)]
    [InlineData("guessed", "guessed", false)]
    [InlineData("guessed", "secret", true)]
    public async Task APasswordThatWasCheckedAheadOpensNoMoreThanOthers(string ahead, string password, bool opens)
    {
        using var game = new TestGame();
        await game.SignIn("register", "Wukong", "secret");
        realm.Expect("Wukong", ahead);
        // Asked twice, so that the answer is also seen to hold once a first login has gone by.
        for (int time = 0; time < 2; time++) Assert.Equal(opens, (await game.SignIn("login", "Wukong", password))["code"].AsInt() == 0);
    }

    /// <summary>
    /// The field unasked marks a sign-in that nobody pressed for. It succeeds while the first game
    /// has only registered, is refused once that game has entered, and the same login without the
    /// field goes through.
    /// </summary>
    [Fact]
    public async Task AGameThatOpensDoesNotPutAnotherWindowOutByItself()
    {
        using var game = new TestGame();
        using var second = new TestGame();
        async Task<int> Open() => (await second.SignIn("login", "Wukong", "secret", ("unasked", "1")))["code"].AsInt();
        await game.SignIn("register", "Wukong", "secret");
        Assert.Equal(0, await Open());
        await game.Enter();
        Assert.NotEqual(0, await Open());
        Assert.Equal(0, (await second.SignIn("login", "Wukong", "secret"))["code"].AsInt()); // somebody has pressed for it
    }

    /// <summary>
    /// A visitor's account opens with the password it was given and with the known one, but with no
    /// other. An outside account has no password here: the same args must lead to the same userID
    /// again.
    /// </summary>
    [Fact]
    public async Task VisitorsAndOutsideAccountsComeBackToTheSamePlayer()
    {
        using var game = new TestGame();
        var visitor = (await game.SignIn("quick_login"))["result"];
        Assert.Equal(1, visitor["visitor"].AsInt());
        foreach (string password in new[] { visitor["password"].AsString(), TestRealm.KnownPassword })
        {
            var again = (await game.SignIn("login", visitor["account"].AsString(), password))["result"];
            Assert.Equal(visitor["userID"], again["userID"]);
        }
        Assert.NotEqual(0, (await game.SignIn("login", visitor["account"].AsString(), "guessed"))["code"].AsInt());

        var outside = (await game.SignIn("third_login", more: ("args", "proof")))["result"];
        Assert.NotEqual(visitor["userID"], outside["userID"]);
        Assert.Equal(outside["userID"], (await game.SignIn("third_login", more: ("args", "proof")))["result"]["userID"]);
    }

    /// <summary>
    /// Spends and binds a card as a visitor, then takes a name. The userID and the 999 gold left
    /// after spending 1 must be found under the new name.
    /// </summary>
    [Fact]
    public async Task AVisitorWhoTakesANameKeepsEverything()
    {
        using var game = new TestGame();
        var visitor = (await game.SignIn("quick_login"))["result"];
        await game.Enter();
        await game.Ask("Probe", "Spend", 1);
        var (number, password) = (visitor["account"].AsString(), visitor["password"].AsString());
        await game.SignIn("bind_card", number, password, ("cardName", "哪吒"), ("cardID", "110105201001040025"));
        // The visitor's number and password prove whose account is being named; name and password
        // are the new ones.
        Task<JObject> Name(string name) =>
            game.SignIn("name_visitor", name, "secret", ("visitor", number), ("visitorPassword", password));
        // A refused name must leave the visitor as they were, or the next line could not succeed.
        Assert.Equal("您输入的用户名太短", (await Name("ab"))["error"]["info"].AsString());
        Assert.Equal(0, (await Name("Wukong"))["result"]["visitor"].AsInt());
        Assert.NotEqual(0, (await Name("Bajie"))["code"].AsInt()); // there is no such visitor any more

        Assert.Equal(visitor["userID"], (await game.SignIn("login", "wukong", "secret"))["result"]["userID"]);
        await game.Enter();
        Assert.Equal(999, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
    }

    /// <summary>
    /// This visitor comes from the other sign-in path, whose username and password serve as proof
    /// for the name. The token handed out before the naming must still bind a card after it, while
    /// a guessed one must not.
    /// </summary>
    [Fact]
    public async Task AVisitorOfTheCasualGamesWhoHasTakenANameBindsTheirCard()
    {
        using var game = new TestGame();
        var visitor = (await game.Post("/ucenter/user/login_with_visitor"))["data"];
        await game.SignIn("name_visitor", "Wukong", "secret",
            ("visitor", visitor["username"].AsString()), ("visitorPassword", visitor["password"].AsString()));
        Assert.Equal(0, await Bind(visitor["token"].AsString()));
        Assert.NotEqual(0, await Bind("guessed"));

        async Task<int> Bind(string token) => (await game.Post("/ucenter/user/bind_card",
            ("token", token), ("cardname", "哪吒"), ("cardid", "110105201001040025")))["code"].AsInt();
    }

    [Fact]
    public async Task AVisitorWhoAsksForTwoNamesAtOnceGetsOne()
    {
        using var game = new TestGame();
        var visitor = (await game.SignIn("quick_login"))["result"];
        (string, string)[] proof = [("visitor", visitor["account"].AsString()), ("visitorPassword", visitor["password"].AsString())];
        string[] names = ["Wukong", "Bajie"];
        // Both requests are sent before either reply is awaited. Replies come in the order of the
        // names, so the index below finds the name that won; none or two winners would fail.
        var replies = await Task.WhenAll(names.Select(name => game.SignIn("name_visitor", name, "secret", proof)));
        string named = Assert.Single(names.Where((_, i) => replies[i]["code"].AsInt() == 0));
        // The name that won must lead to the visitor's own player, not to a fresh one.
        Assert.Equal(visitor["userID"], (await game.SignIn("login", named, "secret"))["result"]["userID"]);
    }

    /// <summary>
    /// Makes three visitors, of whom two have entered. The game says it knows the second, so only
    /// the first is found: the third has nothing to lose. The two names without an account come
    /// back as gone, whether given as known or as pass.
    /// </summary>
    [Fact]
    public async Task LostVisitorsAreFound()
    {
        using var game = new TestGame();
        string[] names = new string[2];
        for (int i = 0; i < names.Length; i++)
        {
            names[i] = (await game.SignIn("quick_login"))["result"]["account"].AsString();
            await game.Enter();
        }
        await game.SignIn("quick_login"); // has never played

        var found = (await game.SignIn("find_visitors", "", "", ("known", $"{names[1]},游客7"), ("pass", "游客8")))["result"];
        Assert.Equal(["游客7", "游客8"], found["gone"].AsArray().Select(static name => name.AsString()));
        var visitor = Assert.Single(found["accounts"].AsArray());
        Assert.Equal(names[0], visitor["account"].AsString());
        // The password that comes with the find must really open the account.
        Assert.Equal(0, (await game.SignIn("login", names[0], visitor["password"].AsString()))["code"].AsInt());
    }

    // The last of them has come of age that day.
    [Theory, InlineData("110105201001040025", false), InlineData("110105200601060025", false), InlineData("11010520060105002X", true)]
    public async Task AMinorIsSentAwayWhenTheHourIsOver(string card, bool stays)
    {
        // The switch is set before the realm starts again, so that it begins with the limit on.
        realm.LimitsMinors = true;
        realm.Stop();
        realm.Start();
        // One minute before nine all three may play. Digits 7 to 14 of a card are the birth date,
        // so on this day the players are 14, 17 with their birthday tomorrow, and exactly 18.
        realm.Clock.Time = new(2024, 1, 5, 20, 59, 0); // a Friday
        using var game = new TestGame();
        await game.SignIn("register", "Nezha", "secret");
        await game.SignIn("bind_card", "Nezha", "secret", ("cardName", "哪吒"), ("cardID", card));
        Assert.Equal(0, (await game.Enter()).Code);
        Assert.Equal(0, (await game.Ask("Probe", "Gold")).Code);
        // The player is already inside when the hour ends, so it is the next request that must be
        // refused, not just a new sign-in.
        realm.Clock.Time = new(2024, 1, 5, 21, 0, 0);
        var reply = await game.Ask("Probe", "Gold");
        Assert.Equal(stays, reply.Code == 0);
        if (!stays) Assert.Contains("未成年人", reply.Info);
    }

    [Fact]
    public async Task AnIdentityCardTellsTheAge()
    {
        using var game = new TestGame();
        await game.SignIn("register", "Nezha", "secret");
        Task<JObject> Bind(string number) => game.SignIn("bind_card", "Nezha", "secret", ("cardName", "哪吒"), ("cardID", number));
        // The same number with another last character. That character is a check digit: the
        // weighted sum of the first 17 digits is 84, which leaves 7 when divided by 11 and calls
        // for a 5, not an X.
        Assert.Equal("您输入的身份证号不正确", (await Bind("11010520100104002X"))["error"]["info"].AsString());
        // Born on 4 January 2010, and it is one day before their 14th birthday.
        Assert.Equal(13, (await Bind("110105201001040025"))["result"]["age"].AsInt());
        // The age must also be known at a later login, not only in the reply to the binding.
        var account = (await game.SignIn("login", "Nezha", "secret"))["result"];
        Assert.Equal((true, 13), (account["is_bindcard"].AsBool(), account["age"].AsInt()));
    }

    [Fact]
    public async Task NoSecretLiesInTheClear()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        // Stopped first, so that the files are read as the realm leaves them behind.
        realm.Stop();
        foreach (string file in Directory.GetFiles(realm.Folder))
        {
            // Latin-1 turns each byte into one character, so text can be found even in files that
            // aren't text.
            string content = File.ReadAllText(file, System.Text.Encoding.Latin1);
            Assert.DoesNotContain("secret", content);
            Assert.DoesNotContain(game.Token, content);
        }
    }

    public void Dispose() => realm.Dispose();
}
