/*
 * A fight over a mine takes two calls. Start checks the rules, uses up one of the day's attempts
 * and writes into the battle's notes who held the mine, since when, and what a robbery would
 * bring. Occupy then takes a mine that was free, and Win settles a fight against a holder. Both
 * look at the mine afresh, because it may have changed hands during the battle.
 */
namespace Realm.Modules;

// Games tell only of battles that they win, so both logs have each as lost by the attacker until then.
sealed partial class MineActions
{
    /// <summary>Gives the day's attacks or occupations, and the mine as <see cref="GetDetailInfo"/> does.</summary>
    public JArray Start(int id, bool isOccupying)
    {
        // Brings the player's own mine up to date first. One whose time is over but which still
        // lies under "Ended" is returned too, and so blocks a new occupation.
        var own = CatchUp();
        var pit = Find(id);
        Check(Admits(pit.Place.Page0, Me.Profile.Level), "当前等级无法进入该矿洞");
        Check(pit.Holder != Me.ID && (isOccupying || !pit.IsFree), "该矿不可抢夺");
        Check(!pit.IsLockedFor(Me.ID, Now), "矿洞正在被攻打");
        Check(pit.IsFree || Now >= pit.SafeUntil, "矿洞处于保护时间");
        Check(!isOccupying || own is null, "占领新的矿之前需要丢弃现有的矿");
        Check(!isOccupying || State["Team"] is JArray, "请先设置出战阵容！");
        var vip = Tables.Reached<MineRows.VIP>(Me.Profile.VipLevel);
        // Counted after the checks above, so a start that they refuse uses up no attempt.
        int count = isOccupying ? CountToday(ModMine.OccupationsKey, vip.MineOccupyTimes)
            : CountToday(ModMine.AttacksKey, vip.MineAttackTimes);
        // Raid writes straight into the battle's notes, which is how Occupy and Win get these
        // values back.
        var raid = new Raid(My<BattleActions>().Begin(GameMode.Mine, id))
        {
            Type = isOccupying ? MineOperationType.Occupy : MineOperationType.Attack, Time = Now,
            Holder = pit.Holder, StartTime = pit.StartTime, Profit = pit.IsFree ? 0 : pit.YieldAt(Now).RobProfit,
        };
        // A free mine is neither locked nor logged, so somebody else may move in before the battle
        // ends; Occupy checks for that.
        if (!pit.IsFree)
        {
            pit.LockTime = Now;
            pit.Raider = Me.ID;
            NoteForBoth(raid, pit, isWon: false, 0);
        }
        Me.Deeds.Add("PlayMine");
        return [count, TellAll(pit)];
    }

    /// <summary>Takes the free mine that "Start" has named.</summary>
    public JArray Occupy(int id) => My<BattleActions>().End(GameMode.Mine, id, isWon: true, notes =>
    {
        var pit = Find(id);
        Check(new Raid(notes).Holder == 0 && pit.IsFree, "该矿已被占领");
        MoveIn(pit);
        Note(MineOperationType.Get, true, Now, pit);
        return [];
    });

    /// <summary>Gives the player's coins. A robber gets what was promised at the start.</summary>
    public JArray Win(int id, int operation) => My<BattleActions>().End(GameMode.Mine, id, isWon: true, notes =>
    {
        var raid = new Raid(notes);
        var pit = Find(id);
        Check(raid.Holder != 0 && (int)raid.Type == operation, "战斗尚未开始");
        // The start time is compared as well, since the same holder may have left and begun a new
        // occupation.
        bool isUnchanged = (pit.Holder, pit.StartTime) == (raid.Holder, raid.StartTime);
        if (raid.Type == MineOperationType.Attack)
        {
            // The robber is paid in any case, but a later occupation must not bear the robbery or
            // lose its lock.
            if (isUnchanged)
            {
                pit.RobCount++;
                pit.LockTime = 0;
            }
            Me.Deeds.Add($"MineAttack_{operation}");
            NoteForBoth(raid, pit, isWon: true, Earn(raid.Profit));
        }
        else
        {
            Check(isUnchanged || pit.IsFree, "该矿已被占领");
            // Must come before MoveIn, which overwrites the holder and the times from which the
            // loser's remaining yield is reckoned.
            if (isUnchanged) Of<MineActions>(pit.Holder).Lose(pit, Me.ID, Now);
            MoveIn(pit);
            NoteForBoth(raid, pit, isWon: true, 0);
        }
        return [Coins];
    });

    bool Admits(int field, int level) =>
        Tables.Number($"Mine.RequireLevelMin_{field}") <= level && level <= Tables.Number($"Mine.RequireLevelMax_{field}");

    void MoveIn(Pit pit)
    {
        pit.Occupy(Me.ID, Now);
        // Residents' raids begin only after the protection: if "Mine.RaidPause" is 100, the first
        // falls due 50 to 150 after SafeUntil.
        pit.NextVisit = pit.SafeUntil + Pause("Mine.RaidPause");
        State["Held"] = pit.ID;
        // Otherwise Regain could bring back an earlier mine while this one is held.
        State.Remove("Lost");
    }

    /// <summary>The player is driven out; what lay in the mine follows by mail.</summary>
    void Lose(Pit pit, int taker, long time)
    {
        if (IsResident(Me.ID)) return;
        var yield = pit.YieldAt(time);
        int left = (int)(yield.Count - yield.Loss);
        State.Remove("Held");
        string name = Engine.Label.Escape(NameOf(taker));
        // Only a loss to a resident carries its time, by which Regain can find the mail and take
        // it back. A loss to a player is sent as of now and stays.
        My<MailActions>().Send(Loss, $"你的{pit.Kind.Name}被{name}占了。矿工们从后洞溜了出来，挖到的石头一块没落下。",
            left > 0 ? [new(Bag.First(ItemType.MineCoin), left)] : null, sentAt: IsResident(taker) ? time : null);
    }

    void NoteForBoth(Raid raid, Pit pit, bool isWon, int count)
    {
        Note(raid.Type, isWon, raid.Time, pit, raid.Holder, count);
        bool isTaken = isWon && raid.Type == MineOperationType.Occupy;
        // The holder's line mirrors the attacker's: the result is reversed, the opponent is the
        // attacker, and the time is that of the start in both.
        Of<MineActions>(raid.Holder).Note(MineOperationType.Defend, !isWon, raid.Time, pit, Me.ID, count, isTaken);
    }

    /// <summary>A battle that has begun, and the occupation that it is fought against.</summary>
    sealed class Raid(JObject json) : Record(json)
    {
        public MineOperationType Type { get => (MineOperationType)Get(0); set => Set((int)value); }
        public long Time { get => Get(0L); set => Set(value); }
        public int Holder { get => Get(0); set => Set(value); }
        public long StartTime { get => Get(0L); set => Set(value); }
        public int Profit { get => Get(0); set => Set(value); }
    }
}
