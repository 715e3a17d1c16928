using OrvPlugin.Focus;

namespace GameUI;

/// <summary>A message with one or two buttons. Several follow one another.</summary>
public sealed class NoticeTip : TipUI
{
    static readonly BaseUIInfo info = new(UIType.Tip_Notice, ["UI/Tip/NoClickBGTip", "UI/Tip/NoticeTip"]);

    /// <summary>The messages that wait; the first is shown.</summary>
    public IReadOnlyList<NoticeTipData> TipDatas => waiting;

    public Label labText { get; set; } = null!;
    public Label labOK { get; set; } = null!;
    public Label labNO { get; set; } = null!;
    public Node butOK { get; set; } = null!;
    public Node butNO { get; set; } = null!;

    /// <summary>The window onto the message, and the most that it grows with it.</summary>
    public UiRect TextWindow { get; set; } = null!;
    public float HighestText { get; set; } = 330;

    public Column Board { get; set; } = null!;
    public Node Painting { get; set; } = null!;

    /// <summary>The views in the painting's place, one for each <see cref="NoticeKind"/>.</summary>
    public Node[] Views { get; set; } = [];

    readonly List<NoticeTipData> waiting = [];

    /// <summary>Whether a message is before the player's eyes.</summary>
    public static bool IsAsking => UI.Tip.GetBaseUI(info.Type) is { State: StateEnum.Show };

    /// <summary>Shows a message, or lets it wait for those before it. The answer comes through its actions.</summary>
    public static void Show(NoticeTipData data) => Show<NoticeTip>(info, tip => tip.waiting.Add(data.Asked()));

    /// <summary>Hides it with all that wait; they return with the next one.</summary>
    public static void Close() => UI.Tip.CloseUI(info);

    /// <summary>Hides it for a talk, unless a question about the connection waits: without an answer the player would be stuck.</summary>
    public static void MakeRoom()
    {
        var tip = UI.Tip.GetBaseUI<NoticeTip>(info.Type);
        if (tip == null || !tip.waiting.Exists(static data => data.MustBeAnswered)) Close();
    }

    /// <summary>Hides it and forgets all that waits.</summary>
    public static void Clear()
    {
        UI.Tip.GetBaseUI<NoticeTip>(info.Type)?.waiting.Clear();
        Close();
    }

    public override void OnShow<T>(IReadOnlyList<BaseItem> items, Action<T>? onDone)
    {
        base.OnShow(items, onDone);
        if (waiting.Count == 1) SetData(waiting[0]);
    }

    public override void ResetData()
    {
        base.ResetData();
        waiting.Clear();
    }

    public void SetData(NoticeTipData? data)
    {
        if (data is null) return;
        MainUICamera.instance.IgnoreSecondPress(); // its buttons may lie where the last press was
        World.Get<UiSystem>().Pointer.IsHold = true; // one that is still held was meant for the last message
        if (FocusManager.Ins.CurrentFocusItem?.Node.GetAbove<NoticeTip>() == this) FocusManager.Ins.BeginAnew();
        Fit(Client.IsInited && Client.GameCenter.Playing is not null);
        labText.Text = data.Content;
        labOK.Text = data.OkText;
        labNO.Text = data.NoText;
        float width = TextWindow.SizeDelta.X, height = Math.Max(labText.Measure(width - 28).Y, labText.Size * 3.5f);
        labText.Node.Rect!.SizeDelta = new(width, height);
        TextWindow.SizeDelta = new(width, Math.Min(height, HighestText));
        butOK.Get<Picture>()!.Wear(data.Kind == NoticeKind.News ? ButtonColor.Jade : ButtonColor.Cinnabar);
        for (int i = 0; i < Views.Length; i++) Views[i].Active = i == (int)data.Kind;
        if (data.ButtonCount is 1 or 2) butNO.Active = data.ButtonCount == 2;
        butOK.GetOrAdd<FocusCancelItem>().Enabled = data is { ButtonCount: 1, OkAction: null }; // a mere message goes with the back key
        if (!FocusManager.Ins.Enable) return;
        butNO.GetOrAdd<FocusItem>().ForceFirstFocus = data.IsFocusNo;
        butOK.SiblingIndex = data.IsFocusNo ? 0 : 1; // the arrow right and then Enter, as for the next skill, answers nothing by mistake
    }

    public void OkButton() => Answer(static data => data.OkAction);
    public void NoButton() => Answer(static data => data.NoAction);

    /// <summary>Takes away the message that is shown; the next one follows.</summary>
    public void CloseNotice()
    {
        if (waiting.Count > 0) waiting.RemoveAt(0);
        if (waiting.Count > 0) SetData(waiting[0]);
        else Close();
    }

    /// <summary>
    /// What a battle had to say is over with it. Questions about the connection stay: without an answer the player would be stuck.
    /// </summary>
    public static void EndBattle()
    {
        if (IsAsking && UI.Tip.GetBaseUI<NoticeTip>(info.Type) is { waiting: [{ MustBeAnswered: false }, ..] } tip) tip.CloseNotice();
    }

    public void OnGameEnd(EventEnum eventEnum, object[] args) => EndBattle();

    /// <summary>Over an upright game there is no room for the painting.</summary>
    void Fit(bool isUpright)
    {
        var board = Board.Node.Rect!;
        Painting.Active = !isUpright;
        Board.Padding = Board.Padding with { X = isUpright ? 32 : 216, Z = isUpright ? 32 : 36 };
        board.SizeDelta = new(isUpright ? 424 : 700, board.SizeDelta.Y);
        board.AutoHeight = true;
        TextWindow.SizeDelta = TextWindow.SizeDelta with { X = isUpright ? 360 : 440 };
    }

    protected override void OnFrame()
    {
        if (waiting is not [var asked, ..]) return;
        if (asked.IsOutdated) NoButton();
        else if (asked.IsSettled?.Invoke() == true) CloseNotice();
        else return;
        MainUICamera.instance.IgnoreLatePresses(); // they were meant for its buttons
    }

    protected override void OnEnable() => Events?.AddListener(EventEnum.GameScene_End, OnGameEnd);
    protected override void OnDisable() => Events?.RemoveListener(EventEnum.GameScene_End, OnGameEnd);

    static ModEventManager? Events => Client.Ins != null ? Client.EventMgr : null;

    // What the action asks for waits behind this message, which goes even if the action fails.
    void Answer(Func<NoticeTipData, Action?> choice)
    {
        if (waiting.Count == 0) return;
        var answered = waiting[0];
        try { choice(answered)?.Invoke(); }
        finally
        {
            if (this != null && waiting.Count > 0 && waiting[0] == answered) CloseNotice();
        }
    }
}
