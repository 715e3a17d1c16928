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

    [Fact]
    public void ItsNumbersAreThoseOfTheGameData()
    {
        using var stage = new SignedInStage();
        ExpTowerRuleDialog.Show();
        stage.Run(1);
        Assert.Contains(stage.Texts(), static text => text.Contains("进去120秒"));
        Assert.Contains(stage.Texts(), static text => text.Contains("只得30%；"));
    }
}
