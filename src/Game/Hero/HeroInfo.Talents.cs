namespace GameClient;

// Drawing new talents for the hero, and giving them back.
public partial class HeroInfo
{
    public const int discardTalentAmountLimit = 5, TalentCount = 3;

    public enum ResetTalentState { NoNeed, NoGem, CanReset }

    /// <summary>The talents that new draws replaced; null before the server was asked.</summary>
    public List<TalentInfo>? DiscardedTalents { get; private set; }

    /// <summary>The gems for giving all talents back.</summary>
    public int ResetTalentGemCost => Client.System.GetMiscValue<int>("Hero.ResetTalentGemCost");

    /// <summary>The soul stones that come back with them: for what was spent on them, and for what it takes to open them again.</summary>
    public int StonesForTalents
    {
        get
        {
            int opening = Talents.Where(static talent => talent.Unlocked).Sum(static talent => talent.OpeningCost);
            return (int)MathF.Ceiling((Rank.CurrentUsedSoulStone + opening) / (float)Client.Talent.StoneCost);
        }
    }

    public ResetTalentState GetResetTalentState() =>
        Rank.CurrentUsedSoulStone == 0 ? ResetTalentState.NoNeed
        : Client.Me.Gem.Amount < ResetTalentGemCost ? ResetTalentState.NoGem
        : ResetTalentState.CanReset;

    /// <summary>The soul material that an exchange with a discarded talent takes; below 0 some comes back.</summary>
    public int GetExchangeNeedPowdr(int discardedIndex, int nowIndex)
    {
        var discarded = DiscardedTalents![discardedIndex];
        return (discarded.LevelData?.Total ?? 0) + Client.Talent.ResetCostPowderAmount - Talents[nowIndex].ResetReturnPowder
            - discarded.ResetReturnPowder;
    }

    /// <summary>Buys locks, which keep talents through a new draw.</summary>
    public void BuyTalentLock(int amount, Action<bool>? onDone) => Client.DataPack.Ask("Hero", "BuyLock", [amount], onDone, static reply =>
    {
        int old = Client.Me.TalentLock.Amount;
        Client.Me.TalentLock.SetAmount(reply[0].AsInt());
        Client.Me.Gem.SetAmount(reply[1].AsInt());
        Client.EventMgr.Send(new TalentLocksBought(old, Client.Me.TalentLock.Amount));
    });

    /// <summary>Turns items into soul material.</summary>
    public void GetSophia(List<ItemAmount> listCost, Action<bool>? onDone)
    {
        if (listCost.Count == 0)
        {
            onDone?.Invoke(false);
            return;
        }
        var cost = new JArray(listCost.Select(static item => new JArray { item.Data.ID, item.Amount }));
        Client.DataPack.Ask("Hero", "GetSophia", [cost], onDone, static reply =>
        {
            int old = Client.Me.CommonSoulStuff.Amount;
            Client.Me.CommonSoulStuff.SetAmount(reply[0].AsInt());
            Client.Bag.ApplyItemAmount(reply[1].AsArray(), null);
            Client.EventMgr.Send(new SoulMaterialBought(old, Client.Me.CommonSoulStuff.Amount));
        });
    }

    /// <summary>Draws new talents for all places but these.</summary>
    public void ResetTalent(List<int> ids, Action<bool>? onDone)
    {
        if (onDone is not null && ids.Count == TalentCount)
        {
            onDone(false);
            return;
        }
        var locked = new JArray(ids.Select(static place => (JToken)place));
        Client.DataPack.Ask("Hero", "ResetTalent", [Data.ID, locked], onDone, (TalentsReply reply) =>
        {
            Client.Me.TalentLock.SetAmount(reply.Locks);
            Client.Me.CommonSoulStuff.SetAmount(reply.SoulMaterial);
            var drawn = Draw(Enumerable.Range(0, TalentCount).Except(ids), reply.Drawn);
            DiscardedTalents = null; // the server's list has changed
            CalcProperty();
            Client.EventMgr.Send(new TalentsDrawn(drawn, Data.ID, Data.ID));
        });
    }

    /// <summary>Gives all talents back for gems.</summary>
    public void ResetTalent(Action<bool>? onDone)
    {
        if (GetResetTalentState() != ResetTalentState.CanReset)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Hero", "ResetTalent", [Data.ID], onDone, reply =>
        {
            foreach (var talent in Talents) talent.SetLevel(0);
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            Data.SoulStone?.SetAmount(reply[1].AsInt());
        });
    }

    /// <summary>Fetches <see cref="DiscardedTalents"/>.</summary>
    public void GetDiscardedTalents(Action<bool>? onDone)
    {
        if (DiscardedTalents is not null)
        {
            onDone?.Invoke(true);
            return;
        }
        Client.DataPack.Ask("Hero", "GetDiscardedTalents", [Data.ID], onDone, reply =>
            DiscardedTalents = [.. reply[0].AsArray().Select((json, place) =>
            {
                var talent = new TalentInfo(this, json["TalentID"].AsInt(), json["Rating"].AsInt(), place);
                talent.SetLevel(json["Level"].AsInt());
                return talent;
            })]);
    }

    /// <summary>Puts a discarded talent back into a place and keeps the other instead.</summary>
    public void ExchangeTalents(int discardedIndex, int nowIndex, Action<bool>? onDone) =>
        Client.DataPack.Ask("Hero", "ExchangeTalent", [Data.ID, discardedIndex, nowIndex], onDone, reply =>
        {
            Client.Me.CommonSoulStuff.SetAmount(reply[0].AsInt());
            if (DiscardedTalents is { } discarded)
            {
                (Talents[nowIndex], discarded[discardedIndex]) = (discarded[discardedIndex], Talents[nowIndex]);
                Talents[nowIndex].Index = nowIndex;
                discarded[discardedIndex].Index = discardedIndex;
                Talents[nowIndex].NotifyEnabled = NotifyEnabled;
                discarded[discardedIndex].NotifyEnabled = false;
            }
            CalcProperty();
        });

    /// <summary>Puts drawn talents, [[number, quality], ...], into places.</summary>
    List<TalentInfo> Draw(IEnumerable<int> places, JArray drawn)
    {
        var talents = new List<TalentInfo>();
        foreach (var (place, pair) in places.Zip(drawn))
        {
            var talent = new TalentInfo(this, pair[0].AsInt(), pair[1].AsInt(), place);
            while (Talents.Count <= place) Talents.Add(new(this, Client.Talent.NullTalent, 1, Talents.Count));
            Talents[place].NotifyEnabled = false;
            Talents[place] = talent;
            talent.SetLevel(1);
            talent.NotifyEnabled = NotifyEnabled;
            talents.Add(talent);
        }
        return talents;
    }
}
