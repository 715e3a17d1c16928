/*
 * Keeps one hero's badge level with its table row, answers screens about both, and asks for
 * upgrades. Level and Data move together: the constructor sets both, and the reply to Upgrade
 * replaces both before Hero.CalcProperty runs. GetState weighs the next level's price against the
 * player's gold and bag, and the red dot follows its answer. Gold and goods aren't listened to
 * here, so a timer rechecks the dot while it is followed.
 */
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
public sealed class SoulBadgeInfo : RedDotOwner, ISoulBadgeInfo
{
    const float CheckInterval = 2; // seconds; it watches too many goods to listen to all of them

    static readonly SoulBadgeAttrType[] baseAttrs =
        [SoulBadgeAttrType.Life, SoulBadgeAttrType.PArmor, SoulBadgeAttrType.MArmor, SoulBadgeAttrType.PAttack, SoulBadgeAttrType.MAttack];
    /// <summary>
    /// Must stay below baseAttrs: static fields are initialized in the order they are written, and
    /// spreading baseAttrs while still null would throw.
    /// </summary>
    static readonly SoulBadgeAttrType[] allAttrs =
        [.. baseAttrs, SoulBadgeAttrType.ExtraLife, SoulBadgeAttrType.ExtraDamage, SoulBadgeAttrType.ExtraDeDamage];

    /// <summary>
    /// Level 0 stands for a locked badge. The hero needs a career, and that career a row for this
    /// level, as the getters read Data without a null check.
    /// </summary>
    public SoulBadgeInfo(HeroInfo hero, int level)
    {
        Hero = hero;
        Level = level;
        CareerId = hero.Data.Career!.ID;
        Data = Client.SoulBadge.GetData(CareerId, level)!;
    }

    public HeroInfo Hero { get; }
    public int CareerId { get; }

    /// <summary>0 while it is locked.</summary>
    public int Level { get; private set; }

    /// <summary>What it adds at its level; at 0 what it will add first.</summary>
    public SoulBadgeData Data { get; private set; }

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
    /// <summary>
    /// Also 0 when no next level has a price, so 0 alone doesn't mean a free upgrade; GetState
    /// tells them apart.
    /// </summary>
    public int GetCostGold() => GetUpdradeMaterial()?.GoldAmount ?? 0;

    /// <summary>
    /// The first obstacle wins: with 500 gold against a price of 800 it is NoGold, whatever the bag
    /// holds. A level without a price row counts as MaxLevel, and a material without an entry in
    /// the bag as too few.
    /// </summary>
    public SoulBadgeUpgradeState GetState() =>
        GetIsMaxLevel() || GetUpdradeMaterial() is not { } price ? SoulBadgeUpgradeState.MaxLevel
        : Client.Me.Gold.Amount < price.GoldAmount ? SoulBadgeUpgradeState.NoGold
        : price.Materials.Exists(static material =>
            Client.Bag[material.Data.ID] is not { } held || held.Amount < material.Amount) ? SoulBadgeUpgradeState.NoMaterial
        : SoulBadgeUpgradeState.CanUpgrade;

    /// <summary>The lines of the five primary attributes, of the extra ones around its level, and of all at its level.</summary>
    public List<IBadgeAttributeDescInfo> GetBaseAttribute() => GetLines(baseAttrs);
    public List<IBadgeAttributeDescInfo> GetExtraAttribute() => Client.SoulBadge.GetExtraAttr(this);
    public List<IBadgeAttributeDescInfo> GetUpgradeAttrubute() => GetLines(allAttrs);

    public void GetUpgrade(Action<bool>? onDone) => Upgrade(onDone);

    /// <summary>Raises it by a level; the first unlocks it.</summary>
    public void Upgrade(Action<bool>? onDone) =>
        Client.DataPack.Ask("Hero", "UpgradeSoulBadge", [Hero.Data.ID], onDone, (SoulBadgeReply reply) =>
        {
            Level = reply.Level;
            Data = Client.SoulBadge.GetData(CareerId, Level)!;
            Hero.CalcProperty();
            Client.Me.Gold.SetAmount(reply.Gold);
            Client.Bag.ApplyItemAmount(reply.Rows, null);
        });

    public override void CheckNotify() =>
        NotifyMark?.ChangeNotify(Client.SoulBadge.GetFunc() is { Unlocked: true } && GetState() == SoulBadgeUpgradeState.CanUpgrade);

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    /// <summary>
    /// Adding and removing name the same interval and method; change them as a pair.
    /// </summary>
    protected override void Follow(bool isOn)
    {
        if (isOn) Client.Timer.AddUpdateTimer(CheckInterval, CheckNotify);
        else Client.Timer.RemoveUpdateTimer(CheckInterval, CheckNotify);
    }

    /// <summary>
    /// The level comes from Data, not from Level, which is 0 while locked although Data already
    /// holds what comes first.
    /// </summary>
    List<IBadgeAttributeDescInfo> GetLines(SoulBadgeAttrType[] types) => [.. types.Where(IsUseful).Select(type =>
    {
        var line = new SoulBadgeAttr(this, Data.Level, type);
        line.SetValue(Data);
        return line;
    })];

    /// <summary>
    /// Only the two attacks can drop out, each when the hero's useful share of it isn't above 0.
    /// </summary>
    bool IsUseful(SoulBadgeAttrType type) => type switch
    {
        SoulBadgeAttrType.PAttack => Hero.Data.Useful.Attr.PAttack > 0,
        SoulBadgeAttrType.MAttack => Hero.Data.Useful.Attr.MAttack > 0,
        _ => true,
    };
}
