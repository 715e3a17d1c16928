using System.Numerics;

namespace GameUI;

/// <summary>Lays out the lower and the right bar of the main screen, and presents the features that have just opened.</summary>
public sealed class MainLockFuncController : Component
{
    /// <summary>From one button to the next, and where the first of the lower and of the right bar stands.</summary>
    public const float onceMoveLength = 130, bottomStartPos = -170, rightStartPos = 170;

    const float LineMargin = 30, TopIconSize = 40;
    static readonly Vector3 upwards = new(0, 170, 0);

    /// <summary>The entries' classes, from the corner outwards.</summary>
    public string[] bottom = [], right = [];

    /// <summary>The corner from which both bars count.</summary>
    public Node bars = null!;

    public Motion tweBottomLine = null!;
    public MainLockShowItem showItem = null!;
    public TopRightButton toggle = null!;

    MainEntry[] bottomFuncs = [], rightFuncs = [];

    public static MainLockFuncController? instance { get => field.OrNull(); private set; }

    /// <summary>Features that have opened and wait to be presented; the one that is being presented is still among them.</summary>
    public static List<SystemFunc> ShowNewFuncList { get; } = [];

    public bool IsPresenting => showItem.Node.Active;

    /// <summary>Has a feature presented as soon as the main screen can do so.</summary>
    public static void AddNewFunc(SystemFunc newFunc)
    {
        Log.Info($"[UI] {newFunc.FuncName} has opened");
        ShowNewFuncList.Add(newFunc);
    }

    /// <summary>Lets the open entries close up.</summary>
    public void InitInfo()
    {
        ShowLine(LayOut(bottomFuncs, true));
        LayOut(rightFuncs, false);
        if (!toggle.value) toggle.effectList.SetMenuEffect(TopRightButtonEffect.InitClose);
    }

    protected override void OnCreate()
    {
        instance = this;
        bottomFuncs = MainEntry.Make(bottom, bars);
        rightFuncs = MainEntry.Make(right, bars);
    }

    protected override void OnStart()
    {
        InitInfo();
        Every(1, FollowOffers);
    }

    protected override void OnFrame()
    {
        if (!IsPresenting && ShowNewFuncList.Count > 0) StartPlayUnlock();
    }

    // What was broken off stays in the list, and is presented when the player comes back.
    protected override void OnDisable()
    {
        if (IsPresenting) EndPresentation();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }

    static bool IsOpen(MainEntry entry) => entry.IsOffered && !ShowNewFuncList.Contains(entry.GetSystemFunc()!);

    static int LayOut(MainEntry[] row, bool isBottom)
    {
        int open = 0;
        foreach (var entry in row)
            if (IsOpen(entry)) entry.InitOpen(open++, isBottom);
            else entry.InitClose();
        return open;
    }

    // Some features open without being announced.
    void FollowOffers()
    {
        if (!IsPresenting && (Array.Exists(bottomFuncs, IsOutdated) || Array.Exists(rightFuncs, IsOutdated))) InitInfo();

        static bool IsOutdated(MainEntry entry) => entry.Node.Active != IsOpen(entry);
    }

    void ShowLine(int entries)
    {
        tweBottomLine.To = tweBottomLine.To with { X = entries * onceMoveLength + LineMargin };
        tweBottomLine.Progress = tweBottomLine.Progress;
    }

    /// <summary>
    /// An entry waits until its bar can be seen; a feature without one is presented over whatever dialog is open, unless that brings news
    /// of its own, or an answer still may.
    /// </summary>
    void StartPlayUnlock()
    {
        if (UI.Load.CurrentLoad != UIType.None || GoodNews.IsShown || Client.DataPack.IsBehind) return;
        foreach (var func in ShowNewFuncList)
        {
            var entry = getFunctionName(func);
            if (entry != null && !MainUI.IsBare) continue;
            MainUICamera.instance.EnableTouchUI(false);
            if (entry == null) UnlockDailyFunc(func);
            else UnlockFunc(func, entry);
            return;
        }
    }

    void UnlockDailyFunc(SystemFunc func) => showItem.ShowInfo(func, () =>
    {
        var place = GetTopPos(func);
        showItem.StartMove(place, place == upwards ? 0 : TopIconSize, () => Arrive(func));
    });

    /// <summary>Where its entry at the top is, or what that is folded into; without one, just upwards.</summary>
    Vector3 GetTopPos(SystemFunc func) =>
        MainUI.IsBare && UI.Dialog.Node.AllBelow<MainEntry>().FirstOrDefault(entry => entry.GetSystemFunc() == func) is { } entry
            ? showItem.Node.ToLocal((entry.FoldedBy ?? (Component)entry).Node.WorldPosition)
            : upwards;

    void UnlockFunc(SystemFunc func, MainEntry entry)
    {
        toggle.value = true;
        showItem.ShowInfo(func, () =>
        {
            MoveAside(entry);
            var place = showItem.Node.ToLocal(bars.ToWorld(GetFuncPos(entry)));
            showItem.StartMove(place, entry.imgIcon!.Node.Rect!.Size.X * bars.Scale.X, () => Arrive(func));
        });
    }

    void Arrive(SystemFunc func)
    {
        ShowNewFuncList.Remove(func);
        EndPresentation();
        InitInfo();
        Client.EventMgr.Send(new NewFeatureArrived(1));
        StartPlayUnlock();
    }

    void EndPresentation()
    {
        showItem.Node.Active = false;
        MainUICamera.instance.EnableTouchUI(true);
    }

    void MoveAside(MainEntry newcomer)
    {
        var row = getBelongFuncs(newcomer);
        var step = row == bottomFuncs ? new Vector3(-onceMoveLength, 0, 0) : new Vector3(0, onceMoveLength, 0);
        foreach (var entry in row.SkipWhile(entry => entry != newcomer).Where(IsOpen)) entry.UnlockMoveTo(entry.tweCommon!.From + step);
        if (row != bottomFuncs) return;
        ShowLine(row.Count(IsOpen) + 1);
    }

    Vector3 GetFuncPos(MainEntry entry)
    {
        var row = getBelongFuncs(entry);
        float way = onceMoveLength * row.TakeWhile(other => other != entry).Count(IsOpen);
        return row == bottomFuncs ? new(bottomStartPos - way, 0, 0) : new(0, rightStartPos + way, 0);
    }

    MainEntry? getFunctionName(SystemFunc func) => bottomFuncs.Concat(rightFuncs).FirstOrDefault(entry => entry.GetSystemFunc() == func);

    MainEntry[] getBelongFuncs(MainEntry entry) => bottomFuncs.Contains(entry) ? bottomFuncs : rightFuncs;
}
