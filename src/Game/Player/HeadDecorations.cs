namespace GameClient;

/// <summary>Where a frame comes from.</summary>
public enum HeadFrameType { Default, ItemIcon, Achieve }

/// <summary>A frame around a player's picture, which players collect.</summary>
public sealed partial class PlayerHeadFrameInfo
{
    public PlayerHeadFrameInfo() { }
    public PlayerHeadFrameInfo(int iconID) => (Type, Icon, ID) = (HeadFrameType.Default, Client.Icon[iconID], iconID);
    public PlayerHeadFrameInfo(ItemData item) => (Type, this.item, ID, Icon) = (HeadFrameType.ItemIcon, item, item.ID, item.Icon.Content);
    public PlayerHeadFrameInfo(AchieveData achieve) => (Type, AchieveData, Icon, ID) = (HeadFrameType.Achieve, achieve, achieve.Frame!, achieve.ID);

    public NotifyMark? Notify { get; private set; }
    public HeadFrameType Type { get; set; }
    public SpriteData Icon { get; set; } = new();
    public ItemData? item { get; }
    public AchieveData? AchieveData { get; }

    /// <summary>The number of its icon, item or achievement.</summary>
    public int ID { get; }

    public bool CanUse => throw new NotImplementedException();
    public string UnlockTip => throw new NotImplementedException();

    /// <summary>What it adds in battles.</summary>
    public string GetAttrText => throw new NotImplementedException();

    public bool NotifyEnabled { get => Notify is not null; set => throw new NotImplementedException(); }

    /// <summary>Whether the player has looked at it.</summary>
    public bool Readed { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public void CheckNotify() => throw new NotImplementedException();
}

/// <summary>A title, which players collect; some can be taken away by others.</summary>
public sealed class PlayerHeadTitleInfo(ItemData item)
{
    public NotifyMark? Notify { get; private set; }
    public SpriteData Icon { get; } = item.Icon.Content;
    public ItemData Item { get; } = item;
    public int ID => Item.ID;

    public bool CanUse => Item.NowAmount > 0;
    public string UnlockTip => Item.Story;

    /// <summary>What it adds in battles when worn, and by being owned.</summary>
    public string GetAttrText => throw new NotImplementedException();
    public string GetCollectAttrText => throw new NotImplementedException();

    public bool NotifyEnabled { get => Notify is not null; set => throw new NotImplementedException(); }

    /// <summary>Whether the player has looked at it.</summary>
    public bool Readed { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public void CheckNotify() => throw new NotImplementedException();
}

/// <summary>What the worn title and all titles owned add in battles.</summary>
public sealed class PlayerHeadTitleBuffInfo(BuffInfo? titleBuff, List<BuffInfo> collectTitleBuff)
{
    public BuffInfo? TitleBuff { get; } = titleBuff;
    public List<BuffInfo> CollectTitleBuff { get; } = collectTitleBuff;

    /// <summary>Whether one of them has no skill.</summary>
    public bool IsNullOrEmpty => TitleBuff is { Data.IsNullSkill: true } || CollectTitleBuff.Exists(static buff => buff.Data.IsNullSkill);

    public void ApplySkillAttr(ref PrimaryAttr attr, ref ExtraBuff buff)
    {
        TitleBuff?.ApplySkillAttr(ref attr, ref buff);
        foreach (var collected in CollectTitleBuff) collected.ApplySkillAttr(ref attr, ref buff);
    }
}
