/*
 * Rows for kinds of equipment and for the places where they are found. Choosing a kind calls
 * ShowSpecifiedEquip on the panel above the row; if the hero's player has no copy and it can't be
 * built, that panel fills its list with SourcesOf, whose entries EquipGoItem then draws.
 */
using Game;

namespace GameUI;

/// <summary>A kind of equipment that suits the hero; its picture describes it while it is held down.</summary>
public sealed class EquipInfoRecommListItem : ListItem<EquipData>
{
    public EquipmentIcon equipInfo = null!;
    public HeldTip tip = null!;
    public Label level = null!, name = null!, score = null!, ownCount = null!, outputWay = null!;

    public override void RefreshData()
    {
        equipInfo.SetInfo(Info.Preview());
        name.Text = Info.Name;
        level.Text = $"Lv.{Info.HeroLevel}";
        score.Text = $"评分 {Info.MinGearScore}";
        ownCount.Text = $"{UIData.StrColorOrange}{Info.NowAmount}{UIData.StrColorEnd} 件";
        outputWay.Text = Info.OutputWayDesc ?? "";
        // Info is read when the tip opens, not here, so the tip describes the kind that the row
        // holds at that moment.
        tip.Show = () => EquipInfoTipDialog.Show(Info.Preview(), Node);
    }

    public void Choose() => Node.GetAbove<ShowEquipDialog>()!.ShowSpecifiedEquip(Info);
}

/// <summary>Where equipment that can't be made is won: a level, or a place in the city.</summary>
public sealed class EquipGoItem : BaseLoopListItem
{
    /// <summary>The places, by the numbers of the table "EquipDrop".</summary>
    public enum MoveType { Arena = 4, Glory, Altar, Activity, Smithy }

    /// <summary>
    /// Keys run from Arena at 4 up to Smithy at 8, so a 5 in the table gives Glory. Arena and Glory
    /// lead to the same entrance and differ only in name and picture.
    /// </summary>
    static readonly Dictionary<MoveType, Place> places = new()
    {
        [MoveType.Arena] = new("练武台", "arena", static () => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.PVP)),
        [MoveType.Glory] = new("封神台", "ranking", static () => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.PVP)),
        [MoveType.Altar] = new("天鉴", "altar", static () => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Altar)),
        [MoveType.Activity] = new("活动", "activity", AnnouncementDialog.Show),
        [MoveType.Smithy] = new("铁匠铺", "forge", static () => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Enchant)),
    };

    public DropPlaceInfo row = null!;

    /// <summary>
    /// Levels come first, then the other places. A kind without drop data yields levels only; a
    /// number that has no entry in places throws.
    /// </summary>
    public static List<object> SourcesOf(EquipData kind) =>
        [.. DropLevel.Among(kind.DropThisMaps),
            .. (kind.EquipDrop?.MoveTypeNotDungeon ?? []).Select(static type => places[(MoveType)type])];

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        // The list mixes two types: a Place is turned into a row with its own picture and action,
        // and everything else must be a DropLevel or the cast fails.
        if (data is Place place) row.SetData(new() { AtlasName = "icons/feature", SpriteName = place.Icon }, place.Name, "", place.Go);
        else row.SetData((DropLevel)data);
    }

    sealed record Place(string Name, string Icon, Action Go);
}
