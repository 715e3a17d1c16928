/*
 * Presents heroes who have joined, one after another, on a single board. Show puts each in the
 * queue that ArrivalBoard keeps; its SetData hands the first to Present, and GetHeroButtonOK drops
 * that one and goes on to the next, closing the board when none is left.
 */
namespace GameUI;

/// <summary>A hero who has joined steps out of the light.</summary>
public sealed class GetHeroBoard : ArrivalBoard<OnUIGetData>
{
    const string StonesUse = "个（精魄可用于经脉升级和天赋洗炼）";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetHeroBoard, ["UI/Dialog/Altar/GetHeroBoard"]) { SortIndex = 0 };

    public Label labCareer = null!;
    public Picture sprCareerIcon = null!;
    public RankStars stars = null!;

    public static GetHeroBoard? instance => UI.Dialog.GetBaseUI<GetHeroBoard>(ThisInfo.Type);

    /// <summary>The item is what a hero turned into whom the player had already.</summary>
    public static void Show(HeroData hero, ItemAmount? item)
    {
        showOnUiGetDatas.Enqueue(new(hero, item));
        // A working board reaches the newcomer through the queue. The entry goes in before the
        // board opens, because SetData closes it on an empty queue.
        if (instance is not { IsWorking: true }) UI.Dialog.ShowUI<GetHeroBoard>(ThisInfo);
    }

    protected override void Present(OnUIGetData newcomer)
    {
        var (hero, item) = newcomer;
        labHeroName.Text = hero.Name;
        labCareer.Text = $"{hero.EthincName} · {hero.Career!.Name}";
        labLine.Text = hero.Description;
        labTip.Text = DescribeStones(hero, item);
        sprCareerIcon.Show(hero.Career.Icon);
        stars.StarLayout(hero.InitRank);
        // Comes last: it hides goInfo, with the texts just written, until the figure stands.
        Reveal(hero.Model);
    }

    /// <summary>
    /// A converted hero is told with the item's amount; otherwise the stones come from the rank of
    /// the player's own hero. Without such a hero they count as 0, and the tip stays empty.
    /// </summary>
    static string DescribeStones(HeroData hero, ItemAmount? item)
    {
        if (item is not null) return $"已拥有此英雄，{hero.InitRank}星英雄转化为精魄{item.Amount}{StonesUse}";
        int stones = hero.MyInfo?.Rank.Data.SoulStoneReward ?? 0;
        return stones > 0 ? $"恭喜召唤出英雄“{hero.Name}”，并获得精魄{stones}{StonesUse}" : "";
    }
}

public sealed record OnUIGetData(HeroData heroData, ItemAmount? itemInfo);
