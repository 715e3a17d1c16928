/*
 * Puts the artifact dialogs into presentable states for sample pictures. Methods marked SampleOf
 * each show one dialog, mostly through With, which first calls Stock so that a main artifact with
 * drawn talents exists. Dialogs that open from another one are reached by showing that one first
 * and pressing on. The two Sheet methods drive the studio themselves and take several pictures in
 * a row.
 */
namespace Game.Tests.Features;

static class ArtifactSamples
{
    /// <summary>Makes the best artifact the main one, at a level with two talents.</summary>
    static ArtifactInfo Stock()
    {
        // Samples may call this repeatedly, and Result does so twice; once there is a main
        // artifact, it is returned unchanged.
        if (Client.Me.Artifact is { } stocked) return stocked;
        var best = Client.Artifact.GetInfo(1008, 1)!;
        best.SetMain(Assert.True);
        for (int i = 0; i < 3; i++) best.ResetSkill([], Assert.True);
        // The requests above have to be answered before the level is set, or a late reply could
        // overwrite it.
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
        // Stays 500 short of full experience, so that there is still something to feed.
        best.Level.SetValue(12, Client.Artifact.Levels[12].Exp - 500);
        return best;
    }

    static void With(Action show)
    {
        Stock();
        show();
    }

    [SampleOf(typeof(ArtifactBoard))] static void Board() => With(ArtifactBoard.Show);
    [SampleOf(typeof(ArtifactIntensifierDialog))] static void Feed() => With(ArtifactIntensifierDialog.Show);
    [SampleOf(typeof(ArtifactBreachDialog))] static void Breach() => With(ArtifactBreachDialog.Show);
    [SampleOf(typeof(ArtifactChangeSkillDialog))] static void Change() => With(ArtifactChangeSkillDialog.Show);
    [SampleOf(typeof(ResetTalentNoticeDialog))] static void Draw() => With(() => ResetTalentNoticeDialog.Show([0]));
    [SampleOf(typeof(TalentRecycleDialog))] static void Recycle() => With(() => TalentRecycleDialog.Show(0));

    [SampleOf(typeof(SelectTalentQualityDialog))]
    static void Goal()
    {
        With(static () => ResetTalentNoticeDialog.Show([]));
        ScreenSamples.Press<ResetTalentNoticeDialog>(static board => board.OnAutoRefreshClick());
    }

    [SampleOf(typeof(ArtifactInheritDialog))] static void Inherit() =>
        ArtifactInheritDialog.Show(Stock(), Client.Artifact.GetInfo(1002, 1));

    [SampleOf(typeof(ArtifactInheritSelectDialog))]
    static void Select()
    {
        Inherit();
        ScreenSamples.Press<ArtifactInheritDialog>(static dialog => dialog.SelectTarget());
    }

    [SampleOf(typeof(ArtifactInheritConfirmDialog))]
    static void Confirm()
    {
        Inherit();
        ScreenSamples.Press<ArtifactInheritDialog>(static dialog => dialog.OnConfirm());
    }

    [SampleOf(typeof(ArtifactResultDialog))]
    static void Result()
    {
        // A copy set back to level 11 plays the state before the breach, beside the stocked
        // artifact at 12.
        var before = new ArtifactInfo(Stock());
        before.Level.SetLevel(11);
        ArtifactResultDialog.Show(before, Stock());
    }

    [Sheet]
    static void ArtifactModels(Studio studio)
    {
        studio.SignIn();
        ArtifactBoard.Show();
        var waiting = new Queue<ArtifactInfo>(Client.Artifact.GetUsable());
        var board = UI.Dialog.GetBaseUI<ArtifactBoard>(UIType.Menu_Artifact)!;
        board.Every(1, () => { if (waiting.TryDequeue(out var next)) board.UpdateInfo(next); });
        // The board changes every second and a shot comes every 1.05, so each falls a little later
        // after its change. Over nine shots this adds up to less than half a second, and no
        // artifact is skipped.
        studio.Strip(shots: 9, every: 1.05f);
    }

    /// <summary>What players meet more seldom: chosen food and tickets, a failure, and no artifact that could be used.</summary>
    [Sheet]
    static void ArtifactStates(Studio studio)
    {
        var stage = studio.SignIn();
        var best = Stock();
        ArtifactBoard.Show();
        studio.Run(1);
        stage.Press("吞噬");
        stage.Press("一键添加");
        studio.Shoot();
        stage.Escape();
        // Full experience this time, as the breach follows.
        best.Level.SetValue(12, Client.Artifact.Levels[12].Exp);
        ArtifactBreachDialog.Show();
        studio.Run(1);
        stage.Press("+10%");
        studio.Shoot();
        // Null in place of the new artifact shows the failure.
        ArtifactResultDialog.Show(best, null);
        studio.Run(1);
        studio.Shoot();
        stage.Escape();
        stage.Escape();
        foreach (var usable in Client.Artifact.GetUsable()) usable.Remove();
        // The open board learns of the removal only when its data is set again.
        UI.Dialog.GetBaseUI<ArtifactBoard>(UIType.Menu_Artifact)!.SetData();
        studio.Run(1);
        studio.Shoot();
    }
}
