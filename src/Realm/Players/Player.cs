namespace Realm.Players;

/// <summary>
/// A player's document. Typed views such as <see cref="Profile"/> read and write the same JSON that the game gets
/// at its login; a feature takes its own section by name: <c>player["Hero"]</c>.
/// </summary>
sealed class Player(int id, Database database) : Document(id, database)
{
    public const string SeenSection = "_Seen";
    public const int SeenEvery = 300; // seconds; noting every request would make each of them a write
    const string WeekSection = "_Week"; // the game doesn't get it
    const int LeastWayBack = 3600;

    public int ID => Owner;

    public Profile Profile => new(this["Player"]);

    /// <summary>Counters of the game day; empty again on the next one.</summary>
    public JObject Today => this["Today"];

    /// <summary>Counters of the week; empty again on the next one.</summary>
    public JObject Week => this["Week"];

    /// <summary>When the counters of such a period were last emptied; 0 if that isn't known or never happens.</summary>
    public long BeginningOf(Period period) => period switch
    {
        Period.Day => Today["LoginTime"].OptLong(0),
        Period.Week => this[WeekSection]["Since"].OptLong(0),
        _ => 0,
    };

    /// <summary>The player's "Level" at the end of the day before and, if they came then, its "DailyTask" and "Deeds".</summary>
    public JObject Yesterday => this["_Yesterday"];

    public Deeds Deeds => new(this);

    /// <summary>Where whatever lasts for a while begins anew.</summary>
    public Rounds Rounds => new(this);

    /// <summary>When the player last asked for something, to five minutes.</summary>
    public long LastSeen => this[SeenSection]["Time"].OptLong(0);

    public void NoteSeen(long now)
    {
        if (now >= LastSeen + SeenEvery || now < LastSeen) this[SeenSection]["Time"] = now;
    }

    /// <summary>Begins a new day and week when it is time.</summary>
    public void RollOver(long now, GameCalendar calendar)
    {
        long seen = Today["LoginTime"].OptLong(0), lastDay = calendar.NextDay(seen), nextDay = calendar.NextDay(now);
        // A clock that is put right by a little takes nobody back to yesterday.
        if (now < lastDay && now > lastDay - GameCalendar.Day - LeastWayBack) return;
        // Who sees the day begin finds it new, also when a wrong clock has shown it before: the game has emptied its counters by itself.
        bool isHere = now >= LastSeen && now < LastSeen + 2 * SeenEvery;
        TurnDay(lastDay, nextDay, hasPlayed: seen > 0, isHere);
        if (calendar.NextDay(Today["LoginTime"].OptLong(0)) != nextDay) Today["LoginTime"] = now;
        TurnWeek(GameCalendar.NextWeek(seen), GameCalendar.NextWeek(Today["LoginTime"].AsLong()), now, isHere);
    }

    public void KeepAsYesterday()
    {
        Yesterday["DailyTask"] = Today.OpenObject("DailyTask").Copy();
        Yesterday["Deeds"] = Deeds.Of(Period.Day).Copy();
    }

    void TurnDay(long lastDay, long nextDay, bool hasPlayed, bool isNew)
    {
        if (isNew) Rounds.Forget("Day");
        if (Rounds.TakeUp("Day", DayOf(lastDay), DayOf(nextDay), Today, Yesterday, Deeds.Of(Period.Day), this["_GuildTask"])) return;
        Yesterday.Clear();
        if (hasPlayed) Yesterday["Level"] = Profile.Level;
        if (nextDay <= lastDay + GameCalendar.Day) KeepAsYesterday();
        Today.Clear();
        Deeds.Of(Period.Day).Clear();
    }

    void TurnWeek(long lastWeek, long week, long now, bool isNew)
    {
        JObject[] states = [Week, this[WeekSection], this["RingTask"], Deeds.Of(Period.Week)];
        if (week == lastWeek) return;
        if (isNew) Rounds.Forget("Week");
        if (Rounds.TakeUp("Week", DayOf(lastWeek), DayOf(week), states)) return;
        foreach (var state in states) state.Clear();
        this[WeekSection]["Since"] = now;
    }

    static long DayOf(long time) => time / GameCalendar.Day;
}

/// <summary>What a player shows to others.</summary>
sealed class Profile(JObject json) : Record(json)
{
    public string ID { get => Get(""); set => Set(value); }
    public string Nickname { get => Get(""); set => Set(value); }

    /// <summary>What others call them, who may have chosen no nickname yet; and the same for texts in which tags count.</summary>
    public string Name => PlayerInfo.NameOf(Nickname, ID);
    public string ShownName => Engine.Label.Escape(Name);

    public int AvatarID { get => Get(0); set => Set(value); }

    /// <summary>The icon of the worn frame, the item of the worn title, and the achievements whose honors are worn.</summary>
    public int FrameID { get => Get(0); set => Set(value); }
    public int TitleID { get => Get(0); set => Set(value); }
    public int AchieveNameID { get => Get(-1); set => Set(value); }
    public int AchieveFrameID { get => Get(-1); set => Set(value); }
    public int Honour { get => Get(0); set => Set(value); }

    /// <summary>The hero that stands for the player.</summary>
    public int Role { get => Get(0); set => Set(value); }

    public int Level { get => Get(1); set => Set(value); }
    public int Exp { get => Get(0); set => Set(value); }
    public int AdvancedLevel { get => Get(0); set => Set(value); }
    public int AdvancedExp { get => Get(0); set => Set(value); }

    /// <summary>Of all heroes together, as the game last told.</summary>
    public int BattlePower { get => Get(0); set => Set(value); }

    public int VipLevel { get => Get(0); set => Set(value); }
    public int VipPaidGem { get => Get(0); set => Set(value); }
    public int CashConsume { get => Get(0); set => Set(value); }
    public long CreateAt { get => Get(0L); set => Set(value); }

    /// <summary>Whether they came after some features had moved to later levels.</summary>
    public bool HasLateFeatures { get => Get(false); set => Set(value); }
}
