using System.Globalization;
using OrvPlugin.Http;

namespace GameClient;

public enum ServerState { NewServer = 1, Smooth = 2, Full = 3, Repairing = 4 }

/// <summary>A game server of the list.</summary>
public sealed class ServerInfo
{
    public const string Unnamed = "待冠名";

    /// <summary>Its number as players see it.</summary>
    public string ID { get; init; } = "";

    /// <summary>Its number for the services.</summary>
    public string UUID { get; init; } = "";

    public string Name { get; init; } = "";
    public string URL { get; init; } = "";
    public string Tag { get; init; } = "";

    /// <summary>The part of the tag that lists have room for.</summary>
    public string FirstTag => Tag.Split('|')[0];

    public ServerState State { get; init; }

    /// <summary>The player's character there, if there is one.</summary>
    public ServerPlayerInfo? MeInfo { get; init; }

    /// <summary>Its place in the list.</summary>
    public int Index { get; set; } = -1;

    /// <summary>Reads a server of the gate's list; throws when it is malformed.</summary>
    public static ServerInfo Read(JObject json, int index) => new()
    {
        ID = json["id"].AsString(),
        UUID = ReadNumber(json["uuid"].AsString()),
        Name = json["name"].AsString(),
        URL = Address($"{json["ip"].AsString()}:{json["port"].AsString()}"),
        Tag = json["tag"].OptString() is { Length: > 0 } tag ? tag : Unnamed,
        State = json["status"].AsEnum<ServerState>(),
        MeInfo = json["MeInfo"].GetObject() is { } me
            ? new(me["AvatarID"].OptInt(0), me["Level"].OptInt(0), me["VipLevel"].OptInt(0), ReadPicture(me["Avatar"].OptArray()))
            : null,
        Index = index,
    };

    static SpriteData? ReadPicture(JArray names) =>
        names.Count == 2 ? new() { AtlasName = names[0].OptString(), SpriteName = names[1].OptString() } : null;

    // The player's token goes there, so the line is a secured one wherever it leaves this computer.
    static string Address(string place) => ServiceAddress.ForWebSocket("ws://" + place) is null ? "wss://" + place : "ws://" + place;

    static string ReadNumber(string uuid) =>
        int.TryParse(uuid, NumberStyles.None, CultureInfo.InvariantCulture, out _)
            ? uuid
            : throw new JsonException($"A server's number reads \"{uuid}\"");
}

/// <summary>What the list shows of the player's character on a server.</summary>
public sealed record ServerPlayerInfo(int AvatarID, int Level, int VIPLevel, SpriteData? Avatar = null);
