/*
 * Lets the player choose soul stones for a skill shared by heroes, preview the result and pay for
 * it. SetData takes an intensifier from the skill, and this object holds the choice, the price and
 * the level to come. Each item adds or removes a stone there and passes the resulting state to
 * Accepts, which tells of a refusal and redraws the preview. ComboSkillLvUp sends the choice off,
 * and success fills the dialog anew. ComboSkillCallBackMsg turns the states into words.
 */
namespace GameUI;

/// <summary>Raises a skill of several heroes with soul stones. The bar shows what the chosen ones would bring.</summary>
public sealed class ComboSkillLvUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ComboSkillLvUp, [BackGround, "UI/Dialog/Character/ComboSkill/ComboSkillLvUpDialog"]) { IsOnCloseClear = true };

    ComboSkillIntensifier intensifier = null!;

    public SkillLine skill = null!;
    public LevelBar expBar = null!;
    public LoopListContent content = null!;
    public CostRow spendMoney = null!;
    public Node goNoSoul = null!;

    /// <summary>Those who have it together, side by side.</summary>
    public TeamStage company = null!;

    public static void Show(ComboSkillInfo comboSkillInfo) =>
        UI.Dialog.ShowUI<ComboSkillLvUpDialog>(ThisInfo, dialog => dialog.SetData(comboSkillInfo));

    public void SetData(ComboSkillInfo combo)
    {
        intensifier = combo.GetIntensifier();
        // Uses MyInfo with no substitute, so the player should own all the heroes; HeroDestinyItem
        // checks HasAllHero before it opens this dialog.
        company.ShowClose([.. combo.Data.GetHeroDatas().Select(static hero => hero.MyInfo)], "greet");
        SetUIData();
    }

    public void ComboSkillLvUp() => intensifier.Intensify(isDone =>
    {
        // The answer may arrive after the dialog has been closed and destroyed, when there is
        // nothing left to draw on.
        if (IsDestroyed) return;
        // A failed request brings no reason along, so the intensifier is asked for its state, and
        // Accepts puts that into words.
        if (!isDone) Accepts(intensifier.GetIntensifyState());
        else
        {
            AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
            SetUIData();
        }
    });

    /// <summary>Shows what a step has brought, or tells why it can't be taken.</summary>
    public bool Accepts(ComboSkillIntensifyState state)
    {
        // Redraws even after a refusal, so the display matches the intensifier whether or not the
        // step was taken. The result tells the item if the state was OK.
        ComboSkillCallBackMsg.CheckEnchatState(state, intensifier.NowInfo.Level.NextLevelData);
        ShowOutcome(run: true);
        return state == ComboSkillIntensifyState.OK;
    }

    void SetUIData()
    {
        // The list is filled before the hint and the preview; with no materials at all, goNoSoul
        // appears beside an empty list.
        content.Refill(intensifier.MatList.ToList(), popsUp: true);
        goNoSoul.Active = intensifier.MatList.Count == 0;
        ShowOutcome(run: false);
    }

    void ShowOutcome(bool run)
    {
        var level = intensifier.NowInfo.Level;
        skill.SetData(intensifier.NowInfo.Skill, null);
        spendMoney.SetData(Client.Item.Gold, intensifier.TotalGold);
        // At the final level the number is shown one lower with a full bar: a level of 11 reads as
        // 10 and MAX. Otherwise the bar shows the progress within the level.
        if (level.IsFinalMaxLevel) expBar.Show(level - 1, 1, "MAX", run);
        else expBar.Show(level, level.Progress, $"{level.NowLevelExp}/{level.NowLevelMaxExp}", run);
    }
}

/// <summary>A kind of soul stone to raise it with.</summary>
public sealed class ComboSkillListItem : AmountChoiceItem
{
    /// <summary>
    /// Shared with the intensifier's list, so Add and Remove change the very choice that the dialog
    /// previews.
    /// </summary>
    CIntensifierMat info = null!;

    ComboSkillLvUpDialog Dialog => Node.GetAbove<ComboSkillLvUpDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (CIntensifierMat)data;
        RefreshData();
    }

    public override void RefreshData() => Show(info.Data, info.UsedAmount, info.TotalAmount, info.AddExp);

    protected override bool Add() => Dialog.Accepts(info.Add());
    /// <summary>
    /// The result of Accepts is dropped, as Remove returns nothing; the call still matters for the
    /// message and the new preview.
    /// </summary>
    protected override void Remove() => Dialog.Accepts(info.Remove());
}

/// <summary>What players read when such a skill can't be raised.</summary>
public static class ComboSkillCallBackMsg
{
    const string StarColor = "FF8C00";

    /// <summary>Tells it; the level's data say what the next level needs, null at the last.</summary>
    public static void CheckEnchatState(ComboSkillIntensifyState state, ComboSkillLevelData? levelData)
    {
        // OK says nothing, and missing gold has its own tip. AlreadyMaxLevel has two meanings:
        // with data for a next level, the heroes must first meet its demands; with null, there is
        // no further level. States without a longer wording fall through to the short one.
        if (state == ComboSkillIntensifyState.NoGold) GameUIInterface.ShowNoGoldTip();
        else if (state != ComboSkillIntensifyState.OK) TextTip.Show((state, levelData) switch
        {
            (ComboSkillIntensifyState.AlreadyMaxLevel, { } next) => Needs(next, "品阶：", "，星级："),
            (ComboSkillIntensifyState.AlreadyMaxLevel, null) => "已升级至满级，无法继续升级",
            (ComboSkillIntensifyState.ExpFull, { } next) => Needs(next, "品阶", "，星级："),
            _ => CheckEnchatStateStr(state, levelData),
        });
    }

    /// <summary>The same in short.</summary>
    public static string CheckEnchatStateStr(ComboSkillIntensifyState state, ComboSkillLevelData? levelData) => state switch
    {
        ComboSkillIntensifyState.Locked => "该技能未解锁",
        ComboSkillIntensifyState.AlreadyMaxLevel or ComboSkillIntensifyState.ExpFull when levelData is not null =>
            Needs(levelData, "", " "),
        ComboSkillIntensifyState.AlreadyMaxLevel => "已升级至满级",
        ComboSkillIntensifyState.ExpFull => "升级经验已满",
        ComboSkillIntensifyState.MatUsedOut => "此材料已用完",
        ComboSkillIntensifyState.MatNotUsed => "未添加材料",
        ComboSkillIntensifyState.NoGold => "金币不足",
        _ => "",
    };

    /// <summary>
    /// For level 5 at 3 stars, the text names Lv.5, then the rating in its colours, then 3星 in
    /// StarColor. The two inserts are what differs between the long and the short wording.
    /// </summary>
    static string Needs(ComboSkillLevelData next, string beforeRating, string beforeRank)
    {
        var rating = (HeroRatingData)next.Rating;
        return $"解锁Lv.{next.Level}需要组合英雄全部达到 {beforeRating}{rating.ColoredName}{rating.ColoredSuffix}{beforeRank}"
            + UIData.ColorText($"{next.Rank}星", StarColor);
    }
}
