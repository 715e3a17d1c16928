/*
 * Checks the wording of rule dialogs: one title, and numbers within the text, which must follow
 * the game data.
 */
namespace Game.Tests.Ui;

public sealed class RuleDialogTests
{
    [Fact]
    public void TheTitleNamesTheFeature()
    {
        using var stage = new Stage(withGame: true);
        ConquestRuleDialog.Show();
        Assert.Equal("远征规则说明", UI.Dialog.GetBaseUI<ConquestRuleDialog>(UIType.Dialog_ConquestRule)!.txtTitle!.Text);
    }

    [Fact]
    public void ItsNumbersAreThoseOfTheGameData()
    {
        using var stage = new SignedInStage();
        // A dialog with two numbers to check has two rows and is opened twice.
        foreach (var (show, words) in new (Action, string)[]
                 {
                     (ExpTowerRuleDialog.Show, "进去120秒"), (ExpTowerRuleDialog.Show, "只得30%；"),
                     (RingTaskRuleDialog.Show, "15分钟内办完"), (GuildTaskRuleDialog.Show, "每小时花3点体力"),
                     (ArtifactRuleDialog.Show, "在0级、10级、20级解锁"), (SignInRuleDialog.Show, "从早上5点算起"),
                 })
        {
            show();
            stage.Run(1);
            Assert.Contains(stage.Texts(), text => text.Contains(words));
            // Closed before the next one opens, so that its texts can't satisfy the next check.
            UI.Dialog.CloseUI();
        }
    }
}
