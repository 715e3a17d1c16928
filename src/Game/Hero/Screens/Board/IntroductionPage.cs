namespace GameUI;

/// <summary>Who the hero is: level, career, race and attributes.</summary>
public sealed class IntroductionPage : HeroPage
{
    public RunningNumber level = null!;
    public ProgressBar Exp = null!;
    public Picture career = null!, race = null!;
    public Label labExp = null!, txtCareer = null!, txtEthinc = null!, labStory = null!, attrDetail = null!;
    public AttributeList attribute = null!;
    public Button upgrade = null!;

    public void Upgrade()
    {
        if (Hero.IsUnlocked) CharacterLvUpDialog.Show();
    }

    public void ShowAttribute()
    {
        if (Hero.IsUnlocked) HeroAttrDetailDialog.Show(Hero);
        else CharacterBoard.instance!.ShowHeroSoulStoneDrop();
    }

    public void ShowEthincRule() => HeroEthincRuleDialog.Show();

    protected override void Show(bool isSameHero)
    {
        var data = Hero.Data;
        level.Show(Hero.Level, isSameHero);
        Exp.Value = Hero.Level.Progress;
        labExp.Text = $"{Hero.Level.NowLevelExp}/{Hero.Level.NowLevelMaxExp}";
        career.Show(data.Career!.Icon);
        race.Show(HeroFace.RaceIcon(data));
        txtCareer.Text = data.Career.Name;
        txtEthinc.Text = data.EthincName;
        labStory.Text = data.Story;
        attribute.Show(Hero.BaseAttrBuff.Attr.ToFloat2(), Hero.PlusAttrBuff.Attr.ToFloat2(), isSameHero);
        upgrade.Usable = Hero.IsUnlocked;
        attrDetail.Text = Hero.IsUnlocked ? "详细属性" : "获取途径";
    }
}

/// <summary>Tells which race has the upper hand over which.</summary>
public sealed class HeroEthincRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_HeroEthincRule, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/HeroList/HeroEthincRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<HeroEthincRuleDialog>(ThisInfo);
}

/// <summary>All attributes of a hero, with what talents and equipment add.</summary>
public sealed class HeroAttrDetailDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_HeroAttrDetail, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Character/Character/HeroAttrDetailDialog"]);

    public CommonHeroIconBase heroIcon = null!;
    public CharacterRotate figure = null!;
    public Label Content = null!;

    public static void Show(HeroInfo info) => UI.Dialog.ShowUI<HeroAttrDetailDialog>(ThisInfo, dialog => dialog.UpdateInfo(info));

    public void UpdateInfo(HeroInfo info)
    {
        var (own, plus) = (info.BaseAttrBuff, info.PlusAttrBuff);
        heroIcon.SetData(info);
        figure.ShowSingleHero(info.Data);
        Content.Text = AttributeText.Of(own.Attr.ToFloat2(), own.Buff.ToFloat2(), plus.Attr.ToFloat2(), plus.Buff.ToFloat2());
    }
}
