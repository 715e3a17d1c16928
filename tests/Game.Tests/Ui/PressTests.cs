using System.Text.RegularExpressions;
using Game.Tests.Scene;
using Game.Tests.State;

namespace Game.Tests.Ui;

/// <summary>What holds for presses on every screen; <see cref="PromptRequests"/> looks after another rule in all tests.</summary>
[Long]
public sealed class PressTests : IDisposable
{
    static readonly DateTime noon = new(2026, 3, 4, 12, 0, 0);

    readonly TestClock clock = new() { Time = noon };
    readonly SignedInStage stage;

    // What has to be written first, on the same screen; buttons that wait for a choice are grey until then. The last one is no refusal.
    static readonly Regex asksForMore =
        new("^请(?!先?(选择|勾选))|^未添加|^未使用|不能为空|未更改|不能选择自己|输入内容有误|至少出战|^已复制$");

    // Their samples show what players only meet otherwise: an order under way, a guild's officer, a time of the day.
    static readonly Type[] unlikely =
    [
        typeof(MallPackageInfoDialog), typeof(TimeLimitedGiftDialog), typeof(NightPackageDialog), typeof(GuildAcrossFightEnemyDialog),
        typeof(GuildOptionDialog), typeof(GuildModifyAnnDialog), typeof(ComboSkillLvUpDialog), typeof(SellDialog), typeof(DevoteItemDialog),
        typeof(PetEquipDetailDialog), typeof(GoldContinueDialog),
    ];

    // Another hall, and what only a battle opens.
    static readonly Type[] elsewhere = [typeof(GameCenterBoard), typeof(PauseDialog)];

    readonly HashSet<string> known = [];
    readonly List<string> problems = [];
    readonly List<(ItemData Item, int Amount)> owned = [];
    readonly Dictionary<int, List<AmuletInfo>> amulets = [];
    TimeSpan wait; // before the open screen, whose hour may pass meanwhile
    int? triesLeft; // of all that can be done so often a day

    public PressTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("rich")]
    [InlineData("poor")]
    [InlineData("done for today")]
    [InlineData("one try left")]
    [InlineData("fully grown")]
    [InlineData("late")]
    [InlineData("just arrived")]
    [Logs("No damage is counted")] // a sample shows the result of a fight that nobody fought
    public void ButtonsWithWordsDoMoreThanRefuseAndGreyOnesSayWhy(string player)
    {
        if (player == "poor")
        {
            foreach (var item in Client.Item) owned.Add((item, item.NowAmount));
            foreach (var (kind, held) in Client.Pet.AmuletInfos) amulets[kind] = held;
        }
        triesLeft = player switch { "done for today" => 0, "one try left" => 1, _ => null };
        if (player == "fully grown") ReachTheTop();
        if (player == "just arrived") BeAtTheDoor();
        wait = player == "late" ? TimeSpan.FromHours(5) : default;
        int requests = 0, deeds = 0;
        Client.EventMgr.AddListener(EventEnum.System_PackOnRequest, (_, _) => requests++);
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
            deeds += answered.Pack is { Success: true, NotShowWating: false, IsUnasked: false } ? 1 : 0);
        bool hasNewMail = false;
        Client.EventMgr.AddListener(EventEnum.Mail_OnNewMail, (_, _) => hasNewMail = true);
        bool looksBehindTabs = player == "poor"; // which takes its time
        var situations = Screens.All.Where(static screen => screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class))
            .SelectMany(screen => looksBehindTabs ? Situation.BehindTabs(screen, stage) : [new(screen)]).ToList();
        foreach (var situation in situations)
        {
            foreach (string path in Open(situation).Select(static button => button.Node.Path).Distinct().ToList())
            {
                if (Open(situation).FirstOrDefault(button => button.Node.Path == path) is not { } button) continue;
                string words = string.Join("", Studio.Find<Label>(button.Node).Select(static label => label.Text));
                if (!known.Add($"{situation} {words}")) continue;
                if (stage.AwaitReach(button.Node) is { } cover) problems.Add($"{situation}: {words} lies under {cover}");
                var (before, done, open, isGrey) = (requests, deeds, UI.Dialog.CurrentDialog, IsGrey(button.Node));
                Toast?.labTipText.Text = "";
                hasNewMail = false;
                stage.Press(button.Node);
                string? news = NoticeTip.IsAsking ? News : null;
                bool onlySpeaks = !hasNewMail // whose news stands where the answer would, which nobody can judge then
                    && requests == before && UI.Dialog.CurrentDialog == open && (!NoticeTip.IsAsking || news is not null);
                string said = news ?? Toast?.labTipText.Text ?? "";
                bool isArrow = words == ""; // it is grey at the end of its way
                bool isFair = asksForMore.IsMatch(said) || unlikely.Contains(situation.Screen.Class);
                if (isGrey && deeds > done && player != "poor") // whom the realm knows to be rich
                    problems.Add($"{situation}: {words} is grey and can be done");
                if (onlySpeaks && isGrey && said == "" && !isArrow) problems.Add($"{situation}: {words} is grey and says nothing");
                if (onlySpeaks && !isGrey && said != "" && !isFair) problems.Add($"{situation}: {words} only says \"{said}\"");
                AnswerQuestions();
                Client.Scene.StopMoving(); // or a press on the map would lead away from another screen
            }
            stage.GoHome();
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>Many screens have words of their own for a failure, which say less than the realm's.</summary>
    [Fact]
    [Logs("No damage is counted")]
    public void WhyARequestIsRefusedStaysToBeRead()
    {
        bool refuses = false;
        int refused = 0;
        _ = new Refusals(pack =>
        {
            bool isRefused = refuses && !pack.IsUnasked && !pack.NotShowWating;
            if (isRefused) refused++;
            return isRefused;
        });
        Type[] exits = [.. elsewhere, typeof(PlayerInfoDialog)];
        foreach (var screen in Screens.All.Where(screen => screen.Layer == UI.Dialog && !exits.Contains(screen.Class)))
        {
            foreach (string path in Open(screen).Select(static button => button.Node.Path).Distinct().ToList())
            {
                if (Open(screen).Find(button => button.Node.Path == path) is not { } button || IsGrey(button.Node)) continue;
                if (!known.Add($"{screen.Class.Name} {path}")) continue;
                StaleScreens.Check(stage.Run); // or its own requests would be refused
                int before = refused;
                refuses = true;
                stage.Press(button.Node);
                for (int questions = 0; questions < 3 && NoticeTip.IsAsking; questions++) stage.Press("Ok");
                refuses = false;
                string said = Toast?.labTipText.Text ?? "";
                if (refused > before && said != RandomPlayActions.No) problems.Add($"{screen.Class.Name}: {path} only says \"{said}\"");
                AnswerQuestions();
            }
            stage.GoHome();
        }
        Assert.True(refused > 50, "hardly anything was asked for");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void LessAndMoreAreGreyJustWhereTheyChangeNothing()
    {
        int tried = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class)))
        {
            Open(screen);
            var minuses = Choices.All<Button>(screen).Where(static button => button.Usable && GlyphOn(button) == "ui/glyph/minus");
            foreach (var less in minuses.ToList())
            {
                var row = less.Node.Parent!;
                var amount = row.Find("Amount")!.Get<Label>()!;
                foreach (var button in new[] { less, less, row.Find("More")!.Get<Button>()!, less })
                {
                    var (isGrey, before) = (IsGrey(button.Node), amount.Text);
                    button.Click();
                    stage.Run(0.05f);
                    if (isGrey == (before != amount.Text))
                        problems.Add($"{screen.Class.Name}: {button.Node.Name} at {before} is {(isGrey ? "grey" : "lit")}");
                    tried++;
                }
            }
        }
        Assert.True(tried > 0, "there are none");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void WhatIsGreyForWantOfSomethingWakesWhenThePlayerHasFetchedIt()
    {
        foreach (var item in Client.Item) owned.Add((item, item.NowAmount));
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && screen.Class != typeof(MoneyTreeBoard)))
        {
            Open(screen);
            ChooseARow(UI.Dialog.CurrentScreen!);
            if (UI.Dialog.CurrentScreen?.GetType() != screen.Class) Open(screen); // it has led elsewhere
            var opened = UI.Dialog.CurrentScreen!;
            MoneyTreeBoard.Show();
            stage.Run(0.1f);
            foreach (var (item, amount) in owned) item.SetAmount(amount);
            UI.Dialog.CloseUI();
            stage.Run(0.1f);
            if (UI.Dialog.CurrentScreen != opened) continue;
            var grey = GreyIn(screen);
            opened.SetData();
            stage.Run(0.1f);
            problems.AddRange(grey.Except(GreyIn(screen)).Select(path => $"{screen.Class.Name}: {path} stays grey"));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>How often each thing can still be done today, by its counter.</summary>
    static IEnumerable<(string Counter, int Left)> Tries =>
    [
        ("AdVideo_Watched", Client.Ad.RewardsADay - Client.Ad.TodayWatchedTimes),
        ("UseAlchemy", Client.Alchemy.RemainUseTimes),
        ("BuyStamina", Client.Me.Stamina.RemainBuyTimes),
        ("GuildPrayed", Client.Me.VIPLevel.Data.Guild_PrayLimit - Client.System.DailyValue["GuildPrayed"].OptInt(0)),
        (GuildAcrossFight.PlayedKey, Client.Me.Guild?.GuildAcrossFight.RemainPlayTimes ?? 0),
        (ModCampaign.TeamPlayedKey, Client.Campaign.TeamCampaignRemainPlayTimes),
        (ModMine.AttacksKey, Client.Mine.RemainAttackTimes),
        (ModMine.OccupationsKey, Client.Mine.RemainOccupyTimes),
        (ModConquest.ResetsKey, Client.Conquest.RemainResetTimes),
        (ModRingTask.TodayCounter, Client.RingTask.MaxDailyCount - Client.RingTask.RingTodayCount),
        .. Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values)
            .Select(static level => (CampaignInfo.PlayedKey(level.Data.MapID), level.RemainPlayTimes)),
        .. Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters)
            .Select(static trial => (TrialChapter.PlayedKey(trial.ID), trial.RemainPlayTimes)),
    ];

    /// <summary>As if all had been done so often that a day allows only this much more.</summary>
    static void LeaveTries(int left)
    {
        var today = Client.System.DailyValue;
        foreach (var (counter, tries) in Tries.ToList()) today[counter] = today[counter].OptInt(0) + tries - left;
        var tree = Client.MoneyTree.Info;
        tree.AlreadyFreeCount += Client.MoneyTree.RemainFreeShakeCount - left;
        tree.AlreadyPayCount += Client.MoneyTree.RemainPayShakeCount - left;
        tree.AlreadyPrayCount = 1 - left;
    }

    /// <summary>As if the last features had only just opened: few heroes have grown, and none far.</summary>
    static void BeAtTheDoor()
    {
        int level = Client.FuncMgr.GetFunc("PinnacleArena")!.TargetPlayerLevel;
        Client.Me.Level.SetLevel(level);
        foreach (var hero in Client.Me.GetMyHeros())
        {
            hero.Level.SetLevel(level);
            hero.Rank.SetRank(3);
            hero.Rating.SetRating(4);
        }
    }

    /// <summary>As if all heroes, pets and artifacts had come as far as they can.</summary>
    static void ReachTheTop()
    {
        foreach (var hero in Client.Me.GetMyHeros())
        {
            hero.Level.SetLevel(hero.Level.MaxLevel);
            hero.Rank.SetRank(hero.Rank.MaxRank);
            hero.Rating.SetRating(hero.Rating.MaxRating);
            hero.MaxAllSkills();
            foreach (var talent in hero.Talents) talent.SetLevel(talent.MaxLevel);
            foreach (var mantra in hero.Mantras.Values)
            {
                mantra.Level.SetLevel(mantra.MaxLevel);
                foreach (var skill in mantra.Buffs.Values) skill.BuffInfo.Level = skill.MaxLevel;
            }
        }
        foreach (var pet in Client.Pet.GetPetList()) pet.Level.SetLevel(Client.Pet.PetMaxLevel);
        foreach (var artifact in Client.Artifact.GetUsable()) artifact.Level.SetLevel(Client.Artifact.Levels.Keys.Max());
    }

    /// <summary>Without a choice many buttons are grey whatever the player has.</summary>
    void ChooseARow(DialogUI open)
    {
        var rows = StaleScreens.PartsOf<BaseLoopListItem>(open);
        if (rows.Find(static row => row.Node.Get<Button>() is { Usable: true }) is { } first) stage.Press(first.Node);
        AnswerQuestions();
    }

    static List<string> GreyIn(Screen screen) =>
    [
        .. screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
            .SelectMany(static item => Studio.Find<Button>(item.Node)).Where(static button => IsGrey(button.Node))
            .Select(static button => button.Node.Path),
    ];

    // An open one would take all further presses.
    internal static void AnswerQuestions()
    {
        while (NoticeTip.IsAsking) ((NoticeTip)UI.Tip.GetBaseUI(UIType.Tip_Notice)!).CloseNotice();
    }

    /// <summary>What a notice says that asks nothing.</summary>
    static string? News => ((NoticeTip)UI.Tip.GetBaseUI(UIType.Tip_Notice)!).TipDatas is [{ ButtonCount: 1, OkAction: null } data, ..]
        ? data.Content : null;

    static TextTip? Toast => UI.Tip.GetBaseUI(UIType.Tip_Text) as TextTip;

    List<Button> Open(Screen screen) => Open(new Situation(screen));

    List<Button> Open(Situation situation)
    {
        if (clock.Time != noon) clock.Time = clock.Time.Date.AddDays(1).AddHours(12);
        stage.GoHome();
        foreach (var (item, amount) in owned) item.SetAmount(amount); // which samples may need
        foreach (var (kind, held) in amulets) Client.Pet.AmuletInfos[kind] = held;
        if (triesLeft is { } left) LeaveTries(left); // what was done meanwhile has told the realm's own count
        situation.Open(stage);
        foreach (var (item, _) in owned) item.SetAmount(0);
        foreach (int kind in amulets.Keys) Client.Pet.AmuletInfos.Remove(kind);
        if (owned.Count > 0) UI.Dialog.CurrentScreen!.SetData();
        if (wait > default(TimeSpan))
        {
            clock.Time += wait;
            stage.Run(1.1f);
        }
        return
        [
            .. Choices.All<Button>(situation.Screen)
                .Where(static button => button.Usable && (LeadsOn(button) || LeadsAside(button) || IsGrey(button.Node))),
        ];
    }

    internal static bool LeadsOn(Button button)
    {
        string face = button.Get<Picture>()?.Path ?? "";
        return face.Contains("-jade") || face.Contains("-cinnabar");
    }

    static string GlyphOn(Button button) => $"{button.Node.Find("Glyph")?.Get<Picture>()?.Path}";

    static bool LeadsAside(Button button) => $"{button.Get<Picture>()?.Path}".Contains("-lacquer");

    internal static bool IsGrey(Node? node) => node is not null && (node.Get<Fade>() is { Grey: true } || IsGrey(node.Parent));
}
