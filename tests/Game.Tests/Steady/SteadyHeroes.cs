namespace Game.Tests.Steady;

/// <summary>Unlocks every hero, and puts experience, stones and gold into the five who fight.</summary>
sealed class SteadyHeroes : SteadyHabit
{
    const int Fighters = 5;
    const int DustToDraw = 800, StonesToSpare = 100;
    const int Settled = 50; // the level from which on too much has been put into the five to begin anew with another
    const int Lead = 1; // nobody takes the spirit stones that another still lacks

    const float SecondTeam = 0.8f; // of the five's levels and ratings is what a second team is given
    const float Enough = 0.67f; // of the five's battle power

    static readonly Func<HeroInfo, bool>[] steps = [Fill, RaiseRating, RaiseRank, RecallHistory, RaiseTalent, RedrawTalents];

    /// <summary>
    /// At first those with the most stars, and among equals the strongest; later only strength counts. One of them heals.
    /// </summary>
    public static List<HeroInfo> Five => Choose(Best, Fighters);

    /// <summary>Whether they care for a second team, and not only for what the five leave.</summary>
    public bool RaisesReserve { private get; set; }

    /// <summary>Whether that team isn't strong enough yet.</summary>
    public bool IsReserveWeak => RaisesReserve
        && Reserve.Sum(static hero => hero.BattlePoint) < Enough * Five.Sum(static hero => hero.BattlePoint);

    /// <summary>Those who would be a second team.</summary>
    public static IEnumerable<HeroInfo> Reserve => Best.Except(Five).Take(Fighters);

    /// <summary>
    /// The spirit stone for which the lowest rating among the five waits, or first that of a second team which lags too far behind; null
    /// when only levels are lacking.
    /// </summary>
    public ItemData? MissingStone => (IsReserveWeak ? MissingOf(Laggards) : null) ?? MissingOf(Five);

    /// <summary>Whether they put stones by for a piece of their own.</summary>
    public static bool WantsOwnPiece(HeroInfo hero) => hero.ExclusiveEquipInfo is null && hero.Level >= Client.Exclusive.HeroLevel
        && hero.Data.SoulStone!.DroppedCampaigns.OfType<CampaignData>().Any(static level => level.MyInfo!.ClearRank > 0);

    // Of the second team.
    static IEnumerable<HeroInfo> Laggards
    {
        get
        {
            int rating = (int)(SecondTeam * Five.Min(static hero => hero.Rating.Rating));
            return Reserve.Where(hero => hero.Rating.Rating < rating);
        }
    }

    static IEnumerable<HeroInfo> Best => Client.Me.GetMyHeros()
        .OrderByDescending(static hero => Client.Me.Level < Settled ? hero.Rank.Rank : 0)
        .ThenByDescending(static hero => hero.BattlePoint);

    /// <summary>The best who aren't away, with the pet.</summary>
    public TeamInfo Team()
    {
        var team = new TeamInfo();
        foreach (var hero in Choose(Best.Where(static hero => !hero.IsWorking), Client.Game.OpenTeamPlaces)) team.SetHero(hero, -1);
        team.SetPet(Client.Me.FollowPet, -1);
        return team;
    }

    public override void Act()
    {
        foreach (var hero in Client.Hero.GetAllHeros(0, true))
            if (hero.MyInfo is null && hero.GetUnlockState() == HeroUnlockState.CanUnlock) Ask(hero.Unlock);
        if (IsReserveWeak) RaiseReserve();
        Feed(Five);
        while (Five.Any(static hero => steps.Any(step => step(hero)))) { }
        Practise();
    }

    /// <summary>Raises those who stand in for the five, with what these can't use any more.</summary>
    public static void FeedOthers()
    {
        List<HeroInfo> others = [.. Reserve];
        Feed(others);
        while (others.Exists(static hero => hero.Data.SoulStone!.NowAmount > 0 && RaiseRank(hero))) { }
        if (Five.TrueForAll(static hero => hero.Rating.GetUpgradeState() == HeroRatingUpgradeState.MaxRating))
            while (others.Exists(static hero => Fill(hero) || RaiseRating(hero))) { }
    }

    // 归伯 tells everybody to take somebody along who heals: it is worth a fifth of a team's strength.
    static List<HeroInfo> Choose(IEnumerable<HeroInfo> best, int places) => [.. best.WithHealer(places).Take(places)];

    static ItemData? MissingOf(IEnumerable<HeroInfo> heroes) => heroes.OrderBy(static hero => hero.Rating.Rating)
        .SelectMany(static hero => hero.SpiritStones)
        .FirstOrDefault(static place => place.GetEquipState() == SpiritEquipState.NotHave && place.Hero.Level >= place.Slot.HeroLevel)
        ?.Slot.Data;

    static void RaiseReserve()
    {
        List<HeroInfo> reserve = [.. Reserve];
        Feed(reserve, (int)(SecondTeam * Five.Min(static hero => (int)hero.Level)));
        while (Laggards.Any(static hero => Fill(hero) || RaiseRating(hero))) { }
        while (reserve.Exists(static hero => RaiseRank(hero) || RaiseTalent(hero))) { }
        double skill = SecondTeam * Five.Min(static hero => hero.Skills.Average(static skill => skill.Level));
        foreach (var hero in reserve) Practise(hero, skill);
    }

    // The one who lags behind most is fed first.
    static void Feed(List<HeroInfo> heroes, int level = int.MaxValue)
    {
        while (Client.Item.GetItems(ItemType.ExpPotion).Find(static potion => potion.NowAmount > 0) is { } potion
            && heroes.Where(hero => !hero.Level.IsMaxExp && hero.Level < level).MinBy(static hero => hero.Level.Exp) is { } hero)
        {
            potion.MyInfo!.Use(Math.Max(1, potion.NowAmount / 10), [hero], null);
            SteadyPlayer.Settle();
        }
    }

    static bool Fill(HeroInfo hero)
    {
        if (!IsOpen("HeroRating") || hero.Rating.Rating > Five.Min(static other => other.Rating.Rating) + Lead) return false;
        foreach (var place in hero.SpiritStones)
            while (place is { Equiped: false } && hero.Level >= place.Slot.HeroLevel && place.Slot.Data.NowAmount < place.Slot.Amount
                && place.Slot.Data.GetQuickFuseState() == ItemFuseState.CanBeFused && Ask(place.Slot.Data.QuickFuse)) { }
        bool isFilled = false;
        AtOnce(() => { while (hero.SpiritStones.Find(static place => place.CanEquip) is { } ready && Ask(ready.Equip)) isFilled = true; });
        return isFilled;
    }

    static bool RaiseRating(HeroInfo hero) => hero.Rating.GetUpgradeState() == HeroRatingUpgradeState.CanUpgrade
        && IsOpen("HeroRating") && Ask(onDone => hero.Rating.UpgradeRating((isDone, _, _) => onDone(isDone)));

    static bool RaiseRank(HeroInfo hero)
    {
        if (!IsOpen("Hero.UpgradeMeridian") || WantsOwnPiece(hero) && Client.Me.CommonSoulStone.Amount < StonesToSpare) return false;
        for (bool isTaken = true; isTaken;)
        {
            isTaken = false;
            hero.Meridian!.SimulatePutStone(isPut => isTaken = isPut);
        }
        Ask(hero.Meridian!.PutStone);
        return hero.Rank.GetUpgradeState() == HeroRankUpgradeState.CanUpgrade
            && Ask(onDone => hero.Rank.UpgradeRank((isDone, _, _) => onDone(isDone)));
    }

    // Stones are for stars first.
    static bool RecallHistory(HeroInfo hero) => hero.Rank.IsMaxRank && hero.Historys.OfType<HistoryInfo>().FirstOrDefault(static history =>
        history.GetState() == HistoryState.WaitActivate) is { } history && Ask(history.ActiveHistory);

    static bool RaiseTalent(HeroInfo hero) => IsOpen("Hero.UpgradeTalent")
        && hero.Talents.Where(static talent => talent.CanUpgrade).MinBy(static talent => talent.Level) is { } talent && Ask(talent.Upgrade);

    // What is left over draws better talents.
    static bool RedrawTalents(HeroInfo hero)
    {
        if (!IsOpen("Hero.UpgradeTalent") || Client.Me.CommonSoulStuff.Amount < DustToDraw) return false;
        List<int> kept = [.. hero.Talents.Where(static talent => talent.Rating > 2).Select(static talent => talent.Index)
            .Take(Client.Me.TalentLock.Amount)];
        return hero.Talents.Exists(static talent => talent.Rating <= 2) && Ask(onDone => hero.ResetTalent(kept, onDone));
    }

    /// <summary>Spends the skill points, first on those who lag behind. True when there were any.</summary>
    public bool Practise()
    {
        bool isRaised = false;
        if (!IsOpen("Hero.UpgradeSkill")) return false;
        foreach (var hero in Five.OrderBy(static hero => hero.Skills.Sum(static skill => skill.Level)).ToList()) isRaised |= Practise(hero);
        if (Client.Hero.SkillPoint!.NowValue == 0) Drink(ItemType.SkillPotion);
        if (isRaised) Client.EventMgr.SendEvent(EventEnum.Task_SkillLevelup, []); // as the screen does
        return isRaised;
    }

    static bool Practise(HeroInfo hero, double most = double.MaxValue)
    {
        bool isRaised = false;
        AtOnce(() =>
        {
            while (hero.Skills.Where(skill => skill.CanUpgrade && skill.Level < most).MinBy(static skill => skill.Level) is { } lowest
                && Ask(lowest.Upgrade)) isRaised = true;
        });
        return isRaised;
    }
}
