using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Shows what the player has received.</summary>
public sealed class GetItemDialog : RewardListDialog
{
    /// <summary>Lines for below the title: the usual one, and that of tasks.</summary>
    public static readonly string[] strContentTips = ["恭喜你获得以下物品", "恭喜你完成任务并获得以下奖励"];

    const float PassingSeconds = 3;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetItem,
        [BackGroundNoClick, "UI/Dialog/Common/GetItemDialog"]) { IsOnCloseClear = true };

    readonly Queue<Gain> waiting = [];
    float? passesIn;

    public static GetItemDialog? instance { get => field.OrNull(); private set; }

    /// <summary>Shows rewards; those that come while others are shown, or while a hero among these arrives, wait for their turn.</summary>
    public static void Show(string title, List<RewardItemInfo> rewards, string? contentTip = null) =>
        Show(new(title, contentTip ?? strContentTips[0], rewards, IsPassing: false));

    /// <summary>Shows what a press has just paid for.</summary>
    public static void ShowBought(string title, List<RewardItemInfo> goods)
    {
        FocusManager.Ins.EndPurchase();
        Show(title, goods);
    }

    /// <summary>Shows what a round brings on its way: unless the player is quicker, it closes by itself, and the round goes on.</summary>
    public static void ShowInPassing(string title, List<RewardItemInfo> rewards, string? contentTip = null) =>
        Show(new(title, contentTip ?? strContentTips[0], rewards, IsPassing: true));

    [NotASetting] public List<RewardItemInfo>? listReward { get; private set; }

    /// <summary>Whether it closes by itself.</summary>
    public bool IsPassing => passesIn is not null;

    public void SetListData(string title, string contentTip, List<RewardItemInfo> list)
    {
        ShowList(title, contentTip, list);
        if (list is null) return;
        listReward = list;
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        Node.After(0.05f, () => { foreach (var reward in list) reward.OnUIGet(); });
    }

    /// <summary>Goes on to the next rewards or closes; for its button.</summary>
    public void GetItemDialogButtonOK()
    {
        if (waiting.Count == 0)
        {
            CloseScreen();
            return;
        }
        Begin(waiting.Dequeue());
        MainUICamera.instance.IgnoreSecondPress(); // nobody has read it yet
    }

    /// <summary>The same by itself, which may come just as the player is about to press the button.</summary>
    public void PassOn()
    {
        GetItemDialogButtonOK();
        MainUICamera.instance.IgnoreLatePresses();
    }

    /// <summary>A hero among them may have arrived before they could be read.</summary>
    public override void Renew()
    {
        base.Renew();
        if (passesIn is not null) passesIn = PassingSeconds;
    }

    static bool IsSomebodyArriving => UI.Dialog.CurrentMenu is UIType.Dialog_GetHeroBoard or UIType.Dialog_GetMount;

    static void Show(Gain gain)
    {
        if (instance is { listReward: not null } open && (open.IsWorking || IsSomebodyArriving)) open.waiting.Enqueue(gain);
        else UI.Dialog.ShowUI<GetItemDialog>(ThisInfo, dialog => dialog.Begin(gain));
    }

    void Begin(Gain gain)
    {
        SetListData(gain.Title, gain.Tip, gain.Rewards);
        passesIn = gain.IsPassing ? PassingSeconds : null;
    }

    protected override void OnFrame()
    {
        bool isSeen = UI.Dialog.CurrentScreen == this && UI.Load.CurrentLoad == UIType.None;
        if (isSeen && (passesIn -= Time.Delta) <= 0) PassOn();
    }

    protected override void OnCreate() => instance = this;
    protected override void OnDestroy() { if (instance == this) instance = null; }

    readonly record struct Gain(string Title, string Tip, List<RewardItemInfo> Rewards, bool IsPassing);
}
