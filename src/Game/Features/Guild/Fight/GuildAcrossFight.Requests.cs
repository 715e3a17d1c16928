namespace GameClient;

public sealed partial class GuildAcrossFight
{
    internal const string Module = "GuildAcross";

    long lastLogTime, lastMyLogTime;

    /// <summary>Fetches how things stand. Who has signed up knows enough to go on meanwhile, and isn't held up.</summary>
    public void InitInfo(Action<bool>? onDone) => InitInfo(GetEnterState() != GuildAcrossFightState.UnSignUp, onDone);

    /// <summary>The same with the ranking, when it is the time for that, for a player who waits for a screen.</summary>
    public void Refresh(Action<bool> onDone) => InitInfo(isQuiet: false, isDone =>
    {
        if (isDone && IsRanked) GetFightLeaderBoard(NowPromotionStage, onDone);
        else onDone(isDone);
    });

    public void SignUp(TeamInfo? team, Action<bool>? onDone)
    {
        if (team is null || GetTimeState() != GuildAcrossFightTimeState.DuringSignUp)
        {
            onDone?.Invoke(false);
            return;
        }
        var comboSkills = JArray.From(Client.Me.GetComboSkills(), static skill => skill.Data.ID);
        JArray entry = [new JArray(team.GetIDList()), comboSkills, team.TotalBattlePoint, team.PetToJson()];
        Client.DataPack.Ask(Module, "SignUp", entry, onDone, _ =>
        {
            SetBattleTeam(team);
            Client.Guild.AcrossFightNotifyMark.ChangeNotify(false);
        });
    }

    /// <summary>Has the realm pick the opponent of the next battle.</summary>
    public void GetEnemyInfo(Action<bool, GuildAcrossPlayerInfo?> onDone)
    {
        var level = GuildAcrossFightInfo;
        if (!CanEnter) onDone(false, null);
        else Client.DataPack.Ask(Module, "Start", null, isDone => onDone(isDone, isDone ? level.EnemyPlayer : null),
            reply => level.EnemyPlayer = RivalInfo.From<GuildAcrossPlayerInfo>(reply[0]));
    }

    public void StartGame(Action<bool>? onDone)
    {
        if (CanEnter) GuildAcrossFightInfo.StartGame(onDone);
        else onDone?.Invoke(false);
    }

    public void GetFightLeaderBoard(GuildAcrossPromotionStage stage, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "GetLeaderBoard", [(int)stage], onDone, reply =>
        {
            RankedStage = stage;
            GuildLeaders = [.. Numbered(reply[0]).Select(static json => new GuildAcrossLeaderInfo(json))];
            PlayerLeaders = [.. Numbered(reply[1]).Select(RivalInfo.From<GuildAcrossPlayerInfo>)];
        });

    /// <summary>Fetches which guild leads in the present stage.</summary>
    public void GetLeader(Action<bool>? onDone) => Client.DataPack.AskQuietly(Module, "GetLeaderBoard", [(int)NowPromotionStage], onDone,
        reply => Leader = Numbered(reply[0]).Select(static json => new GuildAcrossLeaderInfo(json)).FirstOrDefault());

    /// <summary>Both fetch what is new, and give all that is known.</summary>
    public void GetFightLog(Action<bool, List<GuildAcrossFightLog>> onDone) => Client.DataPack.Ask(Module, "GetGuildLog", [lastLogTime],
        isDone => onDone(isDone, FightLogs), reply => lastLogTime = Extend(FightLogs, reply[0].AsArray()));

    public void GetMyFightLog(Action<bool, List<GuildAcrossFightLog>> onDone) => Client.DataPack.Ask(Module, "GetMyLog", [lastMyLogTime],
        isDone => onDone(isDone, MyFightLogs), reply => lastMyLogTime = Extend(MyFightLogs, reply[0].AsArray()));

    internal void InitInfo(bool isQuiet, Action<bool>? onDone)
    {
        GuildAcrossFightInfo.LoseWhatWasLeft();
        if (isQuiet) Client.DataPack.AskQuietly(Module, "InitInfo", null, onDone, (GuildAcrossReply reply) => ReadState(reply));
        else Client.DataPack.Ask(Module, "InitInfo", null, onDone, (GuildAcrossReply reply) => ReadState(reply));
    }

    static IEnumerable<JObject> Numbered(JToken ranking) =>
        ranking.AsArray().Select(static (entry, index) => entry.AsObject().Merge(new() { ["Ranking"] = index + 1 }));

    void ReadState(GuildAcrossReply reply)
    {
        NowStage = reply.Stage;
        ReadOwn(reply.Own ?? []);
        RankedStage = default;
        GuildLeaders = reply.Guilds.ToList(static json => new GuildAcrossLeaderInfo(json.AsObject()));
        JoinedPlayers = [.. reply.Joined.Select(id => guild.GetMember(id.AsString())).OfType<GuildPlayer>()];
        IsObsolete = !reply.IsIn;
    }

    // Another day's team goes with its pet, which alone would pass for a sign-up.
    void ReadOwn(JObject own)
    {
        WinCount = own["WinCount"].OptInt(0);
        MyScore = own["Score"].OptInt(0);
        SignUpTime = own["SignUpTime"].OptLong(0);
        bool isToday = SignUpTime != 0 && StageAt(SignUpTime) == NowStage;
        BattleTeam.LoadHero(isToday ? own["Team"].OptArray() : [], true);
        BattleTeam.LoadPet(isToday ? own["Pet"].GetObject() : null);
    }

    /// <summary>Adds the battles that the log lacks, but for those of former members. Gives the time of its newest.</summary>
    long Extend(List<GuildAcrossFightLog> log, JArray entries)
    {
        long known = NewestOf(log);
        foreach (var entry in entries.Where(entry => entry["Time"].AsLong() > known))
            if (guild.GetMember(entry["PlayerID"].GetString() ?? Client.Me.PlayerID) is { } member) log.Add(new(entry.AsObject(), member));
        log.Sort();
        return NewestOf(log);

        static long NewestOf(List<GuildAcrossFightLog> log) => log is [var newest, ..] ? newest.Time : 0;
    }
}
