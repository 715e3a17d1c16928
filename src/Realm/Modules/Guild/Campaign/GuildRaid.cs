namespace Realm.Modules;

/// <summary>One run of a guild through a chapter of its campaign.</summary>
sealed class GuildRaid(JObject json, GameTables tables) : Record(json)
{
    const int MostChestsKept = 50;

    /// <summary>0 before the first run.</summary>
    public int ChapterID { get => Get(0); private set => Set(value); }

    /// <summary>When each level was beaten, in their order.</summary>
    public JArray Beaten => List();

    /// <summary>By the members' numbers. It stays when they leave.</summary>
    public JObject Damage => Group();

    /// <summary>The member who has the present level to themselves, since when, and whether they prepare or fight.</summary>
    public int Holder { get => Get(0); private set => Set(value); }
    public long HeldSince { get => Get(0L); private set => Set(value); }
    public CampaignPrepareState HeldFor { get => (CampaignPrepareState)Get(0); private set => Set((int)value); }

    public Campaign[] Levels => Array.FindAll(tables.All<Campaign>(), level => level.ChapterID == ChapterID);

    /// <summary>Null once all are beaten.</summary>
    public Campaign? Level => Levels.ElementAtOrDefault(Beaten.Count);

    /// <summary>
    /// Which chests they have had. The chests are counted on from run to run, so that nobody has one again whom a wrong clock has shown
    /// later runs.
    /// </summary>
    JObject Opened => Group();
    int ChestsBefore { get => Get(0); set => Set(value); }

    /// <summary>The share of its life that each boss of the present level has lost, by its number.</summary>
    JObject Wounds => Group();

    public void Begin(int chapterID)
    {
        int chests = ChestsBefore + Levels.Length;
        var opened = Opened;
        Json.Clear();
        ChapterID = chapterID;
        ChestsBefore = chests;
        Json[nameof(Opened)] = opened;
    }

    public bool HasOpened(int memberID, int step) => Opened.Get($"{memberID}.{ChestsBefore + step}").IsValid;

    public void NoteOpened(int memberID, int step)
    {
        var chests = Opened.OpenObject(memberID);
        chests[ChestsBefore + step] = true;
        chests.KeepLatest(MostChestsKept);
    }

    /// <summary>Takes over what members have had since from the guild as a wrong clock had it.</summary>
    public void KeepOpened(GuildRaid wrong) => Json[nameof(Opened)] = wrong.Opened.Copy();

    public double LifeOf(int bossID) => 1 - Wounds[bossID].OptDouble(0);

    /// <summary>[[boss, share of life], ...]; empty while nobody has touched them.</summary>
    public JArray ShowLife() =>
        Wounds.Count == 0 ? [] : JArray.From(Level!.Bosses, boss => new JArray { boss.ID, LifeOf(boss.ID) });

    public bool IsHeld(long time) => Holder != 0 && time >= HeldSince
        && time - HeldSince < tables.Number(HeldFor == CampaignPrepareState.InPlay ? "Game.TimeLimit" : "Campaign.Guild.PrepareTimeLimit");

    public void Hold(int memberID, CampaignPrepareState state, long time)
    {
        Holder = memberID;
        HeldFor = state;
        HeldSince = time;
    }

    public void Release(int memberID)
    {
        if (Holder == memberID) Holder = 0;
    }

    /// <summary>Takes shares of the bosses' life, together no more than so much damage. Gives whether the level is beaten.</summary>
    public bool Wound(Func<int, double> shareOf, double mostDamage, long time)
    {
        const double Nothing = 1e-5; // the game reckons with fewer figures
        var level = Level!;
        foreach (var boss in level.Bosses)
        {
            double whole = new HeroGrowth(tables, boss.ID, boss.Level, boss.Rank, boss.Rating, []).Life * level.LifeFactor;
            double share = Math.Clamp(shareOf(boss.ID), 0, Math.Min(LifeOf(boss.ID), Math.Max(0, mostDamage) / whole));
            Wounds[boss.ID] = Math.Min(1, 1 - LifeOf(boss.ID) + share);
            mostDamage -= share * whole;
        }
        if (level.Bosses.Any(boss => LifeOf(boss.ID) > Nothing)) return false;
        Beaten.Add(time);
        Wounds.Clear();
        Holder = 0;
        return true;
    }

    /// <param name="Level">Of those who wait there.</param>
    internal sealed record Campaign(int ID, int ChapterID, int Level, double LifeFactor, int EnterStamina, int RewardPlayerExp,
        int RewardHeroExp, string LevelData, string DropItems) : ILootLevel
    {
        public EnemyDef[] Bosses => field ??=
            [.. new LevelData(JObject.Parse(LevelData)!).Enemies.Where(static enemy => enemy.IsBoss).DistinctBy(static boss => boss.ID)];
    }
}
