using Engine.Tests;
using Game.Tests.Battle;
using NLua;
using OrvPlugin.Focus;
using OrvPlugin.ScriptHost;

namespace Game.Tests.Features.Guide;

/// <summary>
/// Somebody who has never seen the game and has no ideas of their own: they read what is said, and press what the finger is on.
/// </summary>
sealed class Novice : IDisposable
{
    const string Choice = "choice", Battle = "battle";

    /// <summary>How often they look whether there is something to do, in seconds.</summary>
    public const float Glance = 0.1f;

    const float LongestWait = 240;
    const int MostSteps = 600;

    readonly Guidance guidance = new();
    readonly NewComputer computer = new();

    public Novice()
    {
        Game = computer.Play();
        NewComputer.Register(Game, "Wukong");
        Game.Click("进入游戏");
    }

    public PlayedGame Game { get; private set { field = value; TopMidButton.StaysOut = false; } } // as on a new computer

    /// <summary>Whether they have a remote control: nothing but arrows, Enter and Escape.</summary>
    public bool HasOnlyKeys { get; set { field = value; FocusManager.Ins.Enable = Client.Config.IsTVMode = value; } }

    /// <summary>Whether their enemies fall at the first sight of them.</summary>
    public bool WinsAtOnce { get; set; }

    /// <summary>Whether even then too little time is left for the third star.</summary>
    public bool IsSlow { get; set; }

    /// <summary>The arrows that they needed for each step.</summary>
    public List<(string Step, int Arrows)> Ways { get; } = [];

    /// <summary>All that they have done, each with the task that they were at.</summary>
    public List<string> Steps { get; } = [];

    /// <summary>All that the guide has said to them.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>The main task that they are at.</summary>
    public static string Task => Client.IsInited ? Client.MainTask.CurTaskInfo.mTaskData!.ID : "";

    static StoryDialog? Line => UI.Help.CurrentHelp == UIType.Help_Story ? UI.Help.GetBaseUI<StoryDialog>(UIType.Help_Story) : null;
    static bool SeesEnemies => FocusManager.Ins.CurrentFocusItems.Any(static item => item is { Row: "enemies", IsActive: true });
    static bool IsAsked => UI.Tip.ShowList.Contains(UIType.Tip_Notice);
    static bool IsFighting => GameManager.ins is { gameStarted: true, gameIsOver: false, NotInBattle: false, holdGame: false };

    /// <summary>What is before their eyes, named so that it is known again; null while there is nothing to do but wait.</summary>
    static string? Step => !Client.IsInited || UI.Load.CurrentLoad != UIType.None ? null
        : IsAsked ? "question"
        : Line is { } line ? Client.Game.Mode == GameMode.Tutorial ? $"line-{line.param.HeroID}" : "talk"
        : Signpost.Target is { } target ? $"{target.Parent!.Name}-{target.Name}"
        : ChooseHeroBoard.instance is not null ? Choice
        : null;

    public static void Play(Action<Novice> play) => DrawnFrames.Run(() =>
    {
        using var novice = new Novice();
        play(novice);
        return true;
    });

    /// <summary>What a piece of script gathers in "lines" from those of the guide.</summary>
    public static string[] Lines(string gathering) =>
        [.. ((LuaTable)LuaApp.Ins.DoString($"local lines = {{}} {gathering} return lines", "lines")!).Values.Cast<string>()];

    /// <summary>
    /// Follows until something is so. Before each step, and once in each battle, they may be disturbed; that says whether it was so.
    /// </summary>
    public void FollowUntil(Func<bool> isThere, Func<string, bool>? disturb = null)
    {
        int before = Steps.Count;
        while (AwaitStep(isThere, disturb) is { } step)
        {
            Steps.Add($"{Task} {step}");
            Assert.True(Steps.Count - before < MostSteps, $"They go round in circles: {string.Join(", ", Steps.TakeLast(20))}");
            GuidingHand.HidesNothing(Steps[^1]);
            if (disturb?.Invoke(Steps[^1]) != true && Step == step) Take(step);
        }
    }

    /// <summary>Waits for the next thing to do, or gives null once something is so.</summary>
    public string? AwaitStep(Func<bool> isThere, Func<string, bool>? disturb = null)
    {
        var (waited, hasSeenBattle) = (0f, false);
        for (; !Client.IsInited || !isThere(); waited += Glance)
        {
            if (Step is { } step) return step;
            if (IsFighting && !hasSeenBattle)
            {
                hasSeenBattle = true;
                disturb?.Invoke($"{Task} {Battle}-{Client.Game.MapData!.MapID}");
            }
            if (IsFighting && IsSlow) PlayedLevel.Driver.AreaTime = 20; // no level gives it for that
            if (IsFighting && WinsAtOnce) PlayedLevel.KillEnemies();
            Assert.False(waited > LongestWait, $"Nothing leads on at task {Task} in {UI.Dialog.CurrentStack}");
            Game.Run(Glance);
        }
        return null;
    }

    /// <summary>Gives their heroes all that these can use, and keeps nothing of the rest.</summary>
    public void UseEverything()
    {
        foreach (var hero in Client.Me.GetMyHeros().AsEnumerable().Reverse()) // first those of whom the guide thinks last
        {
            bool isDressed = false;
            hero.DressUp((_, _) => isDressed = true);
            Game.Until(() => isDressed);
            hero.SpiritStones.ForEach(static place => place.Equip(null));
            while (hero.Skills.Find(static skill => skill.CanUpgrade) is { } skill)
            {
                skill.SimulateUpgrade(null);
                skill.Upgrade(null);
            }
            Feed(hero);
        }
        StoryShortcuts.SellEverything();
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion)) StoryShortcuts.Take(potion.ID, potion.NowAmount);
        Settle();
    }

    /// <summary>Gives their heroes the levels that battles on the way would have given them.</summary>
    public void TrainHeroes()
    {
        const int potion = 30401, plenty = 100;
        StoryShortcuts.Give(potion, plenty);
        Settle();
        Client.Me.GetMyHeros().ForEach(Feed);
        StoryShortcuts.Take(potion, Client.Item[potion]!.NowAmount);
        Settle();
    }

    void Feed(HeroInfo hero)
    {
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion))
            while (!hero.Level.IsMaxExp && potion.NowAmount > 0) potion.MyInfo!.Use(1, [hero], null);
        Client.DataPack.AddAllWait();
        Settle();
    }

    /// <summary>Waits until the game has taken what was asked for.</summary>
    public void Settle() => Game.Run(Glance);

    /// <summary>Closes the game as it is, and comes back.</summary>
    public void StartAgain()
    {
        Game.Dispose();
        Game = computer.Play();
        Game.Click("进入游戏");
    }

    public void Dispose()
    {
        Game.Dispose();
        computer.Dispose();
        guidance.Dispose();
    }

    void Take(string step)
    {
        if (IsAsked) Answer();
        else if (HasOnlyKeys) TakeByKeys(step);
        else if (step == Choice) Game.Click("上路");
        else if (Line is not null) Game.ClickAt(Window.Size / 2);
        else
        {
            Listen();
            Game.ClickAt(Signpost.Target!.Rect!.OnScreen.Center);
        }
        Game.Run(Glance);
    }

    void Listen()
    {
        if (StoryGuideDialog.Ins!.param is { OnlyFinger: false } spoken) Heard.Add(spoken.Content);
    }

    void TakeByKeys(string step)
    {
        if (Line is not null) Game.Press(Key.Enter);
        else if (step == Choice) Ways.Add((step, Arrows.Choose(Game, "上路")));
        else
        {
            Listen();
            if (Signpost.IsOverBattle) Game.Until(static () => Signpost.Target is null || SeesEnemies); // over whom the arrows lead up
            if (Signpost.Target is not { } target) return;
            var control = Signpost.ControlOf(target);
            Ways.Add((step, Arrows.Choose(Game, item => item == control, step)));
        }
    }

    void Answer()
    {
        var question = UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!;
        if (question.labOK.Text == "重试") Game.Click("重试");
        else if (question.labText.Text.StartsWith("进阶", StringComparison.Ordinal)) Game.Click("确定"); // the finger has led to it
        else if (question.labText.Text.Contains("召唤英雄", StringComparison.Ordinal)) Game.Click("召唤");
        else Game.Press(Key.Escape);
    }
}
