using System.Numerics;

namespace GameUI;

/// <summary>Short messages that climb and fade while newer ones come in below them. Those for which there is no room wait.</summary>
public sealed class MsgTip : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_Msg, ["UI/Tip/MsgTip"]);

    readonly Queue<string> waiting = [];

    /// <summary>The rows, each of which shows one message after the other.</summary>
    public List<MsgTipItem> tips { get; set; } = [];

    /// <summary>Shows a text, in which tags count; what players wrote goes through <see cref="Label.Escape"/> first.</summary>
    public static void Show(string tipText) => Show<MsgTip>(info, tip =>
    {
        tip.waiting.Enqueue(tipText);
        tip.SetData();
    });

    public static void Close() => UI.Tip.CloseUI(info);

    /// <summary>Shows the next message if a row is free.</summary>
    public override void SetData()
    {
        if (waiting.Count == 0)
        {
            if (!tips.Exists(static row => row.IsBusy)) CloseScreen();
            return;
        }
        if (tips.Find(static row => !row.IsBusy) is not { } free) return;
        foreach (var row in tips) if (row.IsBusy) row.MoveUp();
        free.SetData(waiting.Dequeue(), SetData);
    }

    protected override void OnDisable()
    {
        foreach (var row in tips) row.Node.Active = false;
        waiting.Clear();
    }
}

/// <summary>A row of a <see cref="MsgTip"/>.</summary>
public sealed class MsgTipItem : Component
{
    Action? onDone;

    public Label labText = null!;
    public Motion tweAlpha = null!, twePos = null!;

    /// <summary>How far it climbs for each newer message.</summary>
    public Vector3 movePos = new(0, 90, 0);

    public bool IsBusy => Node.Active;

    public void SetData(string text, Action onDone)
    {
        this.onDone = onDone;
        Node.Active = true;
        labText.Text = text;
        twePos.From = default;
        twePos.To = default;
        twePos.ResetToStart();
        tweAlpha.Restart();
    }

    public void MoveUp()
    {
        (twePos.From, twePos.To) = (twePos.To, twePos.To + movePos);
        twePos.Restart();
    }

    /// <summary>Its time is over; the layout tells it when the message has faded.</summary>
    public void OffShow()
    {
        Node.Active = false;
        onDone?.Invoke();
    }
}
