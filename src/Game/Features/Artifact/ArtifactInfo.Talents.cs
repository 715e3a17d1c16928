namespace GameClient;

public enum ArtifactResetSkillStatus { IsMat, AllLocked, NoGold, NoLock, OK }

// Talents: a draw is pending until it is saved, a few earlier ones can be bought back, and so can talents that were replaced.
public partial class ArtifactInfo
{
    int keptCount; // how many draws the server named last

    public IEnumerable<int> OpenSlots => Enumerable.Range(0, SKILL_COUNT).Where(IsSkillUnlock);

    /// <summary>The gold for each place that is drawn anew, and for a whole earlier draw.</summary>
    public int ResetSkillCost => Data.Rating.ResetCostGold;
    public int RecycleCost => OpenSlots.Count() * Data.Rating.RecycleCostGold;

    public int GetResetCount(int[] locked) => OpenSlots.Except(locked).Count();

    /// <summary>How many talents of the pending draw are new and of a quality or better.</summary>
    public int CountDrawn(int[] locked, int rating) =>
        OpenSlots.Except(locked).Count(slot => NSkills.ElementAtOrDefault(slot)?.Rating.Rating >= rating);

    /// <summary>An earlier draw, the latest at 0; or null.</summary>
    public List<ArtifactSkillData?>? GetSkillByIndex(int cacheIndex) =>
        cacheIndex >= 0 && cacheIndex < keptCount ? skillCache[cacheIndex] : null;

    public ArtifactResetSkillStatus GetResetSkillStatus(int[] locked) => Data.IsMat ? ArtifactResetSkillStatus.IsMat
        : GetResetCount(locked) == 0 ? ArtifactResetSkillStatus.AllLocked
        : Client.Me.Gold.Amount < GetResetCount(locked) * ResetSkillCost ? ArtifactResetSkillStatus.NoGold
        : Client.Me.TalentLock.Amount < locked.Length ? ArtifactResetSkillStatus.NoLock : ArtifactResetSkillStatus.OK;

    public void ResetSkill(int[] locked, Action<bool>? onDone)
    {
        if (GetResetSkillStatus(locked) != ArtifactResetSkillStatus.OK) onDone?.Invoke(false);
        else Ask("ResetSkill", [new JArray(locked)], onDone, (ArtifactDrawReply reply) =>
        {
            LoadDraws(reply.Pending, reply.Kept);
            Client.Me.Gold.SetAmount(reply.Gold);
            Client.Me.TalentLock.SetAmount(reply.Locks);
            Client.EventMgr.Send(new ArtifactSkillsDrawn(Data.ID, Index, locked));
        });
    }

    public void SaveSkill(Action<bool>? onDone)
    {
        if (NSkills.Count == 0) onDone?.Invoke(false);
        else Ask("SaveSkill", [], onDone, _ => Refill(Skills, NSkills));
    }

    /// <summary>Gives up the pending draw and the earlier ones.</summary>
    public void ClearSkill(Action<bool>? onDone) => Ask("ClearSkill", [], onDone, _ => Reset());

    /// <summary>Fetches the pending draw and the earlier ones.</summary>
    public void GetResetSkill(Action<bool>? onDone) => Ask("GetResetSkill", [], onDone, reply => LoadDraws(reply[1], reply[0]));

    /// <summary>Buys an earlier draw back as the pending one.</summary>
    public void SubSkill(int cacheIndex, Action<bool>? onDone)
    {
        if (GetSkillByIndex(cacheIndex) is null) onDone?.Invoke(false);
        else Ask("SubSkill", [keptCount - 1 - cacheIndex], onDone, (ArtifactRecycleReply reply) =>
        {
            Client.Me.Gold.SetAmount(reply.Gold);
            LoadDraws(reply.Pending, reply.Kept);
        });
    }

    /// <summary>Fetches <see cref="DiscardedTalents"/>.</summary>
    public void GetReuseSkill(Action<bool>? onDone) => Ask("GetReuseSkill", [], onDone, reply => LoadDiscarded(reply[0]));

    public void ExchangeTalents(int discardedIndex, int nowIndex, Action<bool>? onDone) =>
        Ask("ExchangeSkill", [nowIndex, discardedIndex], onDone, (ArtifactExchangeReply reply) =>
        {
            Refill(Skills, ArrayToSkill(reply.Talents));
            LoadDiscarded(reply.Discarded);
            Reset();
            Client.Me.Gem.SetAmount(reply.Gem);
            Client.EventMgr.Send(new ArtifactSkillExchanged(Data.ID, Index, nowIndex, discardedIndex));
        });

    /// <summary>Forgets all draws.</summary>
    public void Reset()
    {
        NSkills.Clear();
        Array.Clear(skillCache);
        keptCount = 0;
    }

    static List<ArtifactSkillData?> ArrayToSkill(JToken talents) =>
        talents.OptArray().ToList(static talent => talent.GetInt() is { } id ? Client.Artifact.Skills.GetValueOrDefault(id) : null);

    static void Refill(List<ArtifactSkillData?> talents, List<ArtifactSkillData?> from)
    {
        talents.Clear();
        talents.AddRange(from);
    }

    void LoadDraws(JToken pending, JToken kept)
    {
        Refill(NSkills, ArrayToSkill(pending));
        keptCount = kept.OptArray().Count;
        for (int place = 0; place < keptCount; place++)
            skillCache[keptCount - 1 - place] = kept[place] is JArray draw ? ArrayToSkill(draw) : null;
    }

    void LoadDiscarded(JToken talents) => DiscardedTalents =
        [.. ArrayToSkill(talents).Index().Where(static one => one.Item is not null).Select(static one =>
            new DiscardArtifactData(one.Index, one.Item!))];
}
