using System.Collections;

namespace GameUI;

/// <summary>
/// The panel of the character board on which the player chooses what a hero wears in one place: among their own pieces, or among
/// the kinds that suit the hero, each of which leads to the player's copies of it, to the smithy or to where it is found.
/// </summary>
public sealed class ShowEquipDialog : Component
{
    public const string ITEM_NAME = "UI/Dialog/Character/Character/EquipList";

    const int Own = 0, Recommended = 1;

    HeroInfo mHeroInfo = null!;
    int mEquipIndex;

    public TabBar sections = null!;
    public LoopListContent content = null!;
    public Label labTitle = null!, labAttributes = null!, labNothing = null!;
    public Node NoEquipIcon = null!, BtnBuildEquip = null!;

    /// <summary>The piece that is marked in the list.</summary>
    [NotASetting] public EquipInfo? mSelectEquipInfo { get; private set; }

    /// <summary>The recommended kind that was opened.</summary>
    [NotASetting] public EquipData? mSelectEquip { get; private set; }

    /// <summary>
    /// What to go on with: to wear the marked piece unless the hero does already, else to mark one, or without any to see what would suit
    /// the hero.
    /// </summary>
    public Node NextStep => mSelectEquipInfo is { } marked && marked.Hero != mHeroInfo ? BtnBuildEquip
        : content.GetItem(0)?.Node ?? sections[Recommended].Node;

    public void SetData(HeroInfo info, int eqIndex)
    {
        mHeroInfo = info;
        mEquipIndex = eqIndex;
        labTitle.Text = Client.Equip.typeList[eqIndex].Name;
        ShowSection(Own);
    }

    /// <summary>For the same hero it stays on its page.</summary>
    public void SwitchEquipData(HeroInfo hero)
    {
        if (hero != mHeroInfo) SetData(hero, mEquipIndex);
        else content.RefreshItemData();
    }

    public void ShowSection(int section)
    {
        sections.Current = section;
        mSelectEquip = null;
        if (section == Own) ShowOwnEquip(mHeroInfo.GetOwnEquips(mEquipIndex));
        else Fill(ListItemName.EquipInfoRecommListItem, RecommendedKinds(), "还没有适合这位英雄的装备");
    }

    public void ShowSpecifiedEquip(EquipData kind)
    {
        var copies = mHeroInfo.GetOwnEquips(mEquipIndex).FindAll(piece => piece.Data == kind);
        if (copies.Count == 0 && kind.CanBuild)
        {
            EquipBoard.Show(kind);
            return;
        }
        mSelectEquip = kind;
        if (copies.Count > 0) ShowOwnEquip(copies);
        else Fill(ListItemName.EquipGoItem, EquipGoItem.SourcesOf(kind), kind.NoBuildDesc ?? "");
    }

    public void Select(EquipInfo? piece)
    {
        mSelectEquipInfo = piece;
        labAttributes.Text = piece is null ? "" : $"{piece.TotalAtrr.ToFloat()}{piece.TotalBuff.ToFloat()}".Trim().Replace('\n', '　');
        content.RefreshItemData();
    }

    public void OnEquip()
    {
        if (mSelectEquipInfo is null) TextTip.Show("选择装备后才能装备");
        else if (!mHeroInfo.CanDressedEquip(mSelectEquipInfo.Data)) TextTip.Show("英雄等级不够装备等级");
        else CharacterBoard.instance!.Equip(mSelectEquipInfo);
    }

    public void OnEquipAll() => CharacterBoard.instance!.EquipAll();

    public void BackToAtrr()
    {
        if (mSelectEquip is null) CharacterBoard.instance!.BackToHeroAttr();
        else ShowSection(Recommended);
    }

    void ShowOwnEquip(List<EquipInfo> pieces)
    {
        Fill(ListItemName.EquipInfoListItem, pieces, "背包里还没有合适的装备");
        BtnBuildEquip.Active = true;
        Select(pieces.Find(piece => piece == (mHeroInfo.GetRecommondEquip(mEquipIndex) ?? mHeroInfo.Equips[mEquipIndex])));
    }

    void Fill(ListItemName entry, IList entries, string whenEmpty)
    {
        content.item = entry;
        labNothing.Text = whenEmpty;
        NoEquipIcon.Active = entries.Count == 0;
        BtnBuildEquip.Active = false;
        content.setData(entries, false);
        Select(null);
    }

    // Sets lie further apart than the few levels that count as recommended; between two, the last one within reach stands in.
    List<EquipData> RecommendedKinds() => mHeroInfo.GetRecomEquipTypes(mEquipIndex) is { Count: > 0 } kinds ? kinds
        : [.. Client.Equip.GetDataList().Where(kind => kind.EqIndex == mEquipIndex && mHeroInfo.CanDressedEquip(kind)).TakeLast(1)];
}
