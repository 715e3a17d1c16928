namespace GameClient;

public enum SoulBadgeUpgradeState { MaxLevel, NoGold, NoMaterial, CanUpgrade }

/// <summary>A soul badge as screens show it.</summary>
public interface ISoulBadgeInfo
{
    NotifyMark? GetNotifyMark();
    bool GetIsUnlock();
    bool GetIsMaxLevel();
    int GetBadgeLevel();
    string GetBadgeName();
    string GetSpriteName();
    string GetAtlasName();
    List<IBadgeAttributeDescInfo> GetBaseAttribute();
    List<IBadgeAttributeDescInfo> GetExtraAttribute();
    List<IBadgeAttributeDescInfo> GetUpgradeAttrubute();
    List<ItemAmount>? GetLevelUpMaterialList();
    int GetCostGold();
    void GetUpgrade(Action<bool>? onDone);
    int GetBadgeType();
    SoulBadgeUpgradeState GetState();
}

/// <summary>A hero's soul badge.</summary>
public sealed class SoulBadgeInfo : ISoulBadgeInfo
{
    public SoulBadgeInfo(HeroInfo hero, int level)
    {
        (Hero, Level, CareerId) = (hero, level, hero.Data.Career!.ID);
        Data = Client.SoulBadge.GetData(CareerId, level)!;
    }

    public HeroInfo Hero { get; }
    public int CareerId { get; }

    /// <summary>0 while it is locked.</summary>
    public int Level { get; private set; }

    /// <summary>What it adds at its level; at 0 what it will add first.</summary>
    public SoulBadgeData Data { get; private set; }

    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled { get => NotifyMark is not null; set { } } // no dots before its rules are written

    public NotifyMark? GetNotifyMark() => NotifyMark;
    public bool GetIsUnlock() => Level != 0;
    public bool GetIsMaxLevel() => Level >= Client.SoulBadge.MaxLevel;
    public int GetBadgeLevel() => Level;
    public int GetBadgeType() => Data.BadgeType;
    public string GetBadgeName() => Data.Name;
    public string GetSpriteName() => Data.Icon.SpriteName;
    public string GetAtlasName() => Data.Icon.AtlasName;

    /// <summary>What the next level takes; null behind the last.</summary>
    public SoulBadgeMaterial? GetUpdradeMaterial() => Client.SoulBadge.GetUpdradeMaterial(Level + 1);
    public List<ItemAmount>? GetLevelUpMaterialList() => GetUpdradeMaterial()?.Materials;
    public int GetCostGold() => GetUpdradeMaterial()?.GoldAmount ?? 0;

    public SoulBadgeUpgradeState GetState() => throw new NotImplementedException();

    /// <summary>The lines of the five primary attributes, of the extra ones around its level, and of all at its level.</summary>
    public List<IBadgeAttributeDescInfo> GetBaseAttribute() => throw new NotImplementedException();
    public List<IBadgeAttributeDescInfo> GetExtraAttribute() => Client.SoulBadge.GetExtraAttr(this);
    public List<IBadgeAttributeDescInfo> GetUpgradeAttrubute() => throw new NotImplementedException();

    public void GetUpgrade(Action<bool>? onDone) => Upgrade(onDone);
    public void Upgrade(Action<bool>? onDone) => throw new NotImplementedException();
    public void CheckNotify() => throw new NotImplementedException();
}
