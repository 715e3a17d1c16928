/*
 * Takes the dialogs of Screens.All one by one through a change of day, on a clock the test sets
 * itself, and compares what each shows before it, after it and when opened afresh. The test enters
 * the town and hands each dialog to Check, which uses up the day's allowances, opens the screen,
 * makes choices and moves the clock on. Complaints gather in one list and are reported together at
 * the end. The checks share one stage and clock, so each begins on the date the last one reached.
 */
using System.Text.RegularExpressions;
using Game.Tests.Scene;

namespace Game.Tests.Ui;

/// <summary>A screen that is open when the day turns shows the new one, and keeps what the player has chosen on it.</summary>
public sealed partial class NewDayTests : IDisposable
{
    /// <summary>Screens that may go on showing what they did.</summary>
    static readonly Dictionary<string, string> steady = new()
    {
        ["ActivityShopBoard"] = "the chosen shop stays, while another may have become the first",
        ["ArenaChampionDialog"] = "tells of the day on which it was opened",
        ["DefeatBoard"] = "gives other advice each time",
        ["ExpTowerGetRewardDialog"] = "another run each time",
        ["FriendBoard"] = "suggests others each time",
        ["GameCenterRankingBoard"] = "a ranking as it was fetched",
        ["GuildAcrossLeaderBoard"] = "a ranking as it was fetched",
        ["GuideDialog"] = "gives other advice each time",
        ["MailDialog"] = "the letter that is being read stays",
        ["MallBoard"] = "who has bought something just now",
        ["MallOneRechargeDialog"] = "what was left when the player wanted to buy",
        ["MineInfoDialog"] = "another mine each time",
        ["NewServerActivityDialog"] = "the chosen day stays",
        ["NightPackageDialog"] = "says that the evening's package has ended",
        ["NoticeDialog"] = "its posters take turns",
        ["PinnacleArenaBattleDetailDialog"] = "another fight each time",
        ["TaskVictoryBoard"] = "tells of the fight that was won just now",
        ["TrialsEquipmentBoard"] = "the card in front stays",
        ["TrialsSupplyBoard"] = "the card in front stays",
    };

    readonly TestClock clock = new() { Time = new(2026, 3, 4, 12, 0, 0) };
    readonly SignedInStage stage;
    readonly List<string> problems = [];
    /// <summary>
    /// Counts the calls of NoteGone. At zero the test fails, since its check for touches would
    /// never have run.
    /// </summary>
    int gone;

    public NewDayTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NoScreenSleepsOverItOrForgetsAChoice()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        Pass(1);
        UI.EventMgr.RegisterListener();
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog)) Check(screen, screen.Class.Name);
        Assert.True(gone > 0, "no screen has gone with its day");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    void Check(Screen screen, string name)
    {
        // Counted from the date the last check reached, so the clock is only ever set forward: 4
        // March 22:00, 5 March 06:00, then 5 March 22:00 for the next screen.
        clock.Time = clock.Time.Date.AddHours(22);
        Pass(3);
        SpendTheDay();
        var unsteady = Open(screen);
        GoHome();
        // Both openings fall on the same evening, so whatever only one of them showed has nothing
        // to do with the day and is left out of both comparisons below.
        unsteady.SymmetricExceptWith(Open(screen)); // what differs each time
        Choices.Make(screen);
        Pass(0.5f);
        var (before, chosen) = (Shown(screen), Choices.On(screen));
        var yesterday = Client.System.DailyValue;
        clock.Time = clock.Time.Date.AddDays(1).AddHours(6);
        // A screen without buttons may close unnoticed, as there is nothing on it to press. The
        // handler comes off again before GoHome, so that only closings around the change of day
        // count.
        if (Choices.All<Button>(screen).Any()) UI.Dialog.OnBack += NoteGone;
        // Waits until the client holds another DailyValue, for 30 rounds of one second at most.
        // The five seconds after that give the screen time to follow.
        for (int seconds = 0; Client.System.DailyValue == yesterday && seconds < 30; seconds++) Pass(1);
        Pass(5);
        UI.Dialog.OnBack -= NoteGone;
        if (screen.Layer.GetBaseUI(screen.Info.Type) is null) return; // it was there for some seconds only
        // Only lost choices count, not added ones. This stands before the exit for steady screens,
        // so those too must keep what was chosen.
        problems.AddRange(chosen.Except(Choices.On(screen)).Select(choice => $"{name} forgets {choice}"));
        var after = Shown(screen);
        GoHome();
        Open(screen);
        Choices.Make(screen);
        Pass(0.5f);
        var fresh = Shown(screen);
        GoHome();
        if (steady.ContainsKey(name) || name.EndsWith("LogDialog", StringComparison.Ordinal)) return;
        // With before {A, B}, after {A, C} and fresh {C, D}, A is reported as still shown and D as
        // not shown yet.
        problems.AddRange(before.Intersect(after).Except(fresh).Except(unsteady).Select(part => $"{name} still shows \"{part}\""));
        problems.AddRange(fresh.Except(after).Except(before).Except(unsteady).Select(part => $"{name} doesn't show \"{part}\" yet"));
    }

    /// <summary>Whoever was about to press something on it mustn't hit what lay below.</summary>
    void NoteGone(UIStack last, UIStack now)
    {
        gone++;
        // Touches must still be blocked at the moment the screen goes.
        if (MainUICamera.instance.IsTouchEnabled) problems.Add($"{last.Top} goes under the hand");
    }

    void GoHome()
    {
        UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        Pass(0.2f);
    }

    HashSet<string> Open(Screen screen)
    {
        ScreenSamples.Open(screen);
        Pass(1);
        return Shown(screen);
    }

    // In long steps, since only the clock matters.
    static void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.1f)
        {
            World.Current.Step(0.1f);
            SignedInStage.AwaitReplies();
        }
    }

    /// <summary>All texts and pictures, but for what counts down and paintings that are drawn by lot.</summary>
    static HashSet<string> Shown(Screen screen) =>
    [
        .. Choices.All<Label>(screen).Select(static label => Countdown().Replace(label.Text, "#")),
        .. Choices.All<Picture>(screen)
            .Where(static shown => shown.Node.Get<ChooseBGRandom>() is null)
            .Select(static shown => $"{shown.Path}"),
    ];

    /// <summary>Has the game believe that the player has done everything today that can be done.</summary>
    static void SpendTheDay()
    {
        // Has to be fetched anew for each screen, since the turn of the day replaces DailyValue.
        // Used-up allowances make the evening differ from the morning; without them an outdated
        // screen could look right.
        var today = Client.System.DailyValue;
        IEnumerable<string> counters =
        [
            "AcrossChatTimes", "BuyStamina", "Hero_BuySkillPoint", "GuildPrayed", "Campaign_ResetElite", "UseAlchemy", "AdVideo_Watched",
            GuildAcrossFight.PlayedKey, ModCampaign.TeamPlayedKey, ModMine.AttacksKey, ModMine.OccupationsKey, ModConquest.ResetsKey,
            ModExpTower.GainedKey, ModRingTask.TodayCounter,
            .. Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values)
                .Select(static level => CampaignInfo.PlayedKey(level.Data.MapID)),
            .. Client.Trial.GetAllChapters(TrialType.Equipment).Select(static chapter => TrialChapter.PlayedKey(chapter.ID)),
            .. Client.Shop.GetAllShops(unlockedOnly: true).Select(static shop => ShopInfo.RefreshKey(shop.Data.ID)),
        ];
        foreach (string counter in counters) today[counter] = 2;
        today[ModTreasure.OpenedKey] = new JArray(Client.Treasure.RewardPos.Keys.Select(static chest => (JToken)chest));
        foreach (string done in new[] { "GetGuildReward", ModSignIn.NormalKey, ModSignIn.VIPKey }) today[done] = true;
        (Client.Arena.TodayPlayedTimes, Client.Glory.TodayPlayedTimes, Client.PinnacleArena.TodayPlayedTimes) = (2, 2, 2);
        foreach (var friend in Client.Friend.FriendList.Values) friend.TodaySendSta = true;
    }

    /// <summary>
    /// "3天12小时" becomes "#天#小时" and "15分" becomes "#分", while a bare "3天" keeps its number and is
    /// compared.
    /// </summary>
    [GeneratedRegex(@"\d+(?=天\d+小时|小时|分|秒)")] private static partial Regex Countdown();
}
