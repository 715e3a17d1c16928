/*
 * Carries the arena through its seasons. Settle brings the stored season up to the present: it
 * settles the days, pays the final places, and opens the next season once the pause is over.
 * CheckSeason calls it first, so that the flag it then tests is current. PayDay and PaySeason send
 * the rewards by mail.
 */
namespace Realm.Modules;

// The first season begins on the day on which somebody first asks. After each the places stand still until the next, which empties them.
sealed partial class PinnacleArenaActions
{
    SeasonState Season => new(World["PinnacleArenaSeason"]);

    internal override void Settle()
    {
        var season = Season;
        long length = (long)Misc("SeasonDays") * GameCalendar.Day;
        long pause = (long)Misc("SeasonCDTime") * GameCalendar.Day;
        if (season.ID == 0) Begin(Request.Realm.Calendar.NextDay(Now) - GameCalendar.Day);
        while (true)
        {
            // Days are settled no further than the season's end, and the final places are paid
            // before Begin clears the ladder.
            if (!season.IsPaid) SettleUntil(Math.Min(Now, season.End));
            if (Now < season.End) return;
            if (!season.IsPaid)
                foreach (int player in RealPlayers) Side(player).PaySeason(Ladder.PlaceOf(player));
            season.IsPaid = true;
            long next = season.End + pause;
            if (Now < next) return;
            // With 7 days of season and 1 of pause, 20 days past next give 2 unseen. The ID rises
            // by 2 here and by 1 in Begin, and the new season starts 16 days after next, which is
            // 4 days ago.
            long unseen = (Now - next) / (length + pause); // seasons without a player leave nothing behind
            season.ID += (int)unseen;
            Begin(next + unseen * (length + pause));
        }

        void Begin(long start)
        {
            season.ID++;
            season.End = start + length;
            season.IsPaid = false;
            // Clearing comes before settling, so that the time of the pause is settled on an empty
            // ladder.
            Ladder.Clear();
            SettleUntil(start);
        }
    }

    protected override void PayDay(int place)
    {
        PayWorship(place);
        if (BandOf<PinnacleArenaReward>(place) is { } band)
            My<MailActions>().Send("巅峰竞技场每日奖励", $"天亮的时候，你站在第{place}名。山上风大，令牌收好。", band.Item, autoDestroy: true,
                sentAt: Ladder.SettledAt);
    }

    void PaySeason(int place)
    {
        if (BandOf<PinnacleArenaSeasonReward>(place) is { } band)
            My<MailActions>().Send("巅峰竞技场赛季奖励", $"第{Season.ID}赛季收了，你是第{place}名。下一季大家都从山脚爬起。", band.Item,
                sentAt: Season.End);
    }

    protected override void CheckSeason()
    {
        Settle();
        Check(!Season.IsPaid, "赛季已结束，请等待新赛季开启");
    }

    sealed class SeasonState(JObject json) : Record(json)
    {
        /// <summary>
        /// 0 means that no season has begun yet, which makes Settle begin the first.
        /// </summary>
        public int ID { get => Get(0); set => Set(value); }
        public long End { get => Get(0L); set => Set(value); }

        /// <summary>Whether it has ended, and its rewards are sent.</summary>
        public bool IsPaid { get => Get(false); set => Set(value); }
    }

    sealed record PinnacleArenaReward(int Ranking, int BestGem, int BestCoin, Goods[] Item) : IRewardBand;

    sealed record PinnacleArenaSeasonReward(int Ranking, Goods[] Item) : IRewardBand;
}
