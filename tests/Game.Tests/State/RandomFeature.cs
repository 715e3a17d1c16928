namespace Game.Tests.State;

/// <summary>
/// A feature's part in <see cref="RandomPlay"/>. Every class derived from it takes part, alone and together with all others:
/// <code>
/// sealed class RandomPets : RandomFeature
/// {
///     public override void Prepare() => Give(41101, 50);
///     public override Action[] Requests => [Feed, FeedNothing];
///     public override IEnumerable&lt;string> Describe() => Client.Pet.GetPetList().Select(pet => $"pet {pet.Identity}: {pet.Level.Exp}");
///
///     void Feed() => Any(Client.Pet.GetPetList())?.Feed(Any(food), AnyAmount(), null);
///     void FeedNothing() => Refused("Pet", "Feed", 8111, 1, 41101, -5);
/// }
/// </code>
/// </summary>
abstract class RandomFeature
{
    /// <summary>All features that take part.</summary>
    public static IReadOnlyList<Type> Kinds { get; } =
        [.. typeof(RandomFeature).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(RandomFeature)))];

    public IPlay Play { get; set; } = null!;
    protected Random Random => Play.Random;

    /// <summary>Gives the new player what the feature needs.</summary>
    public virtual void Prepare() { }

    /// <summary>The things that the player does, each many times: every request of the feature, and wrong ones.</summary>
    public abstract Action[] Requests { get; }

    /// <summary>The modules whose state the server sends anew after a lost line.</summary>
    public virtual ClientModule[] Synced => [];

    /// <summary>Tells the realm what the game has done ahead of it, as screens do when they are left.</summary>
    public virtual void Finish() { }

    /// <summary>All that the player has of the feature, as the game sees it: a line for each thing.</summary>
    public abstract IEnumerable<string> Describe();

    /// <summary>One of many; default when there is none.</summary>
    protected T? Any<T>(IEnumerable<T> all) => all.ToArray() is { Length: > 0 } list ? list[Random.Next(list.Length)] : default;

    /// <summary>Mostly a few, sometimes none, too many, or less than nothing.</summary>
    protected int AnyAmount() => Random.Next(12) switch
    {
        0 => 0,
        1 => -1,
        2 => int.MinValue,
        3 => int.MaxValue,
        4 => 100_000,
        var few => few - 4
    };

    /// <summary>Sends a request, waits, and says whether it was granted.</summary>
    protected bool Done(Action<Action<bool>?> request)
    {
        bool isDone = false;
        request(result => isDone = result);
        Play.Settle();
        return isDone;
    }

    /// <summary>Gives the player some of an item, as the realm's own rules do.</summary>
    protected static void Give(int item, int amount) =>
        Client.DataPack.Ask("RandomPlay", "Give", [item, amount], Assert.True, reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), [new() { Data = Client.Item[item]!, Amount = amount }]));

    protected static void Give(ItemType kind, int amount) => Give(Client.Item.FindItemByType(kind)!.ID, amount);

    /// <summary>Raises a grown player to the level at which the feature opens; whoever is new stays so.</summary>
    protected static void Reach(int level)
    {
        if (Client.Me.Level >= RandomPlayActions.GrownLevel && Client.Me.Level < level)
            Client.DataPack.Ask("RandomPlay", "Rise", [level], Assert.True, RandomPlay.RiseTo);
    }

    /// <summary>Gives the player every hero that players can have.</summary>
    protected static void GiveHeroes()
    {
        foreach (var hero in Client.Hero)
        {
            if (hero.SoulStone is null || hero.MyInfo is not null) continue;
            Give(hero.SoulStone.ID, hero.UnlockSoulStoneCost);
            Give(ItemType.Gold, hero.UnlockGoldCost);
            Client.DataPack.AddCallBack(_ => hero.Unlock(Assert.True));
        }
    }

    /// <summary>Leaves the player with little stamina.</summary>
    protected void SpendStamina() => Client.DataPack.Ask("RandomPlay", "Tire", [Client.Me.Stamina.NowValue - Random.Next(20)], null,
        reply => Client.Me.Stamina.SetValue(reply[0].AsInt(), reply[1].AsLong()));

    /// <summary>Wins a level several times without a battle. What the game allows, the realm grants.</summary>
    protected void Sweep(SweepableInfo level)
    {
        var (runs, isForGems) = (AnyAmount(), Random.Next(2) == 0);
        bool isOpen = !isForGems || level.GetGemSweepFunc() is { Unlocked: true };
        bool isAllowed = isOpen && level.CanSweep(runs, isForGems);
        level.Sweep(runs, isForGems, (isDone, _) => Assert.Equal(isAllowed, isDone));
    }

    /// <summary>Sends a request that no honest game sends; the realm has to refuse it.</summary>
    protected static void Refused(string module, string action, params JToken[] parameters) =>
        Client.DataPack.AddPack(new()
        {
            M = module, A = action, P = new(parameters), NotShowWating = true, FailsAtOnce = true,
            OnDone = isDone =>
                Assert.False(isDone, $"{module}.{action}({string.Join(", ", parameters.Select(p => p.ToString()))}) was allowed"),
        });
}
