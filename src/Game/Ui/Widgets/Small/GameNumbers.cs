/*
 * Replaces the markers in the label's text once, at creation, with the table values they name,
 * scaled and formatted as each marker says. While the client isn't initialized, the text keeps its
 * markers.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace GameUI;

/// <summary>
/// Fills numbers of the table "Misc" into the text on its node: "等{WorldBoss.TeamReviveCD}秒", "只得{ExpTower.DeBuffExp:0%}",
/// "{RingTask.TaskTime/60}分钟", "每小时{Immortal.StaminaCostPerMin*60}点".
/// </summary>
public sealed partial class GameNumbers : Component
{
    protected override void OnCreate()
    {
        var label = Get<Label>()!;
        if (Client.IsInited && label.Text.Contains('{')) label.Text = Setting.Replace(label.Text, NumberFor);
    }

    static string NumberFor(Match setting)
    {
        decimal number = Client.System.GetMiscValue<decimal>(setting.Groups["key"].Value);
        // A marker can have a factor or a divisor, not both: with 30 in the table, {Key*60} gives
        // 1800 and {Key/60} gives 0.5.
        if (setting.Groups["times"] is { Success: true } times) number *= int.Parse(times.ValueSpan);
        if (setting.Groups["parts"] is { Success: true } parts) number /= int.Parse(parts.ValueSpan);
        string format = setting.Groups["format"] is { Success: true } written ? written.Value : "0.##";
        return number.ToString(format, CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{(?<key>[\w.]+)(\*(?<times>\d+)|/(?<parts>\d+))?(:(?<format>[^}]+))?\}")]
    private static partial Regex Setting { get; }
}
