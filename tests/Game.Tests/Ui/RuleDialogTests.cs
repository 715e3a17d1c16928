using GameUI;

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
}
