namespace GameUI;

/// <summary>Explains the rules of a feature. The text is part of the layout; the title names the feature.</summary>
public abstract class RuleDialog : DialogUI
{
    public Label? txtTitle { get; set; }

    /// <summary>The feature's name in the game data.</summary>
    protected abstract string FuncName { get; }

    public override void SetData()
    {
        if (txtTitle != null && Client.FuncMgr?.GetFunc(FuncName) is { } func) txtTitle.Text = $"{func.DisplayName}规则说明";
        base.SetData();
    }
}
