using System.Text.RegularExpressions;
using OrvPlugin.Pack.Socket;

namespace Game.Tests.Ui;

/// <summary>
/// Whenever somebody in a test has pressed something that changed the game's state: the open screen has to show the same as when it is
/// given its data anew. What it shows too late, a player takes for the truth.
/// </summary>
static partial class StaleScreens
{
    const float Settles = 2, Shows = 0.3f; // seconds: what plays after a press, and a list with its entries
    const int Told = 8, Patience = 30; // how often it waits for what is being asked

    /// <summary>Screens that show something else each time, or what is no longer so.</summary>
    static readonly Dictionary<string, string> unsteady = new()
    {
        ["AdventurePoemDialog"] = "its lines appear one by one",
        ["AltarItemDialog"] = "cards that are turned one by one",
        ["ChooseHeroBoard"] = "another name each time",
        ["EquipmentDialog"] = "what is being made",
        ["ExclusiveEquipUpgradeDialog"] = "the stones that are laid aside for it",
        ["GameCenterRankingBoard"] = "a ranking as it was fetched",
        ["GetHeroBoard"] = "an arrival is played each time",
        ["GetMountBoard"] = "an arrival is played each time",
        ["GuildAcrossBoard"] = "the fight as it was fetched",
        ["GuildApplyRecordDialog"] = "those who have been answered stay until it is opened again",
        ["GuideDialog"] = "gives other advice each time",
        ["HeadIconDialog"] = "a frame or title that isn't worn yet",
        ["LimitHeroCallItemDialog"] = "cards that are turned one by one",
        ["LittleGameBoard"] = "what is caught goes on falling",
        ["MapBoard"] = "somebody on their way",
        ["MapGetRewardDialog"] = "a reel that runs anew",
        ["MineBoard"] = "others fight for the mines meanwhile",
        ["MoneyTreeBoard"] = "gold that is still falling",
        ["PetRenameDialog"] = "a name that is being written",
        ["QuestionHelperDialog"] = "the answer that is unfolded",
        ["SameScreenTip"] = "a number that isn't agreed to yet",
        ["SignInDialog"] = "the stamp that is still to come down",
        ["SweepDialog"] = "runs that are told one after the other",
        ["TeamUpDialog"] = "its lines appear anew, one by one",
        ["TimeLimitedGiftDialog"] = "its pages stay as they were when it opened",
        ["WorldBossTeamBoard"] = "a team that isn't saved yet",
    };

    /// <summary>
    /// The names of parts that come and go by themselves, as others' scores and the buttons of automatic draws do, of levels that count up
    /// after a win, and of what only follows a row that is picked so far.
    /// </summary>
    static readonly string[] passing =
    [
        "/Gain|", "/Flash|", "TipItem/", "/Bubble", "/Digit|", "DropItem/", "/Way/", "/Seconds|", "/Picked|",
        "/limitheroscorerankitem/", "ResetTalentNoticeDialog/Panel/Halt", "ResetTalentNoticeDialog/Panel/ByHand/",
        "DiscardedTalentDialog/Window/Exchange", "/Gains/Hero#/Level|", "/MallTicker/Lines/",
    ];

    static ModEventManager? heard;
    static readonly WeakReference lastSeen = new(null); // a closed screen may go
    static int changes, changesSeen, arrivals;

    static DialogUI? Seen { get => (DialogUI?)lastSeen.Target; set => lastSeen.Target = value; }

    /// <summary>Logs what is stale. Before a press and at the end of a game, so that nothing is disturbed that a test looks at.</summary>
    /// <param name="isChanged">Whether to look even if only the screen itself knows of a change, such as another choice.</param>
    public static void Check(Action<float> run, bool isChanged = false)
    {
        if (Client.Ins == null || !Client.IsInited || LoadingBar.IsShowing) return;
        if (Client.GameCenter.Playing is not null) return; // the hub is open, but unseen, and the game goes on
        Listen();
        if (Open() is not { } screen) return;
        SilentButtons.Check(screen);
        if (screen == Seen && changes == changesSeen && !isChanged) return;
        bool isNew = screen != Seen;
        (Seen, changesSeen) = (screen, changes);
        if ((!isNew || isChanged) && CanCompare(screen.GetType())) Compare(screen, run);
        changesSeen = changes;
    }

    public static bool CanCompare(Type screen) => !unsteady.ContainsKey(screen.Name);

    /// <summary>A text without what the clock changes.</summary>
    public static string WithoutTimes(string text) => Clock().Replace(text, "#");

    static void Listen()
    {
        if (Client.EventMgr == heard) return;
        (heard, Seen) = (Client.EventMgr, null);
        heard.AddSysListener(EventEnum.AllEvent, static (what, _) =>
        {
            if (what == EventEnum.System_PackOnResponse) changes++;
            if (what is EventEnum.Item_AmountChange or EventEnum.Mail_OnNewMail) arrivals++;
            if (what == EventEnum.System_OverDay) Seen = null; // the played game has all screens ask anew then
        });
    }

    /// <summary>What is open over the city, whose own entries follow their marks, and not a fight's board, on which much happens.</summary>
    static DialogUI? Open() =>
        UI.Dialog.CurrentStack.Top != UIType.Dialog_MainMenu_Main && UI.Dialog.CurrentScreen is not PlayBoard and { IsWorking: true } screen
            ? screen : null;

    static bool IsOpen(DialogUI screen) => screen.IsWorking && Open() == screen;

    static void Compare(DialogUI screen, Action<float> run)
    {
        Run(Settles);
        if (!IsOpen(screen) || screen.LacksData) return;
        var first = Shown(screen);
        run(Shows);
        if (!IsOpen(screen)) return;
        var before = Shown(screen);
        int arrivalsBefore = arrivals;
        string[] scrolled = [.. PartsOf<ScrollView>(screen).Where(static view => view.Offset != default).Select(NameOf)];
        Refresh(screen);
        Run(Shows);
        if (!IsOpen(screen)) return;
        var after = Shown(screen);
        if (after.Count == 0) return; // a journey has begun
        if (arrivals != arrivalsBefore) return; // an errand goes on behind the screen, and mails are written when somebody looks
        first.SymmetricExceptWith(before);
        var moving = first.Select(PlaceOf).ToHashSet();
        string[] stale =
        [
            .. before.Except(after).Where(IsSteady).Select(static line => $"- {line}"),
            .. after.Except(before).Where(IsSteady).Select(static line => $"+ {line}"),
        ];
        if (stale.Length > 0)
            Log.Error($"[Tests] {screen.GetType().Name} is stale; given its data anew it shows\n{string.Join('\n', stale.Take(Told))}");

        void Run(float seconds)
        {
            run(seconds);
            for (int i = 0; i < Patience && WebSocketPack.Ins.IsSending; i++) run(Shows);
        }

        bool IsSteady(string line) =>
            !moving.Contains(PlaceOf(line)) && !Array.Exists(passing, line.Contains) && !Array.Exists(scrolled, line.StartsWith);
    }

    /// <summary>As on the way back from a dialog that lay over it, or else as when it was opened.</summary>
    static void Refresh(DialogUI screen)
    {
        bool hasOwn = Array.Exists([nameof(DialogUI.Renew), nameof(DialogUI.ResumeUI)],
            step => screen.GetType().GetMethod(step)!.DeclaringType != typeof(DialogUI));
        if (hasOwn) UI.Dialog.Renew();
        else screen.SetData();
    }

    /// <summary>Each text and picture that is seen, with its place; the rows of a list share one, and each says what is on it.</summary>
    static HashSet<string> Shown(DialogUI screen) =>
    [
        .. PartsOf<Visual>(screen).Where(IsSeen).Select(Describe),
        .. PartsOf<BaseLoopListItem>(screen).Where(static row => row.IsWorking).Select(DescribeRow),
    ];

    static bool IsSeen(Visual part) => part.IsWorking && part.Color.A > 0;

    /// <summary>"Mails/Row#|赏钱: Icon Name Selection".</summary>
    static string DescribeRow(BaseLoopListItem row)
    {
        var parts = Studio.Find<Visual>(row.Node).FindAll(IsSeen);
        string name = parts.OfType<Label>().FirstOrDefault()?.Text ?? "";
        var marks = parts.Where(static part => !Array.Exists(passing, $"{NameOf(part)}|".Contains)).Select(static part => part.Node.Name);
        return $"{NameOf(row)}/Row|{WithoutTimes(name)}: {string.Join(' ', marks)}";
    }

    public static List<T> PartsOf<T>(DialogUI screen) where T : class
    {
        var parts = new List<T>();
        foreach (string name in screen.Info.ItemNames) UI.Dialog.GetBaseItem(name)?.Node.GetAllBelow(parts, withInactive: false);
        return parts;
    }

    static string NameOf(Component part) => Number().Replace(part.Node.Path, "#");

    static string Describe(Visual part) => $"{NameOf(part)}|{part switch
    {
        Label label => WithoutTimes(label.Text),
        Picture picture => $"{picture.Path}",
        _ => "",
    }}{(IsGrey(part) ? " (grey)" : "")}";

    static bool IsGrey(Visual part)
    {
        if (part.Grey) return true;
        for (var node = part.Node; node is not null; node = node.Parent)
            if (node.Get<Fade>() is { Grey: true } || node.Get<Widget>() is { Usable: false }) return true;
        return false;
    }

    static string PlaceOf(string line) => line[..line.IndexOf('|')];

    [GeneratedRegex(@"\d+")] private static partial Regex Number();
    [GeneratedRegex(@"\d+(?=秒|分|小时|:\d)|(?<=\d:)\d+")] private static partial Regex Clock();
}
