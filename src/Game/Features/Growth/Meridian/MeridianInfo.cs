namespace GameClient;

/// <summary>
/// A hero's meridians. Stones are put in here at once, one by one, and the server hears of them in one go:
/// by <see cref="PutStone"/>, or when the hero rises a rank.
/// </summary>
public sealed class MeridianInfo(HeroInfo info, int meridianLevel, int stoneInNextLevel) : RedDotOwner
{
    public const int DefaultLevel = 0, MaxLevel = 9;

    int sent; // stones on their way to the server
    bool isCommitting;
    Action<bool>? later; // those who wait for the next way
    (int Level, int Stones) told = (meridianLevel, stoneInNextLevel); // what the server has said last
    Action<bool>? steps; // of all stones since then: they want to hear the answer
    (int Level, int Rank) attrKey = (-1, -1);

    public HeroInfo info { get; } = info;

    /// <summary>The rank whose meridians are being filled, or were last: the highest has none.</summary>
    public int ShownRank => Math.Min(info.Rank, info.Rank.MaxRank - 1);

    /// <summary>How many levels of the hero's rank are full.</summary>
    public int MeridianLevel { get; set; } = meridianLevel;

    public int StoneInNextLevel { get; set; } = stoneInNextLevel;

    /// <summary>The stones that the server hasn't been told of.</summary>
    public int StoneUse { get; private set; }

    /// <summary>Whether the last stone filled a level.</summary>
    public bool NowUpgrade { get; private set; }

    /// <summary>The level reached and the next; null where there is none.</summary>
    public MeridianData? Data => Client.Meridian.GetMeridianData(info, MeridianLevel);
    public MeridianData? NextData => Client.Meridian.GetMeridianData(info, MeridianLevel + 1);
    public int UpgradeNeedStone => NextData?.UpgradeStone ?? 0;

    /// <summary>What the hero gains by them; null for nothing.</summary>
    public MeridianAttrInfo? Attr
    {
        get
        {
            if (attrKey != (MeridianLevel, info.Rank.Rank))
            {
                attrKey = (MeridianLevel, info.Rank.Rank);
                field = MeridianAttrInfo.CalcTotalAttrAdded(info, MeridianLevel);
            }
            return field;
        }
    }

    /// <summary>Whether all levels of the hero's rank are full, so that it can rise.</summary>
    public bool UpgradeState
    {
        get
        {
            int last = Client.Meridian.LastLevelMeridian(info.Rank);
            return MeridianLevel == last ? !info.Rank.IsMaxRank : MeridianLevel == last - 1 && StoneInNextLevel == UpgradeNeedStone;
        }
    }

    public int CommSoulStoneAmount { get => Client.Me.CommonSoulStone.Amount; set => Client.Me.CommonSoulStone.SetAmount(value); }

    /// <summary>Puts one stone in, the hero's own before common ones. Says nothing when it takes no more.</summary>
    public void SimulatePutStone(Action<bool>? onDone)
    {
        if (UpgradeState || info.Rank.IsMaxRank || NextData is not { } next) return;
        var stone = info.Data.SoulStone is { NowAmount: > 0 } own ? own : Client.Me.CommonSoulStone.Data;
        if (stone.NowAmount <= 0)
        {
            PutStone(null);
            onDone?.Invoke(false);
            return;
        }
        steps += stone.StepAhead(-1);
        StoneUse++;
        StoneInNextLevel++;
        NowUpgrade = StoneInNextLevel >= next.UpgradeStone;
        if (NowUpgrade)
        {
            MeridianLevel = next.Level;
            StoneInNextLevel = 0;
        }
        CheckNotify();
        onDone?.Invoke(true);
    }

    /// <summary>Tells the server of all stones put in, the later ones when it has answered.</summary>
    public void PutStone(Action<bool>? onDone)
    {
        if (StoneUse == 0) onDone?.Invoke(true);
        else if (sent > 0) later += onDone ?? (static _ => { });
        else Commit(onDone);
    }

    /// <summary>
    /// Puts something off until the stones that are on their way, and those put in since, are answered; false when none are.
    /// </summary>
    internal bool PutsOff(Action action)
    {
        if (isCommitting) later += _ => action();
        return isCommitting;
    }

    /// <summary>Gives the stones that go to the server now; they don't go again.</summary>
    internal int Send()
    {
        (sent, StoneUse) = (StoneUse, 0);
        return sent;
    }

    /// <summary>The server has refused what was sent for another reason than the stones, which go with the next request.</summary>
    internal void KeepForLater() => (sent, StoneUse) = (0, sent + StoneUse);

    /// <summary>Takes the server's word for both kinds.</summary>
    internal void SetStonesLeft(int own, int common)
    {
        info.Data.SoulStone?.SetAmount(own);
        CommSoulStoneAmount = common;
    }

    /// <summary>Begins anew for the next rank.</summary>
    public void OnHeroRankUpgrade() => Begin(0, 0);

    public override void CheckNotify()
    {
        NotifyMark?.ChangeNotify(UpgradeState && Client.Meridian.GetUpgradeFunc() is { Unlocked: true });
        info.Rank.CheckNotify();
    }

    protected override NotifyMark? MarkAbove => info.NotifyMark;

    void Commit(Action<bool>? onDone)
    {
        isCommitting = true;
        Client.DataPack.Ask("Hero", "PutStone", [info.Data.ID, Send()], isDone =>
        {
            isCommitting = false;
            if (!isDone) TakeBack();
            onDone?.Invoke(isDone);
            if (later is null) return;
            var waiting = later;
            later = null;
            PutStone(waiting);
        }, (MeridianReply reply) => OnPut(reply));
    }

    void OnPut(MeridianReply reply)
    {
        int since = StoneUse;
        Begin(reply.Level, reply.Stones);
        SetStonesLeft(reply.OwnStones, reply.CommonStones);
        for (; since > 0; since--) SimulatePutStone(null); // they aren't in the server's values
        CheckNotify();
        info.CalcProperty();
    }

    void TakeBack()
    {
        EndSteps(isDone: false);
        Begin(told.Level, told.Stones);
        CheckNotify();
        info.CalcProperty();
    }

    void Begin(int level, int stones)
    {
        told = (level, stones);
        MeridianLevel = level;
        StoneInNextLevel = stones;
        sent = 0;
        StoneUse = 0;
        EndSteps(isDone: true);
    }

    void EndSteps(bool isDone)
    {
        steps?.Invoke(isDone);
        steps = null;
    }
}
