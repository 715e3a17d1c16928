namespace GameUI;

/// <summary>The smithy's page of recipes, by the level that a hero needs and by the place where a piece is worn.</summary>
public sealed class SynthesisBoard : Component
{
    public SynthesisInfo Info = null!;
    public ScrollView List = null!;

    /// <summary>A drawer for each place, and a tab for each band of levels with its dot.</summary>
    public SynthesisItem[] items = [];
    public TabBar tagBtn = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Says what it shows when it is opened next.</summary>
    public static void Preselect(int levelIndex, int bodyIndex, int equipID)
    {
        Kept.ShowLevelIndex = levelIndex;
        Kept.ShowBodyIndex = bodyIndex;
        Kept.ShowEquipID = equipID;
    }

    public void SetData()
    {
        var bands = Client.Equip.notifyMarks;
        for (int band = 0; band < tagBtn.Node.Children.Count; band++)
        {
            tagBtn[band].SetShown(band < bands.Count);
            tagBtn[band].Get<CommonRedPoint>()!.SetData(bands.ElementAtOrDefault(band));
        }
        SetEquipListInfo(Math.Clamp(Kept.ShowLevelIndex, 0, bands.Count - 1));
    }

    public void SetEquipListInfo(int band)
    {
        tagBtn.Current = Kept.ShowLevelIndex = band;
        var recipes = Client.Equip.GetDataList().FindAll(equip => equip.SubItems.Count > 0 && ModEquip.BandOf(equip.HeroLevel) == band);
        items.ShowEach([.. Client.Equip.typeList.Values], (drawer, type) => drawer.UpdateInfo(type,
            recipes.FindAll(equip => equip.Type == type), Client.Equip.typeNotifyMarks[band][type.ID], type.EqIndex == Kept.ShowBodyIndex));
        var open = recipes.FindAll(static equip => equip.EqIndex == Kept.ShowBodyIndex);
        Select(open.Find(static equip => equip.ID == Kept.ShowEquipID)
            ?? open.Find(static equip => equip.HasWearer) ?? open.FirstOrDefault());
        if (Info.data is { } chosen) LocalItem(items[chosen.EqIndex]);
    }

    public void Select(EquipData? equip)
    {
        if (equip is not null)
        {
            Kept.ShowBodyIndex = equip.EqIndex;
            Kept.ShowEquipID = equip.ID;
        }
        Info.UpdateInfo(equip);
        foreach (var drawer in items) drawer.Mark(equip);
    }

    /// <summary>Scrolls until a drawer is seen.</summary>
    public void LocalItem(SynthesisItem drawer)
    {
        World.Get<UiSystem>().Layout();
        List.Show(drawer.Node.Rect!);
    }

    sealed class Memory
    {
        public int ShowLevelIndex, ShowBodyIndex, ShowEquipID;
    }
}
