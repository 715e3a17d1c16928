using System.Numerics;

namespace GameUI;

/// <summary>A menu or dialog, for <see cref="UI.Dialog"/>.</summary>
public abstract class DialogUI : BaseUI
{
    public override void ShowUI()
    {
        UI.Dialog.ShowItem(Info.ItemNames);
        UI.Dialog.TellCurrent();
    }

    public override void HideUI()
    {
        UI.Dialog.HideItem(Info.ItemNames);
        if (!Info.IsOnCloseClear) UI.Dialog.ClearUI(Info);
    }

    public override void PauseUI()
    {
        base.PauseUI();
        UI.Dialog.PauseItem(Info.ItemNames);
    }

    public override void ResumeUI()
    {
        base.ResumeUI();
        UI.Dialog.ResumeItem(Info.ItemNames, Node.Parent!);
        UI.Dialog.TellCurrent();
    }

    public override void OnShow<T>(IReadOnlyList<BaseItem> items, Action<T>? onDone)
    {
        base.OnShow(items, onDone);
        if (this == null) return; // its data may have opened another menu
        var layer = Node.Parent!;
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i] == null) continue;
            var part = items[i].Node;
            part.SetParent(layer);
            part.SetPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
            part.SiblingIndex = i;
        }
    }

    public override void CloseScreen() => UI.Dialog.CloseUI(this);
}
