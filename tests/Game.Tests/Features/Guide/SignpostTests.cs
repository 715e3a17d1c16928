/*
 * Checks what the guide's finger may point at and how its words behave beside it. Each test signs
 * in on a stage of its own, opens a screen directly and lets the stage run before it looks, since
 * both the search and the positions depend on what is then on show. Signpost.Find looks a target
 * up by name, Signpost.Point puts finger and words there, and the state that they leave is read
 * from Signpost and StoryGuideDialog.
 */
using System.Numerics;
using OrvPlugin.Focus;

namespace Game.Tests.Features.Guide;

public sealed class SignpostTests
{
    /// <summary>
    /// The label is first proved to be on the screen, so that the null from Find means it was
    /// passed over and not merely missing.
    /// </summary>
    [Theory]
    [InlineData(typeof(GuildBoard), "GuildName")]
    [InlineData(typeof(ArtifactBoard), "ArtifactName")]
    [InlineData(typeof(PetInfoBoard), "PetName")]
    public void WhatOnlyHasTheNameOfAnEntryIsNotTakenForIt(Type screen, string entry)
    {
        using var stage = new SignedInStage();
        ScreenSamples.Of(screen)!();
        stage.Run(1);
        Assert.Contains(UI.Dialog.CurrentScreen!.Node.AllBelow<Label>(), label => label.Node.Name == entry);
        Assert.Null(Signpost.Find(entry));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void NoListOfSourcesIsTakenForTheWayToAChapter(bool isInHandbook)
    {
        const int crystals = 31200;
        using var stage = new SignedInStage();
        if (isInHandbook) EquipmentDialog.Show(false, Client.Item[crystals]!);
        else GetPlaceDialog.Show(Client.Item[crystals]!);
        stage.Run(1);
        var chapters = Studio.Find<DropPlaceInfo>(UI.Dialog.Node).Select(static row => row.sectionInfo.Text).ToList();
        // At least one row must bear a chapter's name, because Assert.All also passes on an empty
        // list.
        Assert.Contains(Client.Campaign.GetAllChapters(CampaignType.Normal), chapter => chapters.Contains(chapter.Name));
        Assert.All(chapters, static name => Assert.Null(Signpost.Find(name)));
    }

    [Fact]
    public void TheWordsComeAlongWhenTheWindowTakesAnotherShape()
    {
        using var stage = new SignedInStage();
        CharacterBoard.Show(Client.Me.GetMyHeros()[0], 0);
        stage.Resize(960, 1080);
        stage.Run(1);
        Signpost.Point(stage.Find("技能"), "招式在这一页。");
        // Point is called only once, before the loop, so each new shape tests whether the words
        // move by themselves. The last size repeats the first, which covers the way back to a
        // narrow window.
        foreach (var size in new[] { (960, 1080), (1920, 1080), (1024, 768), (960, 1080) })
        {
            stage.Resize(size.Item1, size.Item2);
            stage.Run(1);
            var screen = new Bounds(Vector2.Zero, new(size.Item1, size.Item2));
            var slip = StoryGuideDialog.Ins!.Speech.First(static part => part.IsActive).Rect!.OnScreen;
            // The part inside the window has the slip's full area only if nothing sticks out: a
            // slip of 300 by 100 with 30 beyond the edge would give 27000 instead of 30000.
            Assert.Equal(slip.Area, slip.Cut(screen).Area, 1f);
            Assert.False(slip.Contains(Signpost.Target!.Rect!.OnScreen.Center));
        }
    }

    [Theory]
    [InlineData("背包在这儿。", false, false)]
    [InlineData("背包在这儿。", true, false)]
    [InlineData(null, false, true)]
    public void TheBackKeyThatPutsWordsAwayAsksForNothingElse(string? words, bool hasOnlyKeys, bool asks)
    {
        using var stage = new SignedInStage();
        FocusManager.Ins.Enable = hasOnlyKeys;
        TopMidButton.StaysOut = false; // or the key would first fold the drawer
        MainUI.Show();
        stage.Run(1);
        Signpost.Point(Signpost.Find("PackageName")!, words);
        stage.Run(1);
        stage.Escape();
        // In every case the key answers the finger; only without words does the same press also
        // ask the question. With words it takes the second press below.
        Assert.Equal((true, asks), (Signpost.IsAnswered, NoticeTip.IsAsking));
        Signpost.Clear();
        if (!asks) stage.Escape();
        Assert.True(NoticeTip.IsAsking);
    }
}
