namespace GameUI;

/// <summary>The skills that a hero has together with others.</summary>
public sealed class HeroDestinyDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ComboSkills, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Character/ComboSkill/HeroDestinyDialog"])
        { IsOnCloseClear = true };

    public LoopListContent content = null!;

    public static void Show(HeroData hero)
    {
        if (hero.GetComboSkillDatas().Count == 0) TextTip.Show("当前英雄暂无宿命数据");
        else UI.Dialog.ShowUI<HeroDestinyDialog>(ThisInfo, dialog => dialog.content.setData(Client.Me.GetComboSkills(hero.ID)));
    }

    public override void ResumeUI()
    {
        base.ResumeUI();
        content.RefreshItemData();
    }
}

/// <summary>One such skill with its heroes.</summary>
public sealed class HeroDestinyItem : BaseLoopListItem
{
    ComboSkillInfo info = null!;

    public Picture imgIcon = null!;
    public Label txtName = null!, txtLevel = null!, txtEffect = null!, lvUpText = null!;
    public Button lvUp = null!;
    public HeroDestinyHeroItem[] heroItems = [];

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (ComboSkillInfo)data;
        RefreshData();
    }

    public override void RefreshData()
    {
        var (isLocked, isFinal) = (!info.Data.HasAllHero, info.Level.IsFinalMaxLevel);
        heroItems.ShowEach(info.Data.GetHeroDatas(), static (item, hero) => item.SetData(hero));
        imgIcon.Show(info.Skill.Data.Icon);
        imgIcon.Grey = isLocked;
        (txtName.Text, txtEffect.Text) = (info.Skill.Data.Name, info.Skill.GetDescription());
        txtLevel.Text = isLocked ? "" : isFinal ? $"Lv.{info.Level - 1} (max)" : $"Lv.{info.Level}";
        lvUpText.Text = isLocked ? "未解锁" : "升 级";
        lvUp.SetGrey(isLocked || isFinal);
    }

    public void ShowComboSkillLvUp()
    {
        if (!info.Data.HasAllHero) TextTip.Show("请解锁相关仙缘英雄");
        else if (info.Level.IsFinalMaxLevel) TextTip.Show("当前仙缘等级已最大");
        else ComboSkillLvUpDialog.Show(info);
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
        face.SetData(data = hero);
        txtName.Text = hero.NameColored;
    }

    protected override void OnCreate() =>
        Node.GetOrAdd<HeldTip>().Show = () => HeroInfoTipDialog.Show(new EnemyDef(data.MyInfo ?? data.CreateHeroInfo()), Node);
}
