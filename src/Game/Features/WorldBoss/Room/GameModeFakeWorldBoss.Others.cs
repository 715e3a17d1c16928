namespace Game;

// Who else is in the room. The server names them and their heroes, and nothing more.
public sealed partial class GameModeFakeWorldBoss
{
    const int roomMaxPlayer = 3, playerTeamMember = 5;

    JArray seat = []; // what the server is told of the player when they enter

    /// <summary>By their numbers.</summary>
    public Dictionary<string, OtherBossPlayer> OtherPlayer { get; } = [];

    public string ModeName => mod.ModeName;

    /// <summary>A test battle has no server to tell.</summary>
    public bool IsAlone => worldBossInfo is FakeWorldBossInfo;

    void SendEnterRoomMessage(List<HeroInfo?> team)
    {
        if (IsAlone)
        {
            OnRoomEntered([]);
            return;
        }
        if (!worldBossInfo.IsOpening) return; // the seal has closed during the entrance, and the end is told next
        Client.DataPack.RegisterRPC($"{ModeName}.OnPlayerEnter", args => OnPlayerPush(args, "进入了密境猎魔战场", OnPlayerEnter));
        Client.DataPack.RegisterRPC($"{ModeName}.OnPlayerLeave", args => OnPlayerPush(args, "离开了密境猎魔战场", OnPlayerLeave));
        int representative = team.OfType<HeroInfo>().MaxBy(static hero => hero.Level.Level)!.Data.ID;
        seat = [worldBossInfo.ID, representative, .. team.Select(static hero => (JToken)hero?.Data.ID)];
        Client.DataPack.Ask(ModeName, "EnterRoom", seat, OnAnswer, reply => OnRoomEntered(reply[0].AsArray()));

        void OnAnswer(bool isIn)
        {
            if (isIn || isClosed) return;
            TextTip.Show("未能进入战场");
            UI.Interface.ExitGame(UIBackType.Back);
        }
    }

    void OnRoomEntered(JArray present)
    {
        if (isClosed) return;
        SpawnCharacters(present);
        uiInterface?.ShowPlayUi(true);
        PutCamera();
        if (!IsAlone) Client.EventMgr.AddListener(EventEnum.System_WsClientConnected, OnConnectedAgain);
    }

    // Who came or left meanwhile was told on the lost line.
    void OnConnectedAgain(EventEnum happening, object[] args) =>
        Client.DataPack.AskQuietly(ModeName, "EnterRoom", seat, null, reply =>
        {
            if (isClosed) return;
            var present = reply[0].AsArray();
            var gone = OtherPlayer.Keys.Except(present.Select(static player => player["PlayerID"].AsString()));
            foreach (string id in gone.ToArray()) OnPlayerLeave([id]);
            SpawnOthers(present);
        });

    void LeaveRoom()
    {
        if (IsAlone) return;
        Client.EventMgr.RemoveListener(EventEnum.System_WsClientConnected, OnConnectedAgain);
        string word = ModeName;
        Client.DataPack.Ask(word, "LeaveRoom", [worldBossInfo.ID], StopListening, static _ => Log.Info("离开房间成功"));
        worldBossInfo.Leave(null);

        // Until the answer, pushes may still be on their way.
        void StopListening(bool _)
        {
            Client.DataPack.RemoveRPC($"{word}.OnPlayerEnter");
            Client.DataPack.RemoveRPC($"{word}.OnPlayerLeave");
        }
    }

    void SpawnOthers(JArray present)
    {
        foreach (var player in present.Take(roomMaxPlayer))
            Admit(player["PlayerID"].AsString(), player["PlayerName"].GetString() ?? "", player["HeroInfo"], player["Team"], true);
    }

    /// <param name="handle">Gets the player's number and name, and what follows them.</param>
    void OnPlayerPush(JArray args, string news, Action<JToken[]> handle)
    {
        if (isClosed) return;
        JToken[] player = [.. args.Skip(worldBossInfo.Address.Count)];
        TellRoom(player[1].AsString(), news);
        if (worldBossInfo.Address.Count == 0 || args[0].AsInt() == worldBossInfo.ID) handle(player);
    }

    void OnPlayerEnter(JToken[] player) => Admit(player[0].AsString(), player[1].AsString(), player[2], player[3], false);

    void OnPlayerLeave(JToken[] player)
    {
        if (OtherPlayer.Remove(player[0].AsString(), out var gone)) gone.Leave();
    }

    /// <param name="model">The hero whose rank, rating and level all of the team are shown with.</param>
    void Admit(string id, string name, JToken model, JToken heroes, bool wasThere)
    {
        if (OtherPlayer.Count >= roomMaxPlayer || id == MinePlayer.PlayerId || OtherPlayer.ContainsKey(id)) return;
        var player = OtherPlayer[id] = new(this, id, name, [.. heroes.AsArray().Take(playerTeamMember).Select(TeamOf)]);
        player.TrySpawnNextTeam(wasThere);

        List<HeroInfo?> TeamOf(JToken hero)
        {
            if (hero.GetInt() is not { } number || Client.Hero[number] is null) return [null];
            return [new(number, model["Rank"].AsInt(), model["Rating"].AsInt(), model["Level"].AsInt(), model["Exp"].OptInt(0),
                meridianLevel: 0, stoneInNextLevel: 0, soulBadgeLevel: 0, isCal: true)];
        }
    }

    static void TellRoom(string name, string news) =>
        Client.EventMgr.Send(new ChannelHeard(new BossRoomNews(name, news)) { What = EventEnum.Chat_OnWorldBossMsg });
}
