namespace Realm.Modules;

/// <summary>
/// The mines. Each field is a section of the world, and is played on to the present whenever somebody looks at one of its mines.
/// A player's mine whose time is over makes room: it waits in the player's own document until it is emptied.
/// </summary>
[Feature("Mine")]
sealed partial class MineActions : ModuleActions
{
    const int MostOnAPage = 10, MostLogs = 50;
    const string Loss = "矿洞易主", Gone = "这座矿洞已经不归你了";

    public MinePageReply InitInfo(JArray ids)
    {
        if (ids.Count > MostOnAPage || !ids.All(static id => id is JInt)) throw Refusal.WrongRequest("This is no page of mines");
        var own = CatchUp();
        var page = new JObject();
        foreach (var id in ids) page[id.AsInt()] = TellAll(Find(id.AsInt()));
        return new(page, own is null ? [] : Tell(own), State["BattlePoint"].OptInt(0));
    }

    /// <summary>Gives the mine with its holder's team.</summary>
    public JArray GetDetailInfo(int id) => [TellAll(Find(id))];

    public JArray GetTeam() => [State["Team"].OptArray().Copy(), State["Pet"].Copy()];

    public void SetTeam(JArray heroes, JArray comboSkills, int power, JToken pet)
    {
        Teams.CheckHeroes(heroes);
        State["Pet"] = Teams.FindPet(pet) is null ? new JNull() : new JObject { ["ID"] = pet["ID"], ["Index"] = pet["Index"] };
        State["Team"] = heroes.Copy();
        State["BattlePoint"] = power;
    }

    /// <summary>Never changes who defends. The power is only told back to the game; raids go by the heroes themselves.</summary>
    public void SyncInfo(JArray heroes, JArray comboSkills, int power, JToken pet)
    {
        if (heroes.ToString() == State["Team"].ToString()) State["BattlePoint"] = power;
    }

    /// <summary>Gives the player's log. A defence counts as held only when the battle must be over.</summary>
    public JArray GetLog()
    {
        CatchUp();
        return [new JArray(Logs.Where(line => !MayStillBeLost(line)).Select(static line => line.Copy()))];
    }

    public HarvestReply GetOccupyReward()
    {
        var own = CatchUp();
        Check(own is not null, Gone);
        var yield = own.YieldAt(Now);
        Check(yield.Count > 0, "当前无资源可收取");
        own.LastRewardTime = own.Since + (Math.Min(Now, own.EndTime) - own.Since) / 60 * 60; // a minute that has begun isn't lost
        if (own.EndTime < Now) State.Remove("Ended"); // by a clock that ran ahead it may have ended too early
        int collected = Earn(yield.Count - yield.Loss);
        return new(Coins, own.LastRewardTime, own.RobCount, collected, yield.Loss);
    }

    /// <summary>Gives the player's coins, with what lay in the mine.</summary>
    public JArray Abandon(int id)
    {
        var own = FindOwn(id);
        var yield = own.YieldAt(Now);
        Earn(yield.Count - yield.Loss);
        Free(own, Now);
        State.Remove("Ended");
        State.Remove("Held");
        return [Coins];
    }

    public ProtectionReply UseProtect(int id, int count)
    {
        var own = FindOwn(id);
        Check(Now <= own.EndTime, "矿已过期");
        Check(count > 0 && count <= Tables.Number("Mine.MaxUseProtectCount") - own.ProtectCount, "使用次数达到上限");
        Bag.Take(ItemType.ProtectSign, count);
        int minutes = Tables.Find<MineRows.Item>(Bag.First(ItemType.ProtectSign))!.ItemParam!.Value;
        own.ProtectTime = Math.Max(Now, own.SafeUntil) + count * minutes * 60;
        own.ProtectCount += count;
        return new(Bag.AmountOf(ItemType.ProtectSign), own.ProtectCount, own.ProtectTime);
    }

    JObject State => Me["_Mine"];
    JArray Logs => Me.List("_MineLog");
    TeamActions Teams => My<TeamActions>();
    int Coins => Bag.AmountOf(ItemType.MineCoin);
    JArray Defenders => State["Team"] as JArray ?? Teams.UsualHeroes;

    Pit FindOwn(int id) => CatchUp() is { } own && own.ID == id ? own : throw Refusal.Because(Gone);

    bool MayStillBeLost(JToken line) => line["Type"].AsInt() == (int)MineOperationType.Defend && line["Win"].AsBool()
        && Now - line["Time"].AsLong() <= Tables.Number("Game.TimeLimit");

    int Earn(long coins)
    {
        Bag.Give(ItemType.MineCoin, (int)coins);
        return (int)coins;
    }

    JObject Tell(Pit pit)
    {
        var told = pit.Json.Copy().AsObject();
        told.Remove(nameof(Pit.NextVisit));
        told.Remove(nameof(Pit.Raider));
        if (!pit.IsLockedFor(Me.ID, Now)) told.Remove(nameof(Pit.LockTime));
        told["Level"] = pit.Place.Level;
        if (!pit.IsFree) told["Player"] = ProfileOf(pit.Holder);
        return told;
    }

    JObject TellAll(Pit pit)
    {
        var told = Tell(pit);
        if (pit.IsFree) return told;
        var rival = Of<MineActions>(pit.Holder).ShowDefenders();
        foreach (string key in (string[])["Team", "Pet", "ComboSkill", "Buff"]) told[key] = rival[key].Copy();
        return told;
    }

    JObject ShowDefenders() => State["Team"] is JArray ? Teams.Show(Defenders, State["Pet"]) : Teams.Show();

    /// <summary>A line takes the place of the one that told of the same fight. Residents keep no log.</summary>
    void Note(MineOperationType type, bool isWon, long time, Pit pit, int other = 0, int count = 0, bool isTaken = false)
    {
        if (IsResident(Me.ID)) return;
        if (type == MineOperationType.Defend) Residents.Notice(other, time);
        string fight = $"{(int)type}.{pit.ID}.{other}.{time}"; // as IsRaidToCome reads it
        int told = Logs.ToList().FindIndex(line => line["Fight"].AsString() == fight);
        if (told >= 0) Logs.RemoveAt(told);
        Logs.Add(new JObject
        {
            ["Fight"] = fight, ["Type"] = (int)type, ["Win"] = isWon, ["Time"] = time, ["Level"] = pit.Place.Level, ["Count"] = count,
            ["Nickname"] = other == 0 ? "" : NameOf(other), ["IsTaken"] = isTaken,
        });
        Logs.KeepLatest(MostLogs);
    }
}
