namespace GameUI;

/// <summary>What the screens of the plain layers share: they show and hide their parts there and remember no way back.</summary>
public abstract class LayerUI : BaseUI
{
    private protected abstract UIModule Layer { get; }

    public override void ShowUI() => Layer.ShowItem(Info.ItemNames);
    public override void HideUI() => Layer.HideItem(Info.ItemNames);
}

/// <summary>A tip, for <see cref="UI.Tip"/>.</summary>
public abstract class TipUI : LayerUI
{
    private protected override UIModule Layer => UI.Tip;

    /// <summary>Shows it over the other tips.</summary>
    public override void ShowUI()
    {
        base.ShowUI();
        foreach (string path in Info.ItemNames)
            if (UI.Tip.GetBaseItem(path) is { } part) part.Node.SiblingIndex = int.MaxValue;
    }

    /// <summary>Closes it while another stands on the same ground, which goes back right below that one.</summary>
    internal void HideUI(TipUI other)
    {
        UI.Tip.HideItem([.. Info.ItemNames.Except(other.Info.ItemNames)]);
        foreach (string path in Info.ItemNames.Intersect(other.Info.ItemNames))
        {
            var ground = UI.Tip.GetBaseItem(path)!.Node;
            ground.SiblingIndex = int.MaxValue; // out of the way, so that it doesn't count
            ground.SiblingIndex = other.Node.SiblingIndex;
        }
    }

    /// <summary>Shows a tip with its data. One that is shown already only takes them, so that closing it once is enough.</summary>
    private protected static void Show<T>(BaseUIInfo info, Action<T> giveData) where T : TipUI
    {
        if (UI.Tip.GetBaseUI<T>(info.Type) is { State: StateEnum.Show } shown)
        {
            shown.ShowUI();
            giveData(shown);
        }
        else UI.Tip.ShowUI(info, giveData);
    }

    public override void CloseScreen() => UI.Tip.CloseUI(Info);
}

/// <summary>A screen of a layer that shows one at a time.</summary>
public abstract class SingleUI : LayerUI
{
    /// <summary>Makes room for another screen, leaving what both use.</summary>
    public void HideUI(SingleUI other) => Layer.HideItem([.. Info.ItemNames.Except(other.Info.ItemNames)]);

    public override void CloseScreen() => ((SingleLayer)Layer).CloseUI(Info);
}

/// <summary>A login or loading screen, for <see cref="UI.Load"/>.</summary>
public abstract class LoadUI : SingleUI
{
    private protected override UIModule Layer => UI.Load;
}

/// <summary>A story or a guide, for <see cref="UI.Help"/>.</summary>
public abstract class HelpUI : SingleUI
{
    private protected override UIModule Layer => UI.Help;
}

/// <summary>A mark on the control that has the focus, for <see cref="UI.Focus"/>.</summary>
public abstract class FocusUI : SingleUI
{
    private protected override UIModule Layer => UI.Focus;
}
