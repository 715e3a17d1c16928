using Game.Tests.Features;
using Realm.Tests;

namespace Game.Tests;

/// <summary>
/// A second real account on the realm to which the test's game is signed in, as if in another window. It has no game of its own: it
/// sends requests and hears what the realm tells it.
/// <code>
/// using var bajie = new OtherPlayer("Bajie", nickname: "八戒");
/// bajie.Do("Friend", "Request", Client.Me.PlayerID);
/// Assert.Equal(Client.Me.PlayerID, bajie.Hear("Friend.OnNewFriend")[0]["ID"].AsString());
/// </code>
/// </summary>
sealed class OtherPlayer : IDisposable
{
    readonly TestGame game = new();

    /// <summary>Registers and enters; grown, at level 60, where all features are open. "RandomPlay.Give" gives them items.</summary>
    public OtherPlayer(string account, string? nickname = null, bool isGrown = true)
    {
        Assert.Equal(0, Wait(() => game.SignIn("register", account, "sesame2"))["code"].AsInt());
        Return();
        if (isGrown) Do("RandomPlay", "Rise");
        if (nickname is not null) Do("Player", "ChangeName", nickname);
    }

    public string ID => game.ID;

    /// <summary>What they got at their last login.</summary>
    public JObject Document => game.Document;

    /// <summary>Sends a request that may be refused: <c>Ask(...).Info</c> says why.</summary>
    public Reply Ask(string module, string action, params JToken[] parameters) => Wait(() => game.Ask(module, action, parameters));

    /// <summary>Sends a request that has to succeed, and gives its result.</summary>
    public JArray Do(string module, string action, params JToken[] parameters)
    {
        var reply = Ask(module, action, parameters);
        Assert.True(reply.Code == 0, $"{module}.{action} was refused: {reply.Info}");
        return reply.Result;
    }

    /// <summary>The parameters of the next push of this name; other pushes before it are passed over.</summary>
    public JArray Hear(string name)
    {
        while (true)
            if (HearNext() is var push && push.Name == name) return push.Parameters;
    }

    public (string Name, JArray Parameters) HearNext()
    {
        var push = Wait(game.Hear);
        return ($"{push["M"].AsString()}.{push["A"].AsString()}", push["P"].AsArray());
    }

    /// <summary>Closes their window, and waits until the realm has noticed.</summary>
    public void Leave()
    {
        game.Lose();
        for (bool isThere = true; isThere; Company.Settle())
            Client.DataPack.Ask("Company", "IsThere", [int.Parse(ID)], Assert.True, reply => isThere = reply[0].AsBool());
    }

    /// <summary>Opens it again with a new login.</summary>
    public void Return() => Assert.Equal(0, Wait(game.Enter).Code);

    public void Dispose() => game.Dispose();

    // On another thread, since the test's own may be the one that the game's world waits on.
    static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
