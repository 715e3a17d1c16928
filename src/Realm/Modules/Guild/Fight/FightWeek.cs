namespace Realm.Modules;

/// <summary>One week of the fight between guilds as it stands. Players and guilds are kept by their numbers.</summary>
sealed class FightWeek(JObject json) : Record(json)
{
    /// <summary>When it has begun, and up to when it has been played.</summary>
    public long Monday { get => Get(0L); set => Set(value); }
    public long SettledAt { get => Get(0L); set => Set(value); }

    /// <summary>The stage that is fought, or will be next.</summary>
    public GuildAcrossPromotionStage Stage { get => (GuildAcrossPromotionStage)Get(1); set => Set((int)value); }

    /// <summary>The beginning of the day to which <see cref="Roster"/> belongs, and whether its results still count.</summary>
    public long Day { get => Get(0L); set => Set(value); }
    public bool IsDayOpen { get => Get(false); set => Set(value); }

    /// <summary>Those who have signed up on that day.</summary>
    public JObject Roster => Group();
    public Fighter[] Fighters => [.. Roster.Select(static fighter => new Fighter(fighter.AsObject()))];

    /// <summary>For which guild each real player has last signed up in this week: one each, so that nobody is paid twice.</summary>
    public JObject Entrants => Group();

    public Fighter? this[int playerID] => Roster[playerID] is JObject fighter ? new(fighter) : null;

    /// <summary>All guilds are in the first stage; in the later ones only those that have gone on.</summary>
    public bool IsIn(int guildID) => Stage == GuildAcrossPromotionStage.InitFight || Open(Stage, "Guilds")[guildID].IsValid;

    /// <summary>The best first.</summary>
    public Standing[] GuildsIn(GuildAcrossPromotionStage stage) =>
    [
        .. Open(stage, "Guilds").Select(static guild => new Standing(guild.AsObject()))
            .OrderByDescending(static guild => guild.Score).ThenByDescending(static guild => guild.Power),
    ];

    /// <summary>What each has won in all days of a stage, the best first.</summary>
    public Fighter[] PlayersIn(GuildAcrossPromotionStage stage) =>
    [
        .. Open(stage, "Players").Select(static player => new Fighter(player.AsObject()))
            .OrderByDescending(static player => player.WinCount).ThenByDescending(static player => player.Score),
    ];

    public void Enlist(int playerID, int guildID, int power, long time)
    {
        Roster[playerID] = new Fighter(new()) { ID = playerID, Guild = guildID, Power = power, SignUpTime = time }.Json;
        _ = new Fighter(Open(Stage, "Players").OpenObject(playerID)) { ID = playerID, Guild = guildID };
        Admit(guildID);
    }

    public Standing Admit(int guildID) => new(Open(Stage, "Guilds").OpenObject(guildID)) { ID = guildID };

    /// <summary>Lets a battle count for the day and for the stage.</summary>
    public void Count(Fighter fighter, bool isWon, int score)
    {
        foreach (var tally in new[] { fighter, new(Open(Stage, "Players").OpenObject(fighter.ID)) })
        {
            if (isWon) tally.WinCount++;
            else tally.FailCount++;
            tally.Score += score;
        }
    }

    /// <summary>Brings the guilds up to the roster. Only so many of each score, so that a small one can stand up to a large one.</summary>
    public void AddUp(int scorers)
    {
        var teams = Fighters.ToLookup(static fighter => fighter.Guild);
        foreach (var guild in GuildsIn(Stage))
        {
            var team = teams[guild.ID].ToArray();
            guild.Today = team.Select(static fighter => fighter.Score).OrderDescending().Take(scorers).Sum();
            guild.Count = team.Length;
            guild.Power = (int)Math.Min(team.Sum(static fighter => (long)fighter.Power), int.MaxValue);
        }
    }

    JObject Open(GuildAcrossPromotionStage stage, string list) => Group($"{stage}").OpenObject(list);

    internal sealed class Fighter(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }
        public int Guild { get => Get(0); set => Set(value); }
        public int Power { get => Get(0); set => Set(value); }
        public long SignUpTime { get => Get(0L); set => Set(value); }
        public int WinCount { get => Get(0); set => Set(value); }
        public int FailCount { get => Get(0); set => Set(value); }
        public int Score { get => Get(0); set => Set(value); }
    }

    /// <summary>A guild in one stage.</summary>
    internal sealed class Standing(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }

        /// <summary>Its score of the days that are over, and of the one that isn't.</summary>
        public int Earlier { get => Get(0); set => Set(value); }
        public int Today { get => Get(0); set => Set(value); }

        /// <summary>How many it has sent on the latest day, and how strong they are together.</summary>
        public int Count { get => Get(0); set => Set(value); }
        public int Power { get => Get(0); set => Set(value); }

        public int Score => Earlier + Today;
    }
}
