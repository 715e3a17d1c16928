/*
 * Opens the details pages of a hero, a pet and an artifact with their sample data and compares
 * what the labels and icons show with that data. Each test calls Open, which runs the sample for a
 * dialog class and then fetches the dialog from UI.Dialog. The expected texts partly rest on
 * values in CharacterSamples, so a change there can break a test here.
 */
namespace Game.Tests.Ui;

public sealed class CharacterPagesTests : IDisposable
{
    readonly Stage stage = new(withGame: true);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The type must be the one under which T's screen opens. First throws if no screen has that
    /// class.
    /// </summary>
    static T Open<T>(UIType type) where T : DialogUI
    {
        ScreenSamples.Open(Screens.All.First(static screen => screen.Class == typeof(T)));
        return UI.Dialog.GetBaseUI<T>(type)!;
    }

    [Fact]
    public void AHeroShowsWhatItHasGrown()
    {
        var page = Open<HeroInfoDetailsDialog>(UIType.Dialog_HeroInfoDetails);
        var hero = page.info!;
        GrowthPlace At(GrowthRow? row, int i) => row!.Places!.Children[i].Get<GrowthPlace>()!;
        // The sample's equipment i carries an upgrade of i * 5: place 0 has 0 and shows nothing,
        // place 1 shows "+5", and place 5 is empty because the sample fills only five.
        Assert.Equal(["", "+5", ""], new[] { 0, 1, 5 }.Select(i => At(page.Equips, i).labAmount!.Text));
        Assert.Equal((true, false), (At(page.Equips, 4).sprIcon!.Enabled, At(page.Equips, 5).sprIcon!.Enabled));
        Assert.Equal(hero.Skills.Select(static skill => !skill.Unlocked), hero.Skills.Select((_, i) => At(page.Skills, i).sprIcon!.Grey));
        Assert.Equal(hero.Talents.Count, page.Talent!.Places!.Children.Count(static place => place.Active));
        hero.Talents.Clear();
        page.SetData(hero);
        // Without talents the whole row hides, not just its places.
        Assert.False(page.Talent.Node.Active);
        page.SetData(null);
        // Null is ignored, so the page keeps the hero it had.
        Assert.Same(hero, page.info);
    }

    [Fact]
    public void AHerosSheetListsAllAttributesByTheirUsualNames()
    {
        var table = Open<HeroInfoDetailsDialog>(UIType.Dialog_HeroInfoDetails).Attributes;
        table.Show(1, 1, 0, 0);
        Assert.Equal(((PrimaryAttr)1).ToString("{0}") + ((ExtraBuff)1).ToString("{0}"),
            string.Concat(table.Node.Widgets<ExclusiveBasicInfo>().Select(static line => $"{line.txtName.Text}：\n")));
    }

    [Fact]
    public void APetsNameIsNoMarkup()
    {
        var page = Open<PetDetailDialog>(UIType.Dialog_PetDetail);
        // The sample pet's name holds tags, which must reach the labels escaped, or they would
        // format the text.
        string name = Label.Escape("踏雪<b>寻梅</b>");
        Assert.Equal(name, page.TxtName!.Text);
        Assert.StartsWith(name, page.HeroIcon!.labName!.Text);
        Assert.Equal(page.info!.Skills.Count, page.Skills!.Children.Count(static line => line.Active));
        Assert.False(page.ImgEquip!.Enabled || page.ImgAmulet!.Enabled);
        (page.info.EquipmentId, var worn) = (1, Client.Pet.PetEquipDatas[1].Icon);
        page.SetData(page.info);
        Assert.Same(Image.Load($"{worn.AtlasName}/{worn.SpriteName}"), page.ImgEquip.Image);
        page.SetData(new SampleHero("models/hero/HongLing", 1, 1, 1)); // no pet
        Assert.Equal(name, page.TxtName.Text);
    }

    [Fact]
    public void AnArtifactSaysWhenATalentOpens()
    {
        var page = Open<ArtifactDetailsDialog>(UIType.Dialog_ArtifactDetails);
        var info = page.info!;
        // An unlocked slot shows its skill's description, a locked one the level that opens it.
        Assert.Equal(Enumerable.Range(0, 3).Select(slot =>
            info.IsSkillUnlock(slot) ? info.Skills[slot]!.Skill.GetDescription() : $"升级至{info.GetUnLockLevel(slot)}级后解锁该天赋槽"),
            page.Talent.Select(static line => line.txtDesc!.Text));
        Assert.False(page.Talent[2].txtName!.Node.Active);
    }
}
