/*
 * Draws one entry in the board's list of heroes and tells the board when it is chosen. The list
 * hands over a HeroData, from which the item keeps the player's HeroInfo; RefreshData then redraws
 * from that alone.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>One of the player's heroes at the side of the character board; a click brings it on.</summary>
public sealed class HeroIconItem : BaseLoopListItem
{
    HeroInfo data = null!;

    public HeroFace heroIcon = null!;
    public Label heroLevel = null!;
    public RankStars stars = null!;
    public Node togHero = null!;
    public CommonRedPoint redPoint = null!;

    public override void OnSetItemData(int index, object obj)
    {
        base.OnSetItemData(index, obj);
        // Relies on the list holding just heroes that the player owns, as MyInfo is null for
        // others; the board fills it from GetOwnHeroList.
        data = ((HeroData)obj).MyInfo!;
        RefreshData();
    }

    public override void RefreshData()
    {
        Node.Name = LayoutParts.TextOf(data.Data.ID);
        heroIcon.SetData(data.Data);
        heroLevel.Write(data.Level);
        stars.StarLayout(data.Rank);
        // Compares with the board's hero, so the items have to be refreshed after that one
        // changes; SetInfo does so through RefreshItemData.
        togHero.Active = data == CharacterBoard.ShowHeroInfo;
        Node.GetOrAdd<FocusItem>().IsChosen = togHero.Active;
        redPoint.SetData(data.NotifyMark);
    }

    public void Choose() => Node.GetAbove<CharacterBoard>()!.SetInfo(data, false);
}
