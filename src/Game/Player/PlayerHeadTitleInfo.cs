namespace GameClient;

/// <summary>A title; some can be taken away by other players.</summary>
public sealed class PlayerHeadTitleInfo : HeadDecoration
{
    public PlayerHeadTitleInfo(ItemData item)
    {
        Item = item;
        Icon = item.Icon.Content;
    }

    public ItemData Item { get; }
    public override int ID => Item.ID;
    public override bool CanUse => Item.NowAmount > 0;
    public override string UnlockTip => Item.Story;

    /// <summary>What it adds in battles by being owned. The skill has the number of the one for wearing it with a 1 behind.</summary>
    public BuffInfo? CollectBuff => BuffOf(Item.ItemParam * 10 + 1);

    /// <summary>What it adds when worn, and by being owned, as players read it.</summary>
    public string GetAttrText => BuffOf(Item.ItemParam)?.GetDescription() ?? NoBonus;
    public string GetCollectAttrText => CollectBuff?.GetDescription() ?? NoBonus;

    protected override NotifyMark ParentMark => Client.Player.NewTitleNotify;
    protected override void SaveAll() => Client.Player.SaveTitleIndex();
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
