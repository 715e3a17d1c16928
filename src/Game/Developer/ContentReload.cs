using System.Numerics;
using Game;
using ImGuiNET;

namespace GameClient;

/// <summary>
/// F5 shows the test account what was changed in the content while the game runs, and lists the mistakes there with their places. New
/// code under <c>./play --watch</c> does the same by itself.
/// Screens and the city are made anew where the player is. New tables and scripts lead out of the game and in again. A fight is left
/// alone until its end; a developer's begins anew.
/// </summary>
public sealed class ContentReload : Component, IWindowOwner
{
    const string Done = "内容已更新";
    const float PatienceSeconds = 2, QuickStart = 200;

    readonly List<string> mistakes = [];
    bool isWaiting, isUnderWay, isPutOff, hasNewPlaces, hasNewRules;
    bool isShutOut; // these changes have led out of the game, and their mistakes keep the player from coming in again

    public GUIWindow Window { get; } = new("内容有误", 720, 200) { BlackAlpha = 0.3f };

    /// <summary>What was wrong with the content when it was last looked at.</summary>
    public IReadOnlyList<string> Mistakes
    {
        get { lock (mistakes) return [.. mistakes]; } // threads that load may find more of them
    }

    // Whoever comes in later meets the new content anyway.
    bool IsNeeded => Client.IsInited || Client.Ins.HasFailed || isShutOut;

    // The way in has ended with a message, behind which the loading screen may stay.
    static bool HasEnded => Client.Ins.HasFailed || !Client.IsInited && NoticeTip.IsAsking;

    static bool IsLoading => LoadingBar.IsShowing && !HasEnded;

    static bool IsFree => !IsLoading && (Client.Game.MapInfo is null || TestGameLoader.Ins != null);

    /// <summary>Takes the changes in, once those before them are shown and nothing loads, and shows them as soon as they may be.</summary>
    public void TakeChanges()
    {
        isPutOff = isUnderWay || IsLoading;
        if (isPutOff) return;
        ClientGUI.Ins.CloseWindow(this);
        lock (mistakes) mistakes.Clear();
        Log.Written += Note;
        try
        {
            hasNewRules |= GameContent.Renew(out string[] changed);
            foreach (string file in changed) Check(file);
            hasNewPlaces |= Array.Exists(changed, static file => file.EndsWith(".tree") && !IsInterface(file));
        }
        finally { Log.Written -= Note; }
        isWaiting = IsNeeded;
        if (!isWaiting)
        {
            Client.Ins.ForgetTables();
            Tell(Done);
        }
        else if (!IsFree) Tell("新内容稍后出现");
    }

    public void WinFunc()
    {
        ImGui.PushTextWrapPos();
        foreach (string mistake in Mistakes) ImGui.TextUnformatted(mistake);
        ImGui.PopTextWrapPos();
        if (ImGui.Button("关闭", new Vector2(-1, 0))) ClientGUI.Ins.CloseWindow(this);
    }

    protected override void OnFrame()
    {
        isShutOut = isShutOut && !Client.IsInited && !Client.Login.IsLogout;
        bool isAsked = World.Get<Input>().WasPressed(Key.F5) && World.Get<DebugWindows>().MayBeShown;
        if (CodeChange.Take() || isAsked || isPutOff) TakeChanges();
        isWaiting &= IsNeeded; // the player may have signed out
        if (!isWaiting || isUnderWay || !IsFree) return;
        isWaiting = false;
        Run(ShowChanges());
    }

    protected override void OnDestroy() => Log.Written -= Note;

    IEnumerator<Wait> ShowChanges()
    {
        isUnderWay = true;
        Log.Written += Note;
        try
        {
            foreach (var pause in hasNewRules || !Client.IsInited ? BeginAnew() : MakeAnew()) yield return pause;
        }
        finally
        {
            Log.Written -= Note;
            hasNewRules = hasNewPlaces = isUnderWay = false;
            isShutOut = !Client.IsInited;
        }
        Tell(Done);
    }

    /// <summary>Screens of which a part can't be read any more stay as they are.</summary>
    IEnumerable<Wait> MakeAnew()
    {
        if (TestGameLoader.Ins != null) TestGameLoader.Ins.StartFakeGame();
        else
        {
            if (hasNewPlaces && Client.Scene.IsMainScene()) GameUIInterface.LoadSceneAsync(Client.Scene.StayScene);
            var open = UI.Dialog.CurrentStack;
            bool isWhole = open.GetItemNameList().TrueForAll(static path => Resources.Load<Template>(path) is not null);
            if (isWhole) UI.Dialog.BackToMainMenu(open);
        }
        yield return Wait.Frame;
    }

    IEnumerable<Wait> BeginAnew()
    {
        float before = Client.Ins.MillisecondsPerFrame;
        Client.Ins.MillisecondsPerFrame = QuickStart;
        try
        {
            foreach (var pause in TestGameLoader.Ins != null ? FightAnew() : EnterAnew()) yield return pause;
        }
        finally { Client.Ins.MillisecondsPerFrame = before; }
    }

    static IEnumerable<Wait> FightAnew()
    {
        TestGameLoader.Ins!.StartHost();
        yield return Wait.Until(static () => Client.IsInited || Client.Ins.HasFailed);
    }

    IEnumerable<Wait> EnterAnew()
    {
        var open = UI.Dialog.CurrentStack.GetTypeList();
        Client.Login.EnterAnew();
        RegionMap.Forget(); // whoever came back from a fight meanwhile had them made by the old tables
        yield return Wait.Until(static () => UI.EventMgr.IsRegistered || HasEnded);
        if (HasEnded) yield break;
        UI.EventMgr.EndGreeting();
        yield return Wait.Until(static () => MainUI.IsBare);
        foreach (var pause in Open(open.Except([UIType.None, UIType.Dialog_MainMenu_Main]))) yield return pause;
        yield return Wait.Until(static () => !Client.DataPack.IsSending); // the last answers may come in the city, with mistakes
    }

    /// <summary>Opens screens one over the other, up to the first that has to be told what to show: that was of the old tables.</summary>
    IEnumerable<Wait> Open(IEnumerable<UIType> screens)
    {
        foreach (var type in screens)
        {
            if (Screens.All.FirstOrDefault(screen => screen.Info.Type == type) is not { CanShow: true } next) yield break;
            next.Show();
            for (float waited = 0; UI.Dialog.CurrentStack.Top != type; waited += Time.RealDelta)
            {
                if (waited > PatienceSeconds) yield break; // the game has another answer now
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>Builds what a changed file describes, so that its mistakes are told also when nobody sees it.</summary>
    static void Check(string file)
    {
        if (!file.EndsWith(".tree") || file == "theme.tree") return;
        if (Resources.Load<Template>(Path.ChangeExtension(file, null).Replace('\\', '/')) is not { } template) return;
        var place = new Node("Check", null, false);
        if (IsInterface(file)) place.Add<UiRect>();
        template.Build(place);
        if (!file.StartsWith("parts")) Template.CheckOperations(place); // a part calls what its user has
        place.Destroy();
    }

    static bool IsInterface(string file) => file.StartsWith("ui") || file.StartsWith(Path.Combine("parts", "ui"));

    void Tell(string news)
    {
        if (mistakes.Count > 0) ClientGUI.Ins.ShowWindow(this);
        else TextTip.Show(news);
    }

    void Note(LogLevel level, string line)
    {
        if (level == LogLevel.Info) return;
        string mistake = line.Split('\n')[0].Replace(GameContent.Folder + Path.DirectorySeparatorChar, "");
        lock (mistakes)
            if (!mistakes.Contains(mistake)) mistakes.Add(mistake);
    }
}
