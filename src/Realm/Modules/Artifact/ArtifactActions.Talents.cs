namespace Realm.Modules;

// Talents. A draw is three talents; the newest one is pending, and a few before it are kept, the oldest first.
// One of which the artifact has had talents ends with a mark: these are among the replaced ones as soon as others take their places.
sealed partial class ArtifactActions
{
    const string DrawSection = "_ArtifactDraw", DiscardedSection = "_ArtifactDiscarded";

    /// <summary>Draws for the open places that aren't locked.</summary>
    [Feature("Artifact")]
    public ArtifactDrawReply ResetSkill(int artifactID, int index, int[] locked)
    {
        var artifact = FindUsable(artifactID, index);
        Check(locked.All(slot => slot is >= 0 and < TalentCount) && locked.Distinct().Count() == locked.Length, "没有该天赋");
        int[] free = [.. OpenSlots(artifact).Except(locked)];
        Check(free.Length > 0, "天赋已加锁无法洗炼");
        Bag.Take(ItemType.Gold, RatingOf(artifact).ResetCostGold, free.Length);
        Bag.Take(ItemType.TalentLock, locked.Length);
        var drawn = artifact.Talents.Copy().AsArray();
        foreach (int slot in free) drawn[slot] = DrawTalent();
        var draws = DrawsOf(artifact);
        draws.Add(drawn);
        draws.KeepLatest(GameClient.ArtifactInfo.SKILL_CACHE_SIZE + 1);
        return new(Pending(draws), Bag.AmountOf(ItemType.Gold), Bag.AmountOf(ItemType.TalentLock), Kept(draws));
    }

    /// <summary>Gives the kept draws and the pending one.</summary>
    public JArray GetResetSkill(int artifactID, int index)
    {
        var draws = DrawsOf(FindUsable(artifactID, index));
        return [Kept(draws), Pending(draws)];
    }

    /// <summary>Makes the pending draw its talents. The draw stays.</summary>
    [Feature("Artifact")]
    public void SaveSkill(int artifactID, int index)
    {
        var artifact = FindUsable(artifactID, index);
        JArray draws = DrawsOf(artifact), drawn = Pending(draws), discarded = DiscardedOf(artifact);
        Check(drawn.Count > 0, "没有可保存的天赋");
        bool isSavedAgain = IsMarked(draws[^1]);
        foreach (int slot in OpenSlots(artifact))
        {
            int old = artifact.Talents[slot].AsInt();
            if (old == drawn[slot].AsInt()) continue;
            if (isSavedAgain) discarded.Remove(drawn[slot]);
            discarded.Add(old);
            foreach (var kept in draws.Where(kept => kept[slot].AsInt() == old)) Mark(kept); // it was locked when that was drawn
        }
        discarded.KeepLatest(Tables.Number("Artifact.MostDiscarded"));
        Mark(draws[^1]);
        artifact.Talents = drawn;
        RenewProfile(artifact);
    }

    public void ClearSkill(int artifactID, int index) => DropDraws(FindUsable(artifactID, index));

    /// <summary>Makes a kept draw the pending one, which is kept instead.</summary>
    [Feature("Artifact")]
    public ArtifactRecycleReply SubSkill(int artifactID, int index, int place)
    {
        var artifact = FindUsable(artifactID, index);
        var draws = DrawsOf(artifact);
        Check(place >= 0 && place < draws.Count - 1, "没有可赎回的天赋");
        Bag.Take(ItemType.Gold, RatingOf(artifact).RecycleCost, OpenSlots(artifact).Count());
        draws.Add(draws[place].Copy());
        draws.RemoveAt(place);
        return new(Bag.AmountOf(ItemType.Gold), Pending(draws), Kept(draws));
    }

    /// <summary>Gives the talents that were replaced.</summary>
    public JArray GetReuseSkill(int artifactID, int index) => [DiscardedOf(FindUsable(artifactID, index)).Copy()];

    /// <summary>Puts a replaced talent back.</summary>
    [Feature("Artifact")]
    public ArtifactExchangeReply ExchangeSkill(int artifactID, int index, int slot, int place)
    {
        var artifact = FindUsable(artifactID, index);
        var discarded = DiscardedOf(artifact);
        Check(OpenSlots(artifact).Contains(slot) && place >= 0 && place < discarded.Count, "请选择正确的组合置换");
        Bag.Take(ItemType.Gem, RatingOf(artifact).ExchangeCostGem);
        (artifact.Talents[slot], discarded[place]) = (discarded[place].AsInt(), artifact.Talents[slot].AsInt());
        DropDraws(artifact);
        RenewProfile(artifact);
        return new(artifact.Talents.Copy().AsArray(), discarded.Copy().AsArray(), Bag.AmountOf(ItemType.Gem));
    }

    static void Mark(JToken draw)
    {
        if (!IsMarked(draw)) draw.AsArray().Add(true);
    }

    static bool IsMarked(JToken draw) => draw.AsArray().Count > TalentCount;

    static JArray Pending(JArray draws) => draws.Count == 0 ? [] : Shown(draws[^1]);
    static JArray Kept(JArray draws) => new(draws.SkipLast(1).Select(Shown));
    static JArray Shown(JToken draw) => new(draw.AsArray().Take(TalentCount).Select(static talent => talent.Copy()));

    int DrawTalent() => Draw(Tables.All<ArtifactSkill>(), static talent => talent.Rate).ID;

    IEnumerable<int> OpenSlots(Owned artifact) =>
        Enumerable.Range(0, TalentCount).Where(slot => artifact.Level >= Tables.Number($"Artifact.SkillUnlock_{slot}"));

    JArray DrawsOf(Owned artifact) => ListOf(DrawSection, artifact);
    JArray DiscardedOf(Owned artifact) => ListOf(DiscardedSection, artifact);

    /// <summary>Draws hold copies of locked talents; saving one after these have moved elsewhere would double them.</summary>
    void DropDraws(Owned artifact) => Me[DrawSection].Remove(artifact.Key);

    JArray ListOf(string section, Owned artifact)
    {
        if (Me[section][artifact.Key] is not JArray) Me[section][artifact.Key] = new JArray();
        return Me[section][artifact.Key].AsArray();
    }
}
