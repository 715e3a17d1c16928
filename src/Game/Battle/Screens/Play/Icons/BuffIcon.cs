using System.Numerics;

namespace GameUI;

/// <summary>A bonus of the player's account, which describes itself while it is held down.</summary>
public sealed class BuffIcon : Component
{
    public Picture imgIcon = null!;
    public Label txtLevel = null!;
    public Node tipPos = null!;

    public BuffInfo? Info { get; private set; }

    /// <summary>A copy of a sample, beside that.</summary>
    public static BuffIcon Instantiate(BuffIcon template, Vector2 position)
    {
        var copy = template.Node.Copy(template.Node.Parent);
        copy.Rect!.AnchoredPosition = position;
        copy.Active = true;
        return copy.Get<BuffIcon>()!;
    }

    public void SetData(BuffInfo info)
    {
        Info = info;
        imgIcon.Show(info.Data.Icon);
        txtLevel.Text = $"Lv.{info.Level}";
    }

    protected override void OnCreate() => Node.GetOrAdd<HeldTip>().Show = () => Info is null ? null : SkillInfoTipDialog.Show(Info, tipPos);
}

/// <summary>The same as an entry of a list.</summary>
public sealed class BuffIconItem : BaseLoopListItem
{
    public BuffIcon Icon = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        if (data is BuffInfo buff) Icon.SetData(buff);
    }
}
