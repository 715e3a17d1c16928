using System.Numerics;

namespace GameClient;

// Who else is in the region of the city where the player is.
public sealed partial class ModFriend
{
    /// <summary>By their numbers, as the last answer had them.</summary>
    public Dictionary<string, TownPlayerInfo> OnlineFriends { get; } = [];
    public Dictionary<string, TownPlayerInfo> OnlineStranger { get; } = [];
    public Dictionary<string, TownPlayerInfo> OfflinePlayers { get; } = [];

    /// <summary>Whether there has been an answer.</summary>
    [NotASetting] public bool MainMenuPlayerInited { get; private set; }

    /// <summary>Tells where the avatar stands, in thousandths.</summary>
    public void UploadPosition(int x, int y, int z, int sceneId) =>
        Client.DataPack.Report(new() { M = "Friend", A = "UploadPosition", P = [new JArray { x, y, z, sceneId }] });

    /// <summary>Asks for so many players at most. Offline ones who are known already aren't sent again.</summary>
    public void FindPlayers(int numberFind, Action<bool>? onDone)
    {
        JArray parameters =
            [numberFind, Ids(OnlineFriends), Ids(OnlineStranger), Ids(OfflinePlayers), GetFriendIds(), (int)Client.Scene.CurrentStayScene];
        Client.DataPack.AskQuietly("Friend", "GetPlayers", parameters, onDone, (TownReply reply) =>
        {
            var kept = reply.Known.Select(id => OfflinePlayers.GetValueOrDefault(id.AsString())).OfType<TownPlayerInfo>().ToArray();
            ForgetTown();
            foreach (var player in Read(reply.Online, true)) (player.IsMyFriend ? OnlineFriends : OnlineStranger)[player.PlayerID] = player;
            foreach (var player in kept.Concat(Read(reply.Offline, false))) OfflinePlayers.TryAdd(player.PlayerID, player);
            MainMenuPlayerInited = true;
        });

        static JArray Ids(Dictionary<string, TownPlayerInfo> players) => JArray.From(players.Keys, static id => id);

        static IEnumerable<TownPlayerInfo> Read(JArray profiles, bool isOnline) =>
            profiles.Select(json => new TownPlayerInfo(json.AsObject()) { isOnline = isOnline }).Where(static one => !one.IsMe);
    }

    void ForgetTown()
    {
        OnlineFriends.Clear();
        OnlineStranger.Clear();
        OfflinePlayers.Clear();
        MainMenuPlayerInited = false;
    }
}

/// <summary>Somebody in the city.</summary>
public sealed class TownPlayerInfo : PlayerInfo
{
    public TownPlayerInfo(JObject json)
    {
        InitInfo(json);
        Place = ReadPlace(json["Position"]);
    }

    /// <summary>Where they stood when they were fetched, if they are online.</summary>
    public Vector3? Place { get; }

    /// <summary>Reads x, y and z in thousandths.</summary>
    public static Vector3? ReadPlace(JToken json) =>
        json is JArray { Count: >= 3 } ? new Vector3(json[0].AsInt(), json[1].AsInt(), json[2].AsInt()) / 1000 : null;
}
