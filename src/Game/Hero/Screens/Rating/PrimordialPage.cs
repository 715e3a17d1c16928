/*
 * Shows the spirit stones of the hero on the board, what the current rating adds and what the next
 * would add, and starts the rise to it. Show redraws all of this from Hero, and the two actions
 * change the hero. AllEquip sets stones one by one and ends in a refresh of the board;
 * UpgradeRating asks for the gold first, then Raise plays the effect and opens RatingUpDialog.
 */
using System.Globalization;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The hero's spirit: when all its stones are set, the rating can rise.</summary>
public sealed class PrimordialPage : HeroPage
{
    public SpiritIcon[] spiritItems = [];
    public Label attrInfo = null!, rankName = null!, labNext = null!;
    public Picture SpiritMan = null!;
    public CostRow cost = null!;
    public Button BtnEquipALL = null!, upgrade = null!;

    /// <summary>The lights of the ratings lie below it, named after their effects.</summary>
    public Node Effect = null!;

    public Node UpgradeEffect = null!, goCanEquip = null!;

    public void UpgradeRating()
    {
        var hero = Hero;
        int price = Hero.Rating.UpgradeRatingGoldCost;
        switch (hero.Rating.GetUpgradeState())
        {
            // This case has to stay first: cases are tried in order, so a hero not yet summoned
            // gets this answer whatever the upgrade state says.
            case var _ when !hero.IsUnlocked: TextTip.Show("该英雄还未被召唤"); break;
            case HeroRatingUpgradeState.MaxRating: TextTip.Show("英雄已满阶"); break;
            case HeroRatingUpgradeState.NoRuneStone: TextTip.Show("英雄元神镶嵌齐全才可进阶"); break;
            case HeroRatingUpgradeState.NoGold: GameUIInterface.ShowNoGoldTip($"进阶需要花费{price}金币。\n当前金币不足，是否使用摇钱树？"); break;
            default: NoticeTip.Show(NoticeTipData.Price($"进阶需要花费{price}金币，是否确认继续？", () => Raise(hero))); break;
        }
    }

    /// <summary>Sets every stone that can be set. One after the other, since two places may want the same stones.</summary>
    public void AllEquip()
    {
        // The first reason that holds decides. Stones that can be set now go before those that
        // wait for a level, and if all are set already nothing happens.
        if (Hero.Rating.IsMaxRating) TextTip.Show("英雄已满阶");
        else if (Hero.SpiritStones.Exists(static stone => stone.CanEquip)) EquipNext(Hero);
        else if (Hero.SpiritStones.Find(static stone => stone.GetEquipState() == SpiritEquipState.RequireLevel) is { } early)
            TextTip.Show(SpiritEquiptDialog.AskedLevel(early));
        else if (!Hero.EquitAllSpiritStones) TextTip.Show("没有可以镶嵌的元神石");
    }

    public void CheckUpgrade(bool isUpgrade)
    {
        // The tip comes with each redraw while the hero is ready, not just once. At the highest
        // rating both effect and tip stay off, though all stones may be set.
        UpgradeEffect.Active = isUpgrade && !Hero.Rating.IsMaxRating;
        if (UpgradeEffect.Active) TextTip.Show("英雄元神镶嵌齐全，可以进阶");
    }

    protected override void Show(bool isSameHero)
    {
        var rating = Hero.Rating.Data;
        // Null stands for "no next rating". Testing first keeps the lookup from going past the
        // highest one, and DisplayAttr and ShowNext both rely on the null.
        var next = Hero.Rating.IsMaxRating ? null : Client.Hero.Ratings[Hero.Rating + 1];
        spiritItems.ShowEach(Hero.SpiritStones, static (icon, stone) => icon.SetInfo(stone));
        rankName.Text = rating.SpiritName;
        SpiritMan.Show(AtlasManager.UIAtlasName, Hero.Data.IsGirl ? "Frame_BG_SpiritGirl" : "Frame_BG_SpiritBoy");
        foreach (var light in Effect.Children) light.Active = light.Name == $"Eff_YuanShen_{rating.Effect}";
        DisplayAttr(Hero.Data, rating, next);
        ShowNext(next);
        goCanEquip.Active = Hero.SpiritStones.Exists(static stone => stone.CanEquip);
        BtnEquipALL.SetGrey(!goCanEquip.Active);
        CheckUpgrade(Hero.EquitAllSpiritStones);
    }

    static void EquipNext(HeroInfo hero)
    {
        // The search starts over after each success, because a set stone can use up what another
        // place wanted. The board is refreshed once, when no stone is left or one fails. The hero
        // is handed along, so the chain stays with the one it began with.
        if (hero.SpiritStones.Find(static stone => stone.CanEquip) is not { } next) CharacterBoard.Refresh();
        else next.Equip(isDone =>
        {
            if (isDone) EquipNext(hero);
            else CharacterBoard.Refresh();
        });
    }

    /// <summary>
    /// Both states are taken as present only when the rise succeeded. The dialog waits until the
    /// effect has played.
    /// </summary>
    static void Raise(HeroInfo hero) => hero.Rating.UpgradeRating((isDone, before, after) =>
    {
        if (isDone) HeroRatingUpEffect.Play(() => RatingUpDialog.Show(hero, before!, after!));
    });

    /// <summary>What the rating adds to the attributes, and what the next one would.</summary>
    void DisplayAttr(HeroData hero, HeroRatingData now, HeroRatingData? next)
    {
        attrInfo.Text = string.Join('\n',
            Line("基础生命：", rating => hero.Life_b * rating.Life),
            Line("物理攻击：", rating => hero.PAttack_b * rating.PAttack),
            Line("法术攻击：", rating => hero.MAttack_b * rating.MAttack),
            Line("物理护甲：", rating => hero.PArmor_b * rating.PArmor),
            Line("法术护甲：", rating => hero.MArmor_b * rating.MArmor));

        // A base of 100 with factors 1.2 now and 1.5 next gives "120 → 150", the second part in
        // green. Without a next rating, or with an equal gain, only "120" remains.
        string Line(string name, Func<HeroRatingData, float> gain) => name + Number(gain(now))
            + (next is null || gain(next) == gain(now) ? "" : $"{UIData.StrColorDkGreen} → {Number(gain(next))}{UIData.StrColorEnd}");

        static string Number(float value) => value.ToString("0.#", CultureInfo.InvariantCulture);
    }

    void ShowNext(HeroRatingData? next)
    {
        labNext.Text = next is null ? "英雄已满阶" : next.ColoredName + next.ColoredSuffix;
        cost.SetShown(next is not null);
        upgrade.SetGrey(next is null || !Hero.EquitAllSpiritStones);
        cost.SetData(Client.Item.Gold, Hero.Rating.UpgradeRatingGoldCost);
    }
}
