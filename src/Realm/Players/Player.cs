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

    long nextDay, nextNote;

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

    /// <summary>When the player last asked for something, to five minutes.</summary>
    public long LastSeen => this[SeenSection]["Time"].OptLong(0);

    public void NoteSeen(long now)
    {
        if (now >= nextNote || now < nextNote - SeenEvery) (this[SeenSection]["Time"], nextNote) = (now, now + SeenEvery);
    }

    /// <summary>Begins a new day and week when it is time.</summary>
    public void RollOver(long now, GameCalendar calendar)
    {
        if (IsSameDay()) return;
        long seen = Today["LoginTime"].OptLong(0);
        nextDay = calendar.NextDay(seen);
        if (IsSameDay()) return;
        Yesterday.Clear();
        if (seen > 0) Yesterday["Level"] = Profile.Level;
        if (now < nextDay + GameCalendar.Day) KeepAsYesterday();
        Today.Clear();
        Today["LoginTime"] = now;
        Deeds.Forget(Period.Day);
        if (now >= GameCalendar.NextWeek(seen) || seen >= GameCalendar.NextWeek(now))
        {
            Week.Clear();
            this[WeekSection]["Since"] = now;
            this["RingTask"].Clear();
            Deeds.Forget(Period.Week);
        }
        nextDay = calendar.NextDay(now);

        // Unless the clock was put back by more than a day, which begins one too: the counters are those of a day that hasn't come.
        bool IsSameDay() => now < nextDay && now > nextDay - 2 * GameCalendar.Day;
    }

    public void KeepAsYesterday() =>
        (Yesterday["DailyTask"], Yesterday["Deeds"]) = (Today.OpenObject("DailyTask").Copy(), Deeds.Of(Period.Day).Copy());

    public override void Revert()
    {
        base.Revert();
        nextDay = 0; // the day may have begun in what is now undone
    }
}

/// <summary>What a player shows to others.</summary>
sealed class Profile(JObject json) : Record(json)
{
    public string ID { get => Get(""); set => Set(value); }
    public string Nickname { get => Get(""); set => Set(value); }

    /// <summary>For texts in which tags count.</summary>
    public string ShownName => Engine.Label.Escape(PlayerInfo.NameOf(Nickname, ID));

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
