/*
 * Puts artifacts of different ratings, at the top level, through the three screens that describe
 * their skills, and measures whether the descriptions stay inside their places. The test combines
 * each rating with the main skills of the kinds that aren't materials, and Look adds whatever
 * sticks out to the shared list of problems. That list is judged at the end, so one run names them
 * together.
 */
namespace Game.Tests.Features;

/// <summary>Whatever an artifact can do has room wherever it is written, in each quality and with the highest numbers.</summary>
public sealed class ArtifactWordsTests
{
    readonly HashSet<string> problems = [];

    [Fact]
    public void EachSkillAndTalentFitsItsPlace()
    {
        using var stage = new SignedInStage();
        int[] skills = [.. Client.Artifact.Datas.Values.Where(static kind => !kind.IsMat).Select(static kind => kind.MainSkillID)];
        ArtifactSkillData[] talents = [.. Client.Artifact.Skills.Values];
        int top = Client.Artifact.Levels.Keys.Max(), shown = 0;
        foreach (var artifact in Client.Artifact.GetUsable().DistinctBy(static artifact => artifact.Data.Rating))
        {
            artifact.Level.SetLevel(top);
            foreach (int skill in skills)
            {
                artifact.MainSkill = new(skill, artifact.Data.Rating, top);
                // The counter runs on across skills and ratings, so the slots go through the
                // talents in turn instead of showing the same first few.
                for (int slot = 0; slot < ArtifactInfo.SKILL_COUNT; slot++) artifact.Skills[slot] = talents[shown++ % talents.Length];
                ArtifactBoard.Show();
                ((ArtifactBoard)UI.Dialog.CurrentScreen!).UpdateInfo(artifact);
                Look(stage);
                ArtifactChangeSkillDialog.Show();
                Look(stage);
                ArtifactDetailsDialog.Show(artifact);
                Look(stage);
                // Clears the stack, so that the next round doesn't open its board on top of this
                // one's dialogs.
                UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
            }
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    void Look(SignedInStage stage)
    {
        stage.Run(0.5f);
        foreach (var line in Studio.Find<SkillLine>(UI.Dialog.CurrentScreen!.Node))
        {
            // Y grows upwards here: a description whose lower edge lies under that of its parent
            // gives a positive number.
            float over = line.Node.Parent!.Rect!.OnScreen.Min.Y - line.txtDesc.Node.Rect!.OnScreen.Min.Y;
            if (over > 0) problems.Add($"{line.Node.Path} reaches {over:0} beyond its place: {line.txtDesc.Text}");
        }
    }
}
