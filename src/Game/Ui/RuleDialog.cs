using System.Globalization;
using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>
/// Explains the rules of a feature. The text is part of the layout; the title names the feature. Numbers come from the table "Misc":
/// "等{WorldBoss.TeamReviveCD}秒", "只得{ExpTower.DeBuffExp:0%}", "{RingTask.TaskTime/60}分钟", "每小时{Immortal.StaminaCostPerMin*60}点".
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
        foreach (var text in Node.Widgets<Label>().Where(static text => text.Text.Contains('{')))
            text.Text = Setting.Replace(text.Text, NumberFor);
    }

    static string NumberFor(Match setting)
    {
        decimal number = Client.System.GetMiscValue<decimal>(setting.Groups["key"].Value);
        if (setting.Groups["times"] is { Success: true } times) number *= int.Parse(times.ValueSpan);
        if (setting.Groups["parts"] is { Success: true } parts) number /= int.Parse(parts.ValueSpan);
        string format = setting.Groups["format"] is { Success: true } written ? written.Value : "0.##";
        return number.ToString(format, CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{(?<key>[\w.]+)(\*(?<times>\d+)|/(?<parts>\d+))?(:(?<format>[^}]+))?\}")]
    private static partial Regex Setting { get; }
}
