namespace GameClient;

// The red dots of equipment that can be made: one for every 20 hero levels, below it one for each kind, below that each piece.
public sealed partial class ModEquip
{
    const int LevelsInBand = 20;

    ItemData? gold;
    bool hasStockChanged;

    public NotifyMark notifyMark { get; } = new();
    public List<NotifyMark> notifyMarks { get; } = [];
    public Dictionary<int, Dictionary<int, NotifyMark>> typeNotifyMarks { get; } = [];

    public static int BandOf(int heroLevel) => (heroLevel - 1) / LevelsInBand;

    /// <summary>Makes them for the equipment of the game data.</summary>
    public void SetNotify()
    {
        int highest = 0;
        foreach (var equip in equipList.Values) highest = Math.Max(highest, equip.HeroLevel); // Max() is slow the first time
        for (int band = 0; band <= BandOf(highest); band++)
        {
            var mark = new NotifyMark();
            mark.SetParentNotify(notifyMark);
            notifyMarks.Add(mark);
            typeNotifyMarks.Add(band, []);
            foreach (var type in typeList.Values)
            {
                var typeMark = new NotifyMark();
                typeMark.SetParentNotify(mark);
                typeNotifyMarks[band].Add(type.ID, typeMark);
            }
        }
    }

    /// <summary>The mark above a piece's own.</summary>
    internal NotifyMark MarkFor(EquipData equip) => typeNotifyMarks[BandOf(equip.HeroLevel)][equip.Type.ID];

    /// <summary>Looks anew at what can be made if gold, materials or heroes have changed. Runs by itself in each frame.</summary>
    public void CheckNotify()
    {
        if (!hasStockChanged) return;
        hasStockChanged = false;
        foreach (var equip in equipList.Values) equip.CheckNotify();
    }

    // Equipment is read while all features are still locked.
    public override void InitEnd()
    {
        OnStockChange();
        Client.FuncMgr.OnFuncOpened += OnStockChange;
    }

    protected override void OnFrame() => CheckNotify();

    // Gold changes all the time, often several times in a frame.
    internal void OnStockChange() => hasStockChanged = true;

    void EnableNotify()
    {
        if (gold is null && (gold = Client.Item.FindItemByType(ItemType.Gold)) is not null) gold.OnAmountChange += OnStockChange;
        foreach (var equip in equipList.Values) equip.NotifyEnable = true;
        Hear(OnStockChange, EventEnum.Hero_GetNewHero, EventEnum.Hero_UpgradeLevel); // who could wear it
        OnStockChange();
    }

    void ResetNotify()
    {
        foreach (var equip in equipList.Values) equip.NotifyEnable = false;
        if (gold is not null) gold.OnAmountChange -= OnStockChange;
        gold = null;
        notifyMark.CleanSub();
        notifyMarks.Clear();
        typeNotifyMarks.Clear();
    }
}
