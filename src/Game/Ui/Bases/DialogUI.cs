using System.Numerics;

namespace GameUI;

/// <summary>A menu or dialog, for <see cref="UI.Dialog"/>.</summary>
public abstract class DialogUI : BaseUI
{
    /// <summary>What lies behind a dialog; a press on it closes that.</summary>
    protected const string BackGround = "UI/Dialog/Common/DialogBackGround";

    /// <summary>The same for a dialog that needs an answer.</summary>
    protected const string BackGroundNoClick = "UI/Dialog/Common/DialogBackGroundNoClick";

    protected const string MenuBackground = "UI/Dialog/Common/MenuBackgroundNoClick";

    /// <summary>Whether something that it shows was refused and is going to be asked for again.</summary>
    public bool LacksData => Get<MissingData>() is { IsDue: true };

    /// <summary>Whether it reveals something for which the player has waited, so that no news comes in beside it.</summary>
    public virtual bool HasTheStage => false;

    /// <summary>Whether it is only looked at for a moment, in which nothing changes below it.</summary>
    [NotASetting] public bool IsGlance { get; set; }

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

    /// <summary>Takes the screen back to the top; also one that is made anew on the way back and gets its data next.</summary>
    public override void ResumeUI()
    {
        bool hasData = State != StateEnum.Show;
        base.ResumeUI();
        UI.Dialog.ResumeItem(Info.ItemNames, Node.Parent!);
        UI.Dialog.TellCurrent();
        if (hasData && !UI.Dialog.IsAfterGlance) Renew();
    }

    /// <summary>
    /// Shows how things stand now and keeps what the player has chosen: after whatever lay over the screen, and when the day turns.
    /// </summary>
    public virtual void Renew() { }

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

    /// <summary>
    /// Has <see cref="BaseUI.SetData"/> run again after a while if the server refuses what is asked for here. It watches over what a screen
    /// opens with and what its <see cref="TabBar"/> leads to; a screen that fetches more for other choices does so in it.
    /// </summary>
    public void AwaitData(Action ask) => Node.GetOrAdd<MissingData>().Await(ask);

    public override void CloseScreen() => UI.Dialog.CloseUI(this);

    protected override void Fill(Action fill) => AwaitData(fill);
}
