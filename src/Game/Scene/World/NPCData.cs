using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>Somebody who stands in the city.</summary>
public sealed class NPCData
{
    readonly string? after;

    public NPCData(SqlReader row)
    {
        NPCID = row.GetValue<int>("ID");
        SceneID = (PortalEnum)row.GetValue<int>("SceneID");
        hero = row.GetNullable<int>("HeroId") is { } id ? Client.Hero[id] : null;
        Description = row.GetValue<string>("Description");
        after = row.GetNullableString("After");
        icon = row.GetNullable<int>("Icon") is { } number ? Client.Icon[number] : null;
        EnType = row.GetNullableString("EntranceType") is { Length: > 0 } kind ? Enum.Parse<EntranceType>(kind) : EntranceType.None;
        Func = row.GetNullableString("Func") is { Length: > 0 } func ? func : null;
        Position = row.Spot("Place", Client.Scene.Regions[SceneID].Ground);
        Turn = row.GetValue<float>("Turn");
    }

    public int NPCID { get; }
    public PortalEnum SceneID { get; }

    /// <summary>Who it is: its name and its figure.</summary>
    public HeroData? hero { get; }

    /// <summary>What it says at first.</summary>
    public string Description { get; }

    /// <summary>What it says now: who leads into a chapter has other worries once the chief there is beaten.</summary>
    public string Words =>
        after is not null && Chapters.Exists(static chapter => chapter.LastCampaign is { ClearRank: > 0 }) ? after : Description;

    public SpriteData? icon { get; }
    public EntranceType EnType { get; }

    /// <summary>The name of the feature that it stands for.</summary>
    public string? Func { get; }

    public Vector3 Position { get; }

    /// <summary>Where it looks, in degrees from straight at the player.</summary>
    public float Turn { get; }

    /// <summary>The chapters that it leads into, of every kind.</summary>
    public List<ChapterData> Chapters { get; } = [];

    public string Name => hero?.Name ?? Description;

    public SystemFunc? GetFunc() => Func is null ? null : Client.FuncMgr.GetFunc(Func);

    public void AddChapter(ChapterData chapter) => Chapters.Add(chapter);
}
