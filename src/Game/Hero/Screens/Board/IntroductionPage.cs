/*
 * Displays the hero's level, experience, career, race, story and attributes, and leads to the
 * dialogs about them. Its buttons serve locked heroes too, but with another outcome: Upgrade gives
 * a hint, and ShowAttribute opens the way to the soul stones instead of the details.
 */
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
        else TextTip.Show("请解锁该英雄");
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
        // Passes isSameHero on so that numbers move just when this hero has grown, not on a change
        // to another one.
        level.Show(Hero.Level, isSameHero);
        Exp.Value = Hero.Level.Progress;
        labExp.Text = LevelBar.ExpOf(Hero.Level);
        career.Show(data.Career!.Icon);
        race.Show(HeroFace.RaceIcon(data));
        txtCareer.Text = data.Career.Name;
        txtEthinc.Text = data.EthincName;
        labStory.Text = data.Story;
        attribute.Show(Hero.BaseAttrBuff.Attr.ToFloat2(), Hero.PlusAttrBuff.Attr.ToFloat2(), isSameHero);
        upgrade.SetGrey(!Hero.IsUnlocked || Hero.Level.IsMaxExp);
        // The label has to follow the same condition as ShowAttribute, which the text announces:
        // details for an unlocked hero, sources of stones for a locked one.
        attrDetail.Text = Hero.IsUnlocked ? "详细属性" : "获取途径";
    }
}
