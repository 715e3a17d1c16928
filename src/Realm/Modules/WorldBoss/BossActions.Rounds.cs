namespace Realm.Modules;

// How a round begins and ends: the residents who will come to it, and what its places win.
abstract partial class BossActions
{
    protected interface IBand : IRewardBand
    {
        int ID { get; }
        Goods[] Reward { get; }

        /// <summary>They go with <see cref="Reward"/> as long as a row's slots are filled from the first.</summary>
        double[] Extras { get; }
    }

    /// <summary>Whether it is over and unpaid; it waits a little for the last damage of those who are still fighting.</summary>
    protected bool IsDue(BossRound round) =>
        !round.IsPaid
        && Now >= round.CloseTime + (round.Fighters.Any(static fighter => fighter.Since != 0) ? BossRules.LastBlowSeconds : 0);

    protected static IEnumerable<Goods> RewardOfPlace(IEnumerable<IBand> bands, int boss, int place, int damageLevel) =>
        bands.Where(band => band.ID == boss).BandOf(place) is not { } band ? []
            : band.Reward.Zip(band.Extras, (goods, extra) =>
                goods with { Amount = BossRewardItem.AmountAt(damageLevel, goods.Amount, (float)extra) });

    /// <summary>Most come early, as players do, and stay for a few attempts.</summary>
    protected IEnumerable<BossVisit> PlanVisits(IEnumerable<Resident> residents, long opens, int seconds)
    {
        int turn = (int)(opens / 60), longest = Math.Min(Setting("ResidentSeconds"), seconds);
        foreach (var resident in residents)
        {
            if (!resident.HasOpened(Module) || resident.Luck("BossComes", turn) * 100 >= Setting("ResidentPercent")) continue;
            int stay = (int)(longest * (0.2 + 0.8 * Math.Pow(resident.Luck("BossStays", turn), 2)));
            long arrival = opens + (long)((seconds - stay) * Math.Pow(resident.Luck("BossArrives", turn), 2));
            double damage = resident.Team.Average(static hero => hero.Power) * Tables.Real("WorldBoss.ResidentDamageByPower");
            yield return new(resident.ID, arrival, stay, (int)(damage * (0.8 + 0.4 * resident.Luck("BossForm", turn))));
        }
    }
}
