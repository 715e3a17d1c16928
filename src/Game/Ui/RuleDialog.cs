using System.Globalization;
using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>
/// Explains the rules of a feature. The text is part of the layout; the title names the feature. Numbers come from the table "Misc":
/// "等{WorldBoss.TeamReviveCD}秒", "只得{ExpTower.DeBuffExp:0%}".
/// </summary>
public abstract partial class RuleDialog : DialogUI
{
    public Label? txtTitle { get; set; }

    /// <summary>The feature's name in the game data.</summary>
    protected abstract string FuncName { get; }

    public override void SetData()
    {
        if (txtTitle is not null && Client.FuncMgr?.GetFunc(FuncName) is { } func) txtTitle.Text = $"{func.DisplayName}规则说明";
        if (Client.IsInited) FillInNumbers();
        base.SetData();
    }

    void FillInNumbers()
    {
        List<Label> texts = [];
        Node.GetAllBelow(texts);
        foreach (var text in texts.Where(static text => text.Text.Contains('{')))
            text.Text = Setting.Replace(text.Text, static found => Client.System.GetMiscValue<decimal>(found.Groups["key"].Value)
                .ToString(found.Groups["format"].Value, CultureInfo.InvariantCulture));
    }

    [GeneratedRegex(@"\{(?<key>[\w.]+):?(?<format>[^}]*)\}")]
    private static partial Regex Setting { get; }
}
