namespace GameUI;

/// <summary>A hero who has joined steps out of the light. Several wait for one another.</summary>
public sealed class GetHeroBoard : DialogUI
{
    const string StonesUse = "个（精魄可用于经脉升级和天赋洗炼）";
    const float GreetingDelay = 2;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetHeroBoard, ["UI/Dialog/Altar/GetHeroBoard"]) { SortIndex = 0 };

    DelayedCall? greeting;

    public BK_AltarShow AltarShow = null!;
    public Label labHeroName = null!, labCareer = null!, labLine = null!, labTip = null!;
    public Picture sprCareerIcon = null!;
    public RankStars stars = null!;
    public Sound audGetHero = null!;

    /// <summary>All that is told of the hero; it comes when the figure stands.</summary>
    public Node goInfo = null!;

    public static GetHeroBoard? instance => UI.Dialog.GetBaseUI<GetHeroBoard>(ThisInfo.Type);

    static Queue<OnUIGetData> showOnUiGetDatas => UI.Dialog.Remember<Queue<OnUIGetData>>();

    /// <summary>The item is what a hero turned into whom the player had already.</summary>
    public static void Show(HeroData hero, ItemAmount? item)
    {
        showOnUiGetDatas.Enqueue(new(hero, item));
        if (instance is not { IsWorking: true }) UI.Dialog.ShowUI<GetHeroBoard>(ThisInfo);
    }

    public override void SetData()
    {
        if (showOnUiGetDatas.TryPeek(out var first)) PlayGetHero(first.heroData, first.itemInfo);
        else CloseScreen();
    }

    public void GetHeroButtonOK()
    {
        showOnUiGetDatas.TryDequeue(out _);
        SetData();
    }

    public override void CloseScreen()
    {
        showOnUiGetDatas.Clear();
        base.CloseScreen();
    }

    /// <summary>The back key first ends the wait, then goes on.</summary>
    public void Skip() => AltarShow.ShowEndEffect();

    void PlayGetHero(HeroData hero, ItemAmount? item)
    {
        greeting?.Cancel();
        goInfo.Active = false;
        (labHeroName.Text, labCareer.Text, labLine.Text) = (hero.Name, $"{hero.EthincName} · {hero.Career!.Name}", hero.Description);
        labTip.Text = DescribeStones(hero, item);
        sprCareerIcon.Show(hero.Career.Icon);
        stars.StarLayout(hero.InitRank);
        AudioController.Instance?.PlayShotAudio(audGetHero);
        AltarShow.ShowHero(hero.Model, () =>
        {
            goInfo.Active = true;
            greeting = After(GreetingDelay, () => AltarShow.figure.Perform("greet"));
        });
    }

    static string DescribeStones(HeroData hero, ItemAmount? item) =>
        item is not null ? $"已拥有此英雄，{hero.InitRank}星英雄转化为精魄{item.Amount}{StonesUse}"
        : hero.MyInfo?.Rank.Data.SoulStoneReward is >= 1 and var stones ? $"恭喜召唤出英雄“{hero.Name}”，并获得精魄{stones}{StonesUse}"
        : "";

    sealed record OnUIGetData(HeroData heroData, ItemAmount? itemInfo);
}
