/*
 * Draws one entry of the hero list and handles a click on it. RefreshData fills what owned and
 * missing heroes have in common, then branches on MyInfo: ShowGrowth for the player's own,
 * ShowSoulStones for the others. Choose opens the hero's page through the board, or asks for the
 * price if the hero can be summoned. Summon then unlocks the hero and updates the board's list.
 */
using System.Globalization;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A hero in the list: how far the player's own has come, or how many soul stones are still missing.</summary>
public sealed class HeroInfoItem : ListItem<HeroData>
{
    /// <summary>All of it; an entry that only fills a line shows nothing.</summary>
    public Node infos = null!;

    public HeroFace face = null!;
    public Picture career = null!, badge = null!;
    public Label heroName = null!, careerName = null!, level = null!, battlePower = null!, chipText = null!;
    public RankStars stars = null!;
    public ProgressBar chipBar = null!;
    public EquipmentIcon[] equips = [];
    public CommonRedPoint redPoint = null!;

    /// <summary>What is shown of a hero that the player has, of one that they haven't, and of one that they can summon.</summary>
    public Node has = null!, chip = null!, goLight = null!;

    HeroListBoard Board => Node.GetAbove<HeroListBoard>()!;

    protected override string? KnownAs => Info is null ? null : LayoutParts.TextOf(Info.ID);

    public override void RefreshData()
    {
        // The list holds null entries that pad a line. Everything below needs a hero, so such an
        // entry is hidden and left.
        infos.Active = Info is not null;
        if (Info is null) return;
        var mine = Info.MyInfo;
        face.SetData(Info);
        career.Show(Info.Career!.Icon);
        careerName.Text = Info.Career.Name;
        // For a hero not owned the suffix is null, which adds nothing to the name.
        heroName.Text = Info.NameColored + mine?.Rating.Data.ColoredSuffix;
        stars.StarLayout(mine?.Rank ?? Info.InitRank);
        has.Active = mine is not null;
        chip.Active = mine is null;
        goLight.Active = Info.CanBeUnlocked;
        redPoint.SetData(mine?.NotifyMark ?? Info.NotifyMark);
        // Marks the hero that the board says the player has gone on to, for moving by keys.
        infos.GetOrAdd<FocusItem>().IsChosen = Info == Board.GoneOnTo;
        if (mine is not null) ShowGrowth(mine);
        else ShowSoulStones(Info);
    }

    public void Choose()
    {
        if (Info is not { } hero) return;
        if (!hero.CanBeUnlocked) Board.Open(hero);
        else NoticeTip.Show(NoticeTipData.Price($"花费{hero.UnlockGoldCost}金币召唤英雄：{hero.Name}？", () => Summon(hero), "召唤"));
    }

    static void Summon(HeroData hero)
    {
        // Gold is checked only after the player has agreed to the price; too little leads to the
        // no-gold tip instead of a request.
        if (hero.GetUnlockState() == HeroUnlockState.NoGold) GameUIInterface.ShowNoGoldTip();
        else hero.Unlock(isDone =>
        {
            if (!isDone) return;
            // MyInfo exists only once the unlock has succeeded. It is set before the update, as
            // the board draws its figure and words from ShowHeroInfo.
            CharacterBoard.ShowHeroInfo = hero.MyInfo!;
            HeroListBoard.instance?.UpdateListData();
            GetHeroBoard.Show(hero, null);
        });
    }

    void ShowGrowth(HeroInfo hero)
    {
        level.Text = $"Lv.{hero.Level}";
        // The invariant culture keeps the grouping alike on all devices: 1234567 reads
        // "1,234,567".
        battlePower.Text = hero.BattlePoint.ToString("N0", CultureInfo.InvariantCulture);
        // A badge that is missing or still locked passes null instead of an icon.
        badge.Show(hero.SoulBadge is { } own && own.GetIsUnlock() ? own.Data.Icon : null);
        // Icon i stands for equipment slot i, so hero.Equips needs at least as many entries as
        // there are icons.
        for (int i = 0; i < equips.Length; i++)
        {
            equips[i].SetInfo(hero.Equips[i]);
            equips[i].UpdateEquipState(hero.GetEquipState(i));
        }
    }

    void ShowSoulStones(HeroData hero)
    {
        // With 12 of 30 stones it reads "12/30"; once the hero can be summoned, words replace the
        // count.
        chipText.Text = hero.CanBeUnlocked ? "可召唤" : $"{hero.NowSoulStone}/{hero.UnlockSoulStoneCost}";
        chipBar.Value = hero.UnlockProgress;
    }
}
