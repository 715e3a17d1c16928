using Engine;
using Engine.Tests;
using Game;
using Game.Tests.Features;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using OrvPlugin.Pack.Socket;
using Shell;
using TGame;

namespace Bench;

/// <summary>
/// Ten minutes as a player spends them: the city and three other regions, twenty screens for the first and the second time, two fights and
/// a casual game. A frame in which the main thread works for long is felt, unless a loading screen lies over it. What the threads that draw
/// take is told by other rows.
/// </summary>
sealed class TenMinutesRow : SeparateMeasurement
{
    const float Frame = 1 / 15f;
    const int Felt = 50, Stalled = 100, Named = 8;

    static readonly Type[] everyday =
    [
        typeof(HeroListBoard), typeof(CharacterBoard), typeof(PackageBoard), typeof(EquipBoard), typeof(MailDialog), typeof(TaskDialog),
        typeof(SignInDialog), typeof(MallBoard), typeof(StoreBoard), typeof(AltarBoard), typeof(ArenaBoard), typeof(FriendBoard),
        typeof(GuildBoard), typeof(ChatBoard), typeof(RankingBoard), typeof(MapBoard), typeof(SettingsDialog), typeof(PlayerInfoDialog),
        typeof(PetInfoBoard), typeof(AdventureWorldBoard),
    ];

    readonly record struct Slow(double Work, string Where, bool IsCovered);

    readonly List<Slow> frames = [];
    World world = null!;
    string where = "the loading screen";
    double played;

    protected override IEnumerable<Line> MeasureHere()
    {
        ScreensRow.Rehearse();
        DrawnFrames.Run(() =>
        {
            WindowSize.Set(1280, 720);
            world = new();
            using var stage = new SignedInStage(Account.Tester, world);
            Log.InfoEnabled = false;
            world.Get<Drawing>().Quality = Quality.Low;
            Defines.IsTutorial = true;
            Play();
            return true;
        });
        return
        [
            .. Tell($"frames over {Felt} ms in {played / 60:0} minutes", Felt, isCovered: false),
            .. Tell($"frames over {Stalled} ms behind its loading screens", Stalled, isCovered: true),
        ];
    }

    /// <summary>How many took too long, and where; the slowest in any case.</summary>
    IEnumerable<Line> Tell(string what, int most, bool isCovered)
    {
        var all = frames.Where(frame => frame.IsCovered == isCovered).OrderByDescending(static frame => frame.Work).ToList();
        int slow = all.Count(frame => frame.Work > most);
        yield return new(what, $"{slow}", $"of {all.Count}", slow, "", Goal.AtMost, 0);
        foreach (var (work, place, _) in all.Take(Math.Clamp(slow, 1, Named)))
            yield return new($"  {place}", Timing.Text(work), "", work, " ms", Goal.None, 0);
    }

    void Play()
    {
        EnterServer.Show(); // whose pictures the player has seen before
        world.Step(Frame);
        CityRow.DrawFrame(world);
        PlayFrame(static () => LoadingBar.Show("", null));
        Do("the first arrival in the city", EnterServer.ShowCity, 5);
        Walk(PortalEnum.ZhuCheng, 60);
        foreach (string time in new[] { "first", "second" })
            foreach (var screen in Screens.All.Where(static screen => everyday.Contains(screen.Class))) Open(screen, time);
        Fight(1001);
        foreach (var region in new[] { PortalEnum.LongGong, PortalEnum.PengLaiXianJing, PortalEnum.HuoYanShan })
        {
            Do($"arriving in {region}", () => PortalItem.MoveToScene(region), 5);
            Walk(region, 50);
        }
        Fight(1005);
        Do("the hub of casual games", GameCenterBoard.Show, 5);
        Do("a casual game", static () => Client.GameCenter.EnterGame(GameCenterRankingType.MergeBlock), 60);
        Do("back from a casual game", Host.OnReturnClick, 30);
    }

    /// <summary>Goes from one character to the next.</summary>
    void Walk(PortalEnum region, float seconds)
    {
        const float each = 10;
        var folk = Client.Scene.Npcs.Values.Where(npc => npc.SceneID == region).ToArray();
        for (int i = 0; i * each < seconds; i++)
            Do($"walking in {region}", () => MainMenuGameCamera.Ins!.MoveToTargetPos(folk[i % folk.Length].Position, false), each);
    }

    void Open(Screen screen, string time)
    {
        Do($"opening {screen.Class.Name} for the {time} time", () => ScreenSamples.Open(screen), 1.5f);
        Do($"closing {screen.Class.Name}", UI.Dialog.CloseUI, 0.5f);
    }

    void Fight(int id)
    {
        var level = new HelpMapInfo(Client.Campaign[id]!.Data);
        var team = new TeamInfo();
        foreach (int hero in new[] { 8001, 8003, 8004, 8010, 8014 }) team.SetHero(hero, -1);
        Do($"entering the fight {id}", () =>
        {
            level.InitEnemy();
            Client.Game.SetUp(level, GameMode.Campaign, team);
            Client.Game.StartGame(level.Data.SceneName);
        }, 5);
        GameManager.ins!.AutoUseSkill = true;
        Do($"the fight {id}", static () => { }, 60);
        Do($"leaving the fight {id}", static () => UI.Interface.ExitGame(UIBackType.Main), 15);
    }

    /// <summary>Does something and plays on for some seconds, and for as long as something loads.</summary>
    void Do(string what, Action press, float seconds)
    {
        where = what;
        PlayFrame(press);
        for (float time = 0; time < seconds || UI.Load.CurrentLoad != UIType.None; time += Frame) PlayFrame(null);
    }

    /// <summary>Waits for what other threads do, since the frames that pass meanwhile are like any other.</summary>
    public static void AwaitOthers()
    {
        while (WebSocketPack.Ins.IsUnderWay || Background.IsUnderWay) Thread.Sleep(1);
    }

    void PlayFrame(Action? press)
    {
        AwaitOthers();
        bool isCovered = UI.Load.CurrentLoad != UIType.None;
        double setUp = 0;
        ScreenSamples.SetUp = needed => setUp += Timing.Work(needed);
        double work = Timing.Work(() =>
        {
            press?.Invoke();
            world.Step(Frame);
            CityRow.DrawFrame(world);
        });
        frames.Add(new(work - setUp, where, isCovered));
        played += Frame;
    }
}
