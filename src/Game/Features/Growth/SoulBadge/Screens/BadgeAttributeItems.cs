using System.Globalization;

namespace GameUI;

/// <summary>A line about one attribute of a badge.</summary>
public abstract class BadgeAttributeItem : Component
{
    /// <summary>Gives each of the rows right below a node one of the lines.</summary>
    public static void Fill(Node rows, IEnumerable<IBadgeAttributeDescInfo> lines) =>
        rows.Children.Select(static row => row.Get<BadgeAttributeItem>()!).ToArray().ShowEach([.. lines], static (row, line) =>
            row.SetData(line));

    public static bool AddsSomething(IBadgeAttributeDescInfo line) => float.Parse(line.GetCurValue(), CultureInfo.InvariantCulture) > 0;

    public abstract void SetData(IBadgeAttributeDescInfo line);

    /// <summary>A value with its unit. Extra damage is an amount below 1, a share of all damage, and reads better in percent.</summary>
    protected static string Tell(string? value, IBadgeAttributeDescInfo line) => !line.IsFixed() ? $"{value}%"
        : float.TryParse(value, CultureInfo.InvariantCulture, out float share) && share is > 0 and < 1 ? $"{100 * share:0.##}%"
        : $"{value}";
}

/// <summary>What the badge adds now.</summary>
public sealed class BadgeBaseAttributeItem : BadgeAttributeItem
{
    public Label labName = null!, labValue = null!;

    public override void SetData(IBadgeAttributeDescInfo line)
    {
        labName.Text = $"{line.GetName()}:";
        labValue.Text = $"+{line.GetCurValue()}";
    }
}

/// <summary>What one of its levels brings on top.</summary>
public sealed class BadgeExtraAttributeItem : BadgeAttributeItem
{
    public Label labText = null!;
    public Node goLocked = null!, goUnlocked = null!;

    public override void SetData(IBadgeAttributeDescInfo line)
    {
        string value = Tell(line.GetCurValue(), line);
        goUnlocked.Active = line.IsUnlock();
        goLocked.Active = !line.IsUnlock();
        labText.Text = line.IsUnlock() ? $"{UIData.StrColorDarkGreen}{line.GetName()}：+{value}   (已解锁){UIData.StrColorEnd}"
            : $"{line.GetName()}: +{value}    ({line.UnlockLevel()}级解锁)";
    }
}

/// <summary>What the next level changes.</summary>
public sealed class BadgeUpgradeAttributeItem : BadgeAttributeItem
{
    public Node goBase = null!;
    public Label labName = null!, labNow = null!, labNext = null!, labExtra = null!;

    public override void SetData(IBadgeAttributeDescInfo line)
    {
        string? name = line.GetName(), next = line.GetNextLevelValue();
        goBase.Active = !line.IsExtra();
        labExtra.Node.Active = line.IsExtra();
        labName.Text = name!;
        labNow.Text = line.GetCurValue();
        labNext.Text = UIData.StrColorGold + next + UIData.StrColorEnd;
        labExtra.Text = $"（解锁新属性: {UIData.StrColorOrange}{name}  +{Tell(next, line)}{UIData.StrColorEnd}）";
    }
}
