/*
 * Enters mini-games from the main game and checks that sound, time scale, listeners and pages are
 * as before on return, and that saves outlive the visit. Sound has two sides: the main game's
 * AudioController with its own settings, and the mini-game's AudioManager with its switches. Tests
 * that change the main side first give it a settings file of their own. EnterHall, PressSpeaker,
 * Heard and LeaveHall form the cycle that the speaker tests repeat; Heard reads the switches, not
 * the actual sound.
 */
using Game.Tests.Scene;
using OrvPlugin.Focus;
using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>What a visit keeps, and what it leaves as it was.</summary>
public sealed class ShellTests : IDisposable
{
    const GameCenterRankingType AnyGame = GameCenterRankingType.TGame;

    readonly SignedInStage stage = new();

    public ShellTests() => TGame.Defines.IsTutorial = true;

    static Audio Loudspeakers => World.Current.Get<Audio>();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheMainGameComesBackAsItWas()
    {
        var main = AudioController.Instance!;
        main.Settings = new(Path.Combine(DataFolder.Cache, "visit.json"));
        (main.IsAudioOn, main.IsMusicOn) = (false, true);
        stage.OpenHub();
        // Taken with the hub already open, because that is the state to which the visit returns.
        var (music, listeners) = (Loudspeakers.Music, Client.EventMgr.ListenerCount);

        stage.EnterFromCity(AnyGame);
        // The main game's music is gone, its switched-off effects carry over, and the game plays
        // music of its own.
        Assert.Equal((null, false, true),
            (Loudspeakers.Music, AudioManager.Ins!.SfxPlayer.IsOn, AudioManager.Ins.MusicPlayer.Source.IsPlaying));
        Assert.False(SystemBroadcastTip.CanShow);
        stage.Touch("Settings");
        stage.Touch("SoundSwitch");
        Assert.False(Loudspeakers[SoundGroup.Effects].Muted);
        // Left slowed down on purpose; the way out has to set it back to 1.
        World.Current.Time.Scale = 0.5f;
        stage.Escape();
        stage.Escape();
        stage.UntilBackInHub();

        Assert.Equal((false, true, true), (main.IsAudioOn, main.IsMusicOn, Loudspeakers[SoundGroup.Effects].Muted));
        Assert.Equal((music, listeners, 1), (Loudspeakers.Music, Client.EventMgr.ListenerCount, World.Current.Time.Scale));
        Assert.True(SystemBroadcastTip.CanShow);
        // The game remembers its own choice: effects are on again although the main game still has
        // them off.
        stage.EnterFromCity(AnyGame);
        Assert.True(AudioManager.Ins!.SfxPlayer.IsOn);
    }

    [Fact]
    public void ASwitchBringsBackWhatTheMainGameHasTurnedDown()
    {
        // A volume of zero is not the same as muted, but the switch has to show both as off.
        // Turning it on must raise the volume too, or nothing would be heard.
        Loudspeakers[SoundGroup.Effects].Volume = 0;
        stage.EnterFromCity(AnyGame);
        stage.Touch("Settings");
        var toggle = Host.Ins!.Node.Find("SoundSwitch")!.Get<Toggle>()!;
        Assert.False(toggle.On);
        stage.Touch("SoundSwitch");
        Assert.Equal((true, 1, false), (toggle.On, Loudspeakers[SoundGroup.Effects].Volume, Loudspeakers[SoundGroup.Effects].Muted));
    }

    /// <summary>
    /// The speaker button turns everything off, then brings back only what the main game hasn't
    /// silenced, be it by switch or by level. Its off state is kept between visits.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheSpeakerLeavesAloneWhatTheMainGameHasSilenced(bool isSwitchedOff)
    {
        var main = AudioController.Instance!;
        main.Settings = new(Path.Combine(DataFolder.Cache, "visit.json"));
        if (isSwitchedOff) main.IsMusicOn = false;
        else main.SetLevel(SoundGroup.Music, 0);
        EnterHall();
        PressSpeaker();
        Assert.Equal((false, false), Heard());
        LeaveHall();
        EnterHall();
        PressSpeaker();
        // Effects return, while music stays off because the main game has silenced it.
        Assert.Equal((false, true), Heard());

        PressSpeaker();
        LeaveHall();
        main.IsMusicOn = true;
        main.SetLevel(SoundGroup.Music, 1);
        EnterHall();
        // Music allowed again by the main game doesn't undo the speaker's own off state; that
        // takes a press.
        Assert.Equal((false, false), Heard());
        PressSpeaker();
        Assert.Equal((true, true), Heard());

        // With both levels at zero there would be nothing left to bring back, so the press turns
        // both on.
        main.SetLevel(SoundGroup.Music, 0);
        main.SetLevel(SoundGroup.Effects, 0);
        PressSpeaker();
        Assert.Equal((true, true), Heard());
    }

    /// <summary>
    /// If something is on, a press turns both off. If both are off, it turns both on, even music
    /// that the main game had switched off, because here the effects were switched off by hand.
    /// </summary>
    [Fact]
    public void TheSpeakerBringsBothBackWhateverTheSwitchesDidBefore()
    {
        var main = AudioController.Instance!;
        main.Settings = new(Path.Combine(DataFolder.Cache, "visit.json"));
        main.IsMusicOn = false;
        EnterHall();
        AudioManager.Ins!.SfxPlayer.IsOn = false;
        PressSpeaker();
        Assert.Equal((true, true), Heard());

        PressSpeaker();
        AudioManager.Ins.MusicPlayer.IsOn = true;
        Assert.Equal((true, false), Heard());
        PressSpeaker();
        Assert.Equal((false, false), Heard());
        PressSpeaker();
        Assert.Equal((true, true), Heard());
    }

    /// <summary>
    /// The presses after the first come while the game is already leaving. They must neither close
    /// the hub nor raise its question; the two further seconds give a late press time to do so.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoPressesEscapeTooOftenOnTheWayOutStaysInTheHub(bool hasOnlyKeys)
    {
        stage.EnterFromCity(AnyGame);
        FocusManager.Ins.Enable = hasOnlyKeys;
        for (int presses = 0; presses < 3; presses++) stage.Escape(isAtOnce: true);
        stage.UntilBackInHub();
        stage.Run(2);
        Assert.Equal((UIType.Dialog_GameCenter, false), (UI.Dialog.CurrentMenu, NoticeTip.IsAsking));
    }

    [Fact]
    public void ALogoutEndsTheVisitAndKeepsTheSave()
    {
        Visit.Enter(AnyGame);
        Host.Save["Coins"] = 7;
        // The key is read now because the host is gone after the logout, and so is the player to
        // whom the save belongs.
        string key = Host.Save.Key;
        Client.Login.Logout();
        stage.Await(static () => UI.Interface.CurrentScene == UISceneName.SCENE_EMPTY, "the title");

        Assert.Equal((null, false, 1), (Host.Ins, AudioController.Instance!.IsLent, UI.Dialog.Get<Fade>()!.Opacity));
        Assert.Equal(7, JObject.Parse(SettingsAES.GetString(key)!)!["Coins"].AsInt());
    }

    /// <summary>
    /// Nothing flushes the save here; running just over a second is enough. The value can't be
    /// found under another game or another player, since both are part of what a save is looked up
    /// by.
    /// </summary>
    [Fact]
    public void ASaveIsWrittenWithinASecondAndBelongsToOnePlayerAndOneGame()
    {
        Visit.Enter(AnyGame);
        Host.Save["Coins"] = 7;
        stage.Run(1.1f);

        Assert.Equal(7, new GameSave(AnyGame)["Coins"].OptInt(0));
        Assert.False(new GameSave(GameCenterRankingType.MergeBlock)["Coins"].IsValid);
        Client.Me.PlayerID = "another";
        Assert.False(new GameSave(AnyGame)["Coins"].IsValid);
    }

    /// <summary>
    /// Two settings objects share one file, like two windows of the game, and take turns. Each
    /// round must read the number that the other window wrote, so neither may rely on values it
    /// loaded earlier.
    /// </summary>
    [Fact]
    public void WhatWasPlayedInAnotherWindowSinceIsThere()
    {
        string file = Path.Combine(DataFolder.Cache, "windows.json");
        File.Delete(file);
        NewComputer.SharedSettings[] windows = [new(file), new(file)];
        for (int coins = 0; coins < 4; coins++)
        {
            SettingsAES.Use(windows[coins % 2], new byte[32]);
            var save = new GameSave(AnyGame);
            Assert.Equal(coins, save["Coins"].OptInt(0));
            save["Coins"] = coins + 1;
            save.Flush();
        }
    }

    /// <summary>
    /// The samples are JSON that breaks off, an array in place of an object, and an object whose
    /// values have wrong types or ranges. The damaged text has to be stored before the visit, which
    /// loads it.
    /// </summary>
    [Theory, InlineData("{\"best_sc"), InlineData("[1]"), InlineData("""{"best_score":[],"recover":3,"max_merge_num":-9,"SfxVol":"x"}""")]
    public void ADamagedSaveDoesNotKeepTheGameFromStarting(string damaged)
    {
        SettingsAES.SetString(new GameSave(AnyGame).Key, damaged);
        Visit.Enter(AnyGame);
        stage.Touch("开始游戏");
        stage.UntilPage<TGame.GameBoard>();
    }

    [Fact]
    public void TheHubOpensOnlyForWhoStandsStill()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        MainMenuGameCamera.Ins!.MoveToTargetPos(new(9, 2.15f, 39), false);
        // A single step, so that the player is still walking when the hub is pressed.
        stage.Run();
        stage.Press(nameof(GamePlatName));
        Assert.Contains("请站稳脚跟再开始游戏哦", stage.Texts());
        Assert.True(MainUI.IsBare);
    }

    /// <summary>
    /// The width stays between 6:13 and 3:5 of the height. At 1280 by 720 it is cut to 720 × 3/5 =
    /// 432; at 480 by 1400 the height is cut to 480 × 13/6 = 1040; 720 by 1280 lies between and
    /// fills the screen.
    /// </summary>
    [Theory, InlineData(1280, 720, 432, 720), InlineData(720, 1280, 720, 1280), InlineData(480, 1400, 480, 1040)]
    public void TheGameStandsUprightInTheMiddle(int width, int height, int gameWidth, int gameHeight)
    {
        Visit.Enter(AnyGame);
        stage.Resize(width, height);
        var area = Host.Menu.Node.Rect!.OnScreen;
        Assert.Equal([gameWidth, gameHeight, width / 2, height / 2],
            new[] { area.Size.X, area.Size.Y, area.Center.X, area.Center.Y }.Select(static x => MathF.Round(x)));
    }

    /// <summary>
    /// A listener that throws is logged and the next one still hears the event. Listeners from
    /// before the visit, or from the previous one, are dropped on entering, so only the 1 is heard.
    /// </summary>
    [Fact, Logs("A listener failed")]
    public void AllListenersHearAndEndWithTheVisit()
    {
        var (happening, heard) = (new ClientEvent(), new List<object?>());
        happening.Register((_, _) => heard.Add("before any visit"));
        Visit.Enter(AnyGame);
        happening.Register(static (_, _) => throw new InvalidOperationException());
        happening.Register((_, args) => heard.Add(args[0]));
        happening.Trigger(1);
        Visit.Enter(AnyGame);
        happening.Trigger(2);
        Assert.Equal([1], heard);
    }

    /// <summary>
    /// After 120 seconds of play there is still no advert, at 121 there is one, and a second later
    /// none again. An absence of 119 seconds leaves the timer alone, while 120 set it to zero. With
    /// adverts removed, no amount of play brings one.
    /// </summary>
    [Fact]
    public void InterstitialsComeAfterTwoMinutesOfPlayOrOfAbsence()
    {
        Visit.Enter(AnyGame);
        var pacing = new AdManager();
        List<bool> shown = [];
        pacing.Pass(500);
        Assert.False(pacing.CanShowInter(), "a computer has none");
        (pacing, _) = (new(), AdvertNetwork.Install());
        foreach (int seconds in (int[])[120, 1, 1])
        {
            pacing.Pass(seconds);
            pacing.ShowInter(shown.Add);
        }
        foreach (int away in (int[])[119, 120])
        {
            pacing.OnAppPause(true, 1000);
            pacing.OnAppPause(false, 1000 + away);
            shown.Add(pacing.intervalTimer == 0);
        }
        Host.Ads.IsRemoveAds = true;
        pacing.Pass(500);
        pacing.ShowInter(shown.Add);
        Assert.Equal([false, true, false, false, true, false], shown);
    }

    /// <summary>
    /// The device overrules the server, and an update from the device is merged into its layer. Its
    /// null takes "device" away, so TypeName falls back to "server", while SupportFeedback stays
    /// false from the earlier update.
    /// </summary>
    [Fact]
    public void HigherLayersOfTheConfigurationOverruleLowerOnes()
    {
        Visit.Enter(AnyGame);
        var config = Host.Config;
        config.UpdateServerConfig(new() { ["TypeName"] = "server", ["share_url"] = "server" });
        config.UpdateNativeConfig(new() { ["TypeName"] = "device", ["SupportFeedback"] = false });
        Host.Native.OnEvent(NativeModule.ConfigUpdateEvent, """{"TypeName":null,"share_url":"outside"}""");
        Assert.Equal(("1.0.0", "server", "outside", false), (config.Version, config.TypeName, config.ShareURL, config.SupportFeedback));
    }

    void EnterHall()
    {
        stage.EnterFromCity(GameCenterRankingType.ShootMerge);
        ShootMerge.MainBoard.Show();
        stage.Run(1);
    }

    void LeaveHall()
    {
        stage.Escape();
        stage.UntilBackInHub();
    }

    /// <summary>
    /// Works only while the hall is the open page; on another page the cast fails.
    /// </summary>
    static void PressSpeaker() => ((ShootMerge.MainBoard)Visit.Page!).OnClickSound();

    static (bool Music, bool Effects) Heard() => (AudioManager.Ins!.MusicPlayer.IsOn, AudioManager.Ins.SfxPlayer.IsOn);
}
