using Engine;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests.Features;

static class ArtifactSamples
{
    /// <summary>Has the realm give the player artifacts of these kinds.</summary>
    public static void Give(params int[] kinds)
    {
        foreach (var item in kinds.Select(kind => Client.Artifact[kind]!.FindRewardData()!))
            Client.DataPack.Ask("RandomPlay", "Give", [item.ID, 1], Assert.True, reply =>
                Client.Bag.ApplyItemAmount(reply[0].AsArray(), [new() { Data = item, Amount = 1 }]));
        Settle();
    }

    static void Settle()
    {
        World.Current.Step(0);
        SignedInStage.AwaitReplies();
    }

    /// <summary>Every kind, the best one as the main one at a level with two talents.</summary>
    static ArtifactInfo Stock()
    {
        if (Client.Me.Artifact is { } stocked) return stocked;
        Give([.. Client.Artifact.Datas.Keys]);
        var best = Client.Artifact.GetInfo(1008, 1)!;
        best.SetMain(Assert.True);
        for (int i = 0; i < 3; i++) best.ResetSkill([], Assert.True);
        Settle();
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
    [SampleOf(typeof(SelectTalentQualityDialog))] static void Goal() => SelectTalentQualityDialog.Show(3, (_, _) => { });
    [SampleOf(typeof(ArtifactInheritDialog))] static void Inherit() =>
        ArtifactInheritDialog.Show(Stock(), Client.Artifact.GetInfo(1002, 1));
    [SampleOf(typeof(ArtifactInheritSelectDialog))] static void Select() => ArtifactInheritSelectDialog.Show(Stock(), null, _ => { });

    [SampleOf(typeof(ArtifactInheritConfirmDialog))]
    static void Confirm() => ArtifactInheritConfirmDialog.Show(Stock(), Client.Artifact.GetInfo(1002, 1)!, () => { });

    [SampleOf(typeof(ArtifactResultDialog))]
    static void Result()
    {
        var before = new ArtifactInfo(Stock());
        before.Level.SetLevel(11);
        ArtifactResultDialog.Show(before, Stock());
    }
}
