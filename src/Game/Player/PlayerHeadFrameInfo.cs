/*
 * Describes one head frame, which comes from the default icon, an item or an achievement. The
 * constructor used sets Type, and Type then decides whether the frame can be used and what its
 * unlock tip says. ModPlayer creates the frames and keeps them by ID.
 */
namespace GameClient;

/// <summary>Where a frame comes from.</summary>
public enum HeadFrameType { Default, ItemIcon, Achieve }

/// <summary>A frame around a player's picture.</summary>
public sealed class PlayerHeadFrameInfo : HeadDecoration
{
    public PlayerHeadFrameInfo(int iconID)
    {
        Type = HeadFrameType.Default;
        Icon = Client.Icon[iconID];
        ID = iconID;
    }

    public PlayerHeadFrameInfo(ItemData item)
    {
        Type = HeadFrameType.ItemIcon;
        this.item = item;
        ID = item.ID;
        Icon = item.Icon.Content;
    }

    /// <summary>
    /// ID is the achievement's number while Icon has its own, so a worn FrameID must be matched
    /// with Icon.ID, not with ID.
    /// </summary>
    public PlayerHeadFrameInfo(AchieveData achieve)
    {
        Type = HeadFrameType.Achieve;
        AchieveData = achieve;
        Icon = achieve.Frame;
        ID = achieve.ID;
    }

    public HeadFrameType Type { get; }
    public ItemData? item { get; }
    public AchieveData? AchieveData { get; }

    /// <summary>The number of its icon, item or achievement.</summary>
    public override int ID { get; }

    /// <summary>
    /// The constructors set item or AchieveData to suit Type, which is why the branches may rely on
    /// them not being null.
    /// </summary>
    public override bool CanUse => Type switch
    {
        HeadFrameType.Default => true,
        HeadFrameType.ItemIcon => item!.NowAmount > 0,
        _ => Client.Achieve.AchieveInfo.IsAchieveUnlock(AchieveData!),
    };

    public override string UnlockTip => Type switch
    {
        HeadFrameType.Default => "无获取途径",
        HeadFrameType.ItemIcon => item!.Story,
        _ => $"成就声望达到{AchieveData!.NeedScore}点获得",
    };

    /// <summary>What it adds in battles, and how players read it.</summary>
    public BuffInfo? Buff => BuffOf(item?.ItemParam);
    public string GetAttrText => Buff?.GetDescription() ?? NoBonus;

    protected override NotifyMark ParentMark => Client.Player.NewFrameNotify;
    /// <summary>
    /// Writes the marks of all frames, not just this one's.
    /// </summary>
    protected override void SaveAll() => Client.Player.SaveFrameIndex();
}
