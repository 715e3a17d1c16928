/*
 * Raises, redraws, breaches and inherits artifacts at random, and draws amulets on the side. Most
 * steps go through Pick, which settles open requests and then returns an artifact or null, in
 * which case the step does nothing. Steps that need pending or discarded talents ask for them and
 * settle before they use them. Their callbacks are null, so results are not asserted there but
 * appear in Describe, which may itself send requests through PendingDraw.
 */
namespace Game.Tests.State;

/// <summary>Artifacts, and the amulets and eggs of pets.</summary>
sealed class RandomArtifacts : RandomFeature
{
    static readonly int[] goods = [10100, 10200, 10370, 30600, 31400, 31401, 31402, 40209, 40210];

    public override void Prepare()
    {
        // The first two goods get 5,000,000 each, the other seven 3000 each.
        foreach (int item in goods) Give(item, item <= 10200 ? 5_000_000 : 3000);
    }

    public override Action[] Requests =>
    [
        Find, Find, FindAmulet, SetMain, Feed, Feed, Breach, Draw, Draw, Save, Clear, BuyBack, Exchange, Inherit, ChangeSkill, AskWrongly,
    ];

    /// <summary>
    /// The pending draws are sorted as text, so their lines do not depend on the order in which
    /// GetUsable yields the artifacts.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Client.Artifact.GetInfoSortByLevel(0).Select(info =>
            $"artifact {info.Data.ID}-{info.Index}: level {info.Level} with {info.Level.Exp}, skill {info.MainSkill.Data.ID}"
                + $", talents {string.Join(',', info.Skills.Select(talent => talent?.ID))}, power {info.GetBattlePoint()}, "
                + $"main {info.IsMain}"),
        .. Client.Artifact.GetUsable().Select(PendingDraw).Order(),
        .. goods.Select(item => $"item {item}: {Client.Item[item]!.NowAmount}"),
        .. Client.Pet.GetAmuletInfos().Select(amulet =>
            $"amulet {amulet.Identity}: {string.Join(',', amulet.Skills.Select(skill => skill.PetSkillID))}"),
        $"eggs {Client.Pet.GetEggs()?.Count}, the free one {Client.Pet.hasGotFreeEgg}",
    ];

    /// <summary>After a login the game knows of none until it asks, as the dialog does.</summary>
    string PendingDraw(ArtifactInfo artifact)
    {
        // Asks only when no talents are known. If the answer brings none, the line simply ends
        // after the colon.
        if (artifact.NSkills.Count == 0) artifact.GetResetSkill(null);
        Play.Settle();
        return $"pending for {artifact.Data.ID}-{artifact.Index}: {string.Join(',', artifact.NSkills.Select(talent => talent?.ID))}";
    }

    /// <summary>
    /// Gives 0 to 2, so a third of these steps add nothing.
    /// </summary>
    void Find() => Give(Any(Client.Item.GetItems(ItemType.RewardArtifact))!.ID, Random.Next(3));
    void FindAmulet() => Give(Any(Client.Item.GetItems(ItemType.RewardAmulet))!.ID, Random.Next(3));
    void SetMain() => Pick()?.SetMain(null);
    /// <summary>
    /// Each of the positions 0 to 2 is listed with a chance of one in four, so the list is empty in
    /// 27 of 64 draws.
    /// </summary>
    void Draw() => Pick()?.ResetSkill([.. Enumerable.Range(0, 3).Where(_ => Random.Next(4) == 0)], null);
    void Save() => Pick()?.SaveSkill(null);
    void Clear() => Pick()?.ClearSkill(null);
    void ChangeSkill() => Pick()?.ChangeSkill(710000 + Random.Next(10), null);
    /// <summary>
    /// Offers 0 to 3 tickets, so a breach is also tried with none.
    /// </summary>
    void Breach() => Pick()?.Breach([.. Client.Item.GetItems(ItemType.ArtifactBreachTicket).Take(Random.Next(4))], null);

    void Feed()
    {
        if (Pick()?.GetIntensifier() is not { } plan) return;
        // Adds at most three artifacts as food, and sometimes none, so an empty plan is sent too.
        foreach (var food in Client.Artifact.GetInfoSortByMat(false).Take(Random.Next(4))) plan.AddMat(food);
        plan.Intensify(null);
    }

    void BuyBack()
    {
        if (Pick() is not { } artifact) return;
        // SubSkill works on the pending talents, which have to be loaded first.
        artifact.GetResetSkill(null);
        Play.Settle();
        artifact.SubSkill(Random.Next(2), null);
    }

    void Exchange()
    {
        if (Pick() is not { } artifact) return;
        // Fills DiscardedTalents, which may still be null afterwards and then counts as empty.
        artifact.GetReuseSkill(null);
        Play.Settle();
        if (Any(artifact.DiscardedTalents ?? []) is { } talent) artifact.ExchangeTalents(talent.index, Random.Next(2), null);
    }

    void Inherit()
    {
        // The heir comes from the same list as the origin, so both can be the same artifact.
        if (Pick() is { } origin) origin.Inherit(Any(Client.Artifact.GetInfoSortByMat(true))!, null);
    }

    /// <summary>Mostly the same one, so that it gets somewhere. No answer is awaited any more: that could have it eaten.</summary>
    ArtifactInfo? Pick()
    {
        // Settling comes before the list is read, so the choice is made from what is left after
        // all earlier answers.
        Play.Settle();
        var all = Client.Artifact.GetInfoSortByMat(true);
        // Three times in four it is the first of the sorted list, otherwise a random one. An empty
        // list gives null.
        return Random.Next(4) == 0 ? Any(all) : all.FirstOrDefault();
    }

    /// <summary>
    /// These include an artifact fed to itself, one named twice as food, four breach tickets where
    /// Breach offers at most three, all three positions at once in a redraw, and an inheritance
    /// from an artifact to itself.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Artifact", "SetMain", 1001, 999),
        () => Refused("Artifact", "SetMain", -1, 1),
        () => Refused("Artifact", "SyncBattlePower", -1),
        () => Refused("Artifact", "Intensify", 1008, 1, new JArray { new JArray { 1008, 1 } }),
        () => Refused("Artifact", "Intensify", 1008, 1, new JArray { new JArray { 1009, 1 }, new JArray { 1009, 1 } }),
        () => Refused("Artifact", "Breach", 1008, 1, new JArray { 10100 }),
        () => Refused("Artifact", "Breach", 1008, 1, new JArray { 31400, 31400, 31400, 31400 }),
        () => Refused("Artifact", "ResetSkill", 1008, 1, new JArray { 0, 1, 2 }),
        () => Refused("Artifact", "SubSkill", 1008, 1, -1),
        () => Refused("Artifact", "ExchangeSkill", 1008, 1, 3, 0),
        () => Refused("Artifact", "Inherit", 1008, 1, 1008, 1),
        () => Refused("Artifact", "ChangeSkill", 1008, 1, 800101),
        () => Refused("Pet", "GetFreeEgg"),
    ])!();
}
