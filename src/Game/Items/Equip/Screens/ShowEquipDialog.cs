/*
 * Lists the hero's pieces for one place and marks one of them, at first the recommended one or
 * else the one worn. SetData remembers the place, so that SwitchEquipData can show another hero's
 * pieces for it. Select keeps the mark and redraws the rows; Equip hands the marked piece to the
 * character board.
 */
namespace GameUI;

/// <summary>The panel of the character board on which the player chooses what a hero wears in one place.</summary>
public sealed class ShowEquipDialog : Component
{
    public const string ITEM_NAME = "UI/Dialog/Character/Character/EquipList";

    int eqIndex;

    public Label labTitle = null!, labAttributes = null!;
    public LoopListContent content = null!;
    public Node goNothing = null!;

    /// <summary>The piece that is marked in the list.</summary>
    [NotASetting] public EquipInfo? mSelectEquipInfo { get; private set; }

    public void SetData(HeroInfo info, int eqIndex)
    {
        this.eqIndex = eqIndex;
        var pieces = info.GetOwnEquips(eqIndex);
        labTitle.Text = Client.Equip.typeList[eqIndex].Name;
        goNothing.Active = pieces.Count == 0;
        // The mark is set before the list is filled, so the new rows find it. It is null if
        // nothing is recommended or worn.
        Select(info.GetRecommondEquip(eqIndex) ?? info.Equips[eqIndex]);
        content.setData(pieces);
    }

    public void SwitchEquipData(HeroInfo hero) => SetData(hero, eqIndex);

    public void Select(EquipInfo? piece)
    {
        mSelectEquipInfo = piece;
        // Line breaks at the ends are trimmed before the inner ones become wide spaces; otherwise
        // the text would end in a blank.
        labAttributes.Text = piece is null ? "" : $"{piece.TotalAtrr.ToFloat()}{piece.TotalBuff.ToFloat()}".Trim().Replace('\n', '　');
        content.RefreshItemData();
    }

    public void Back() => CharacterBoard.instance!.BackToHeroAttr();

    public void Equip()
    {
        if (mSelectEquipInfo is null) TextTip.Show("选择装备后才能装备");
        else CharacterBoard.instance!.Equip(mSelectEquipInfo);
    }
}
