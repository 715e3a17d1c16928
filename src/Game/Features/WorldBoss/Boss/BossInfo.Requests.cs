namespace GameClient;

// A visit: Enter, then any number of attempts from Start to BattleOver, and Leave.
public abstract partial class BossInfo
{
    protected abstract GameMode Mode { get; }

    /// <summary>Fetches the team if need be, and how things stand in the field.</summary>
    public void Enter(Action<bool>? onDone) => Mod.GetTeam(hasTeam =>
    {
        if (hasTeam) Ask("Enter", [], onDone, values => StepIn(ServerReply.Read<BossFieldReply>(values)));
        else onDone?.Invoke(false);
    });

    public void Leave(Action<bool>? onDone) => Ask("Leave", [], onDone, _ => StepOut());

    /// <summary>Begins the first attempt, and leads into the room.</summary>
    public override void StartGame(Action<bool>? onDone) => Start(isStarted =>
    {
        if (isStarted) LoadRoom();
        else if (TeamReviveCD > 0) TextTip.Show($"队伍阵亡复活时间 {TeamReviveCD}秒");
        onDone?.Invoke(isStarted);
    });

    /// <summary>Begins an attempt, with one of each buff that the player holds.</summary>
    public virtual void Start(Action<bool>? onDone)
    {
        var held = ModBoss.GetActiveBuffList();
        Ask("Start", [JArray.From(held, static buff => buff.ID)], onDone, reply =>
        {
            DeadTime = 0;
            SetActive(held);
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null);
            OnStarted();
        });
    }

    /// <summary>Ends an attempt with the damage that hasn't been reported yet; the team has to wait from now on.</summary>
    public virtual void BattleOver(long thisDamage, Action<bool>? onDone) => Ask("BattleOver", [thisDamage], onDone, values =>
    {
        var reply = ServerReply.Read<AttemptReply>(values);
        TotalDamage = reply.TotalDamage;
        MyDamage = reply.MyDamage;
        DeadTime = reply.FellAt;
        PlayedTimes = reply.Attempts;
        SetActive([]);
        Tell(Events.Update);
    });

    public void GemRevive(Action<bool>? onDone)
    {
        if (Client.Me.Gem.Amount < GemReviveCost) onDone?.Invoke(false);
        else Ask("GemRevive", [], onDone, reply =>
        {
            DeadTime = 0;
            GemReviveTimes = reply[1].AsInt();
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            Tell(Events.GemRevive);
        });
    }

    /// <summary>Fetches the leaders. Like the next, it is asked in the midst of a fight, which no waiting sign may cover.</summary>
    public void UpdateLeader(Action<bool>? onDone) => AskQuietly("GetLeader", [], onDone, reply =>
    {
        Leader = BossLeaderPlayer.ReadAll<BossLeaderPlayer>(reply[0]);
        LeaderUpdated = _LeaderUpdated = reply[1].AsLong();
        if (Leader.Find(static leader => leader.IsMe) is not { } mine || mine.Ranking == Ranking) return;
        Ranking = mine.Ranking;
        TellRanking();
    });

    /// <summary>Fetches only the damage of those leaders who are known.</summary>
    public void UpdateLeaderDamage(Action<bool>? onDone) =>
        AskQuietly("GetLeaderDamage", [JArray.From(Leader, static leader => leader.PlayerID)], onDone, reply =>
        {
            foreach (var pair in reply[0].AsArray())
                Leader.Find(leader => leader.PlayerID == pair[0].AsString())?.TotalDamage = pair[1].AsLong();
            BossLeaderPlayer.Rank(Leader);
        });

    /// <summary>Counts what the player has dealt by now among the leaders', before the server knows of it.</summary>
    public void CountOwn(long damage)
    {
        Leader.Find(static leader => leader.IsMe)?.TotalDamage = damage;
        BossLeaderPlayer.Rank(Leader);
    }

    /// <summary>Takes what the reply to <see cref="Enter"/> says of the field itself.</summary>
    protected abstract void ReadField(JToken field);

    protected virtual void OnStarted() { }

    protected virtual void LoadRoom()
    {
        Client.Game.SetUp(this, Mode, Mod.Team);
        Client.Game.IsOnline = true;
        InitEnemy();
        Client.Game.StartGame(Data.SceneName);
    }

    void Ask(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask(Mod.ModeName, action, [.. Address, .. parameters], onDone, onSuccess);

    void AskQuietly(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.AskQuietly(Mod.ModeName, action, [.. Address, .. parameters], onDone, onSuccess);

    void StepIn(BossFieldReply reply)
    {
        IsEnter = true;
        LeaderUpdated = reply.LeaderMark;
        ReadField(reply.Field);
        if (reply.Mine is { } mine)
        {
            MyDamage = mine["TotalDamage"].OptLong(0);
            DeadTime = mine["DeadCD"].OptLong(0);
            Ranking = mine["Ranking"].OptInt(0);
            PlayedTimes = mine["PlayedTimes"].OptInt(0);
            GemReviveTimes = mine["GemRevive"].OptInt(0);
            Log.Info($"WS伤害值enter发生改变：{MyDamage}");
        }
        Client.EventMgr.RemoveListener(EventEnum.System_WsClientConnected, OnWsClientConnected);
        Client.EventMgr.AddListener(EventEnum.System_WsClientConnected, OnWsClientConnected);
    }

    void StepOut()
    {
        IsEnter = false;
        Leader = [];
        LeaderUpdated = 0;
        _LeaderUpdated = 0;
        Client.EventMgr.RemoveListener(EventEnum.System_WsClientConnected, OnWsClientConnected);
    }

    // Pushes were lost with the line.
    void OnWsClientConnected(EventEnum _, object[] args)
    {
        if (!IsOpening || !IsOurs) StepOut();
        else ModDataPack.Unasked(() => Enter(isBack =>
        {
            if (!isBack) return;
            TellDamage();
            TellRanking();
            Tell(Events.Leader);
        }));
    }

    void SetActive(List<BossBuff> active)
    {
        ActiveBuffList = active;
        foreach (var buff in ModBoss.GetBuffList())
        {
            buff.IsActive = active.Contains(buff);
            buff.OnNowAmountChange();
        }
    }
}
