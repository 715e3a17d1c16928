/*
 * Opens screens that show a talent or a piece of equipment and checks that no name stands there
 * alone. Each test brings up its screen with a sample on the signed-in stage, runs it for a
 * second, and leaves the judging to AssertTheyAreTold, which compares the visible texts with the
 * names in the game data.
 */
namespace Game.Tests.Ui;

/// <summary>The frames of qualities differ by color alone, and blue and purple look alike to many a player.</summary>
public sealed class QualityWordsTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(typeof(TalentInfoTipDialog)), InlineData(typeof(DiscardedTalentDialog)), InlineData(typeof(ExchangeTalentNoticeDialog))]
    [InlineData(typeof(ResetHeroTalentNoticeDialog)), InlineData(typeof(ArtifactBoard)), InlineData(typeof(ArtifactDetailsDialog))]
    [InlineData(typeof(ResetTalentNoticeDialog)), InlineData(typeof(TalentRecycleDialog)), InlineData(typeof(EquipInfoTipDialog))]
    [InlineData(typeof(GetEquipDialog)), InlineData(typeof(EquipUpgradeDialog))]
    public void ATalentAndAPieceOfEquipmentSayHowGoodTheyAre(Type screen)
    {
        ScreenSamples.Of(screen)!();
        stage.Run(1);
        AssertTheyAreTold();
    }

    [Fact]
    public void SoDoesTheTalentOfAnArtifactThatIsHeldToBeRead()
    {
        ScreenSamples.Of(typeof(ArtifactInheritDialog))!();
        stage.Run(1);
        UI.Dialog.Node.GetBelow<ArtifactTalentIcons>()!.frames[0].Node.Get<HeldTip>()!.OnPress(new());
        Assert.IsType<SkillInfoTipDialog>(UI.Dialog.CurrentScreen);
        AssertTheyAreTold();
    }

    void AssertTheyAreTold()
    {
        var names = Client.Equip.GetDataList().Select(static piece => piece.Name)
            .Concat(Client.Artifact.Skills.Values.Select(static talent => talent.Skill.Data.Name)).ToHashSet();
        foreach (var talent in Client.Talent) names.Add(talent.Name);
        var texts = stage.Texts().ToList();
        // A text fails here only if it equals a name as a whole; a name within a longer text
        // passes.
        Assert.Empty(texts.Intersect(names));
        // One text with the dot right before a name is enough, such as "X·Name" for the name
        // "Name".
        Assert.Contains(texts, text => names.Any(name => text.Contains($"·{name}")));
    }
}
