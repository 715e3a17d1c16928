/*
 * Lists a hero's shared skills, each with its heroes, and leads on to raising one. Show turns away
 * a hero without such skills; otherwise the player's state of them goes to SetData, which fills
 * the list and lines up the heroes of the first skill. Each HeroDestinyItem draws one skill and,
 * on a click, either says what stands in the way or opens ComboSkillLvUpDialog.
 */
namespace GameUI;

/// <summary>The skills that a hero has together with others.</summary>
public sealed class HeroDestinyDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ComboSkills, [BackGround, "UI/Dialog/Character/ComboSkill/HeroDestinyDialog"]) { IsOnCloseClear = true };

    public LoopListContent content = null!;

    /// <summary>Those of the first skill, side by side.</summary>
    public TeamStage company = null!;

    public static void Show(HeroData hero)
    {
        if (hero.GetComboSkillDatas().Count == 0) TextTip.Show("当前英雄暂无宿命数据");
        else UI.Dialog.ShowUI<HeroDestinyDialog>(ThisInfo, dialog => dialog.SetData(Client.Me.GetComboSkills(hero.ID)));
    }

    /// <summary>
    /// Needs at least one skill, since the line-up is taken from skills[0].
    /// </summary>
    public void SetData(List<ComboSkillInfo> skills)
    {
        content.setData(skills);
        // A hero whom the player lacks gets a HeroInfo made for display, so that the line-up is
        // complete even while the skill is locked.
        company.ShowClose([.. skills[0].Data.GetHeroDatas().Select(static hero => hero.MyInfo ?? hero.CreateHeroInfo())], "greet");
    }

    /// <summary>
    /// Redraws the rows in place, which is enough after a skill was raised: the rows keep their
    /// ComboSkillInfo and read its level again.
    /// </summary>
    public override void Renew() => content.RefreshItemData();
}

/// <summary>One such skill with its heroes.</summary>
public sealed class HeroDestinyItem : ListItem<ComboSkillInfo>
{
    public Picture imgIcon = null!;
    public Label txtName = null!, txtLevel = null!, txtEffect = null!, lvUpText = null!;
    public Button lvUp = null!;
    public HeroDestinyHeroItem[] heroItems = [];

    public override void RefreshData()
    {
        bool isLocked = !Info.Data.HasAllHero;
        bool isFinal = Info.Level.IsFinalMaxLevel;
        heroItems.ShowEach(Info.Data.GetHeroDatas(), static (item, hero) => item.SetData(hero));
        imgIcon.Show(Info.Skill.Data.Icon);
        imgIcon.Grey = isLocked;
        txtName.Text = Info.Skill.Data.Name;
        txtEffect.Text = Info.Skill.GetDescription();
        // The final level counts one more than is displayed: a level of 11 gives Lv.10 (max). A
        // locked skill shows no level at all, even if it has one.
        txtLevel.Text = isLocked ? "" : isFinal ? $"Lv.{Info.Level - 1} (max)" : $"Lv.{Info.Level}";
        lvUpText.Text = isLocked ? "未解锁" : "升 级";
        lvUp.SetGrey(isLocked || isFinal);
    }

    /// <summary>
    /// Tests the same two conditions that grey the button, the lock first, and gives the reason as
    /// a tip.
    /// </summary>
    public void ShowComboSkillLvUp()
    {
        if (!Info.Data.HasAllHero) TextTip.Show("请解锁相关仙缘英雄");
        else if (Info.Level.IsFinalMaxLevel) TextTip.Show("当前仙缘等级已最大");
        else ComboSkillLvUpDialog.Show(Info);
    }
}

/// <summary>One of its heroes, who is described while it is held down.</summary>
public sealed class HeroDestinyHeroItem : Component
{
    HeroData data = null!;

    public HeroFace face = null!;
    public Label txtName = null!;

    public void SetData(HeroData hero)
    {
        data = hero;
        face.SetData(hero);
        txtName.Text = hero.NameColored;
    }

    /// <summary>
    /// Set once, but data is read when the tip opens, so an item that was given another hero
    /// describes the current one.
    /// </summary>
    protected override void OnCreate() =>
        Node.GetOrAdd<HeldTip>().Show = () => HeroInfoTipDialog.Show(new EnemyDef(data.MyInfo ?? data.CreateHeroInfo()), Node);
}
