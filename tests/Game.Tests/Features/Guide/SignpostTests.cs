namespace Game.Tests.Features.Guide;

public sealed class SignpostTests
{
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
}
