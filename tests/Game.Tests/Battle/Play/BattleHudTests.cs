/*
 * Checks what the battle's display tells the player: life bars, floating texts, marks, icons,
 * countdowns and loot. Most tests enter through EnterHeld, which stops the fight, and then call a
 * character's hud, health, buffs or skills directly, let time run and read the display's nodes.
 * Texts run off and icons count down with time, so the length of each run is part of what is
 * tested. Where a countdown needs the fight's own clock, the test resumes the game first.
 */
using System.Numerics;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

public sealed class BattleHudTests : BoardedLevel
{
    static Hero Leader => Hero.HeroList[0]!;
    /// <summary>
    /// Looked up anew at each use, so a test that goes on with the same foe after its death takes
    /// it into a local first.
    /// </summary>
    static Enemy Foe => Enemy.enemies[0];

    static HUDCharacterProgress BarOf(CharacterCom character) => GameEvent.Ins!.Get<BattleHud>()!.BarOf(character)!;

    [Fact]
    public void ABarStaysOverItsCharacterDrainsAfterAHitAndGoesWithItsLife()
    {
        EnterHeld();
        var (foe, bar) = (Foe, BarOf(Foe));
        // The steered hero's bar is green, those of the rest of the party blue.
        Assert.Equal((DisplayHUD.Green, DisplayHUD.Blue), (BarOf(Leader).ForeSlider.Color, BarOf(Hero.HeroList[1]!).ForeSlider.Color));
        Assert.InRange(Vector2.Distance(bar.Node.Rect!.OnScreen.Center, Seen(foe.characterHealth.hud.target.WorldPosition)), 0, 2);

        foe.characterHealth.SetHPSafe(0.4e8f);
        stage.Run(0.05f);
        // A life of 0.4e8 fills 0.4 of the bar, so full life is 1e8 here. The front shows the loss
        // within 0.05 seconds, while the slider behind it still lies between 0.6 and 0.95 and
        // needs up to a second more to come down.
        Assert.Equal(0.4f, bar.ForeSlider.Filled, 0.001f);
        Assert.InRange(bar.CenterSlider.Filled, 0.6f, 0.95f);
        stage.Run(1);
        Assert.Equal(0.4f, bar.CenterSlider.Filled, 0.001f);

        PlayedLevel.Kill(foe);
        Assert.False(bar.Node.Active);
    }

    [Fact]
    public void BarsOfFightersWhoStandCloseDontTouch()
    {
        EnterHeld();
        // The worst case: the whole party on one spot, so that bars drawn simply over the heads
        // would cover one another.
        foreach (var hero in Hero.Party) hero.Node.WorldPosition = Leader.Position;
        stage.Run(1);
        var bars = Hero.Party.Select(static hero => BarOf(hero).Room).ToList();
        Assert.True(bars.Count > 3);
        // A bar touches itself, so a single match means that it touches no other. The count before
        // it keeps this from passing on too few bars.
        Assert.All(bars, bar => Assert.Single(bars, other => other.Touches(bar)));
    }

    [Fact]
    public void EveryKindOfTextFloatsUpAndIsUsedAgain()
    {
        EnterHeld();
        var hud = Foe.characterHealth.hud;
        hud.LessHP(152.9f, critical: true, extra: false, isDie: false);
        hud.AddHP(1.6f, false);
        hud.AddHP(0.6f, false);
        hud.LessHP(0, critical: true, extra: false, isDie: false);
        hud.LessHP(70, critical: false, extra: false, isDie: true);
        hud.ShowDeBuff("晕眩");
        // Six calls leave four texts. 152.9 loses its fraction, 1.6 and 0.6 make 2.2 and so +2,
        // the blow of 0 adds nothing, and the blow that kills shows its word instead of 70.
        Assert.Equal(["-152", "+2", "斩杀", "晕眩"], Floating()); // what follows soon is added up

        var made = new HashSet<HUDText>();
        for (int round = 0; round < 2; round++)
        {
            stage.Run(1.5f);
            Assert.Empty(Floating());
            // Raised as an event for each kind there is, so that a newly added kind without a text
            // fails here.
            foreach (var kind in Enum.GetValues<FloatingText>()) GameEvent.Ins!.OnFloatingText!(hud, kind, 7, "字");
            Assert.DoesNotContain("", Floating());
            made.UnionWith(Studio.Find<HUDText>(UI.HUD.Node));
        }
        // If no object were used again, two rounds of N texts would need 2N of them. At most 2N -
        // 4 means that four or more served in both rounds.
        Assert.InRange(made.Count, Floating().Length, 2 * Floating().Length - 4);
    }

    [Fact]
    public void HitsInARowAreOneNumber()
    {
        EnterHeld();
        var hud = Foe.characterHealth.hud;
        foreach (float hit in (float[])[10, 20, 30]) hud.LessHP(hit, critical: false, extra: false, isDie: false);
        Assert.Equal(["-60"], Floating());
        // Long enough for the first number to go. The next hit then starts again at its own 40 and
        // doesn't go on to 100.
        stage.Run(1.4f);
        hud.LessHP(40, critical: false, extra: false, isDie: false);
        Assert.Equal(["-40"], Floating());
    }

    [Fact]
    public void OnlyWhatOnesOwnTeamDealsIsToldInLargeNumbers()
    {
        EnterHeld();
        // Both take the same blow, so a difference in size can only come from the side that was
        // struck.
        foreach (var struck in new CharacterCom[] { Foe, Leader })
            struck.characterHealth.hud.LessHP(struck.characterHealth.HPMax, critical: true, extra: false, isDie: false);
        stage.Run(0.1f);
        Assert.True(SizeOver(Foe) > 1.5f * SizeOver(Leader));

        static float SizeOver(CharacterCom struck) => Studio.Find<HUDText>(UI.HUD.Node)
            .Single(text => text.CanGoOn(struck.characterHealth.hud.target)).Node.Scale.X;
    }

    [Fact]
    public void WhatIsDealtOnTopOfABlowIsCountedWithIt()
    {
        EnterHeld();
        var hud = Foe.characterHealth.hud;
        hud.LessHP(10, critical: false, extra: false, isDie: false);
        hud.LessHP(5, critical: false, extra: true, isDie: false);
        Assert.Equal(["-15"], Floating());
    }

    [Fact]
    public void OfEachSidesCallsOneIsReadAndAlwaysWhatThePlayerCastsAndABossThreatens()
    {
        EnterHeld();
        var (mine, theirs) = (Leader.characterHealth.hud, Foe.characterHealth.hud);
        // The second call of a side finds the first still there and is left out. The player's own
        // cast and the boss's threat are shown all the same, which makes four.
        foreach (string call in (string[])["一诺剑", "点墨"]) mine.ShowSkillName(FloatingText.AllySkill, call);
        foreach (string call in (string[])["乱箭", "梳子呢"]) theirs.ShowSkillName(FloatingText.EnemySkill, call);
        mine.ShowSkillName(FloatingText.AllySkill, "灯雨", isOwn: true);
        theirs.ShowSkillName(FloatingText.BossSkill, "这边走");
        Assert.Equal(["一诺剑", "乱箭", "灯雨", "这边走"], Floating());
        stage.Run(1.4f);
        // The boss speaks first this time and takes up his side's one place, so the enemy's call
        // after him is left out. The ally's call is on the other side and is shown.
        theirs.ShowSkillName(FloatingText.BossSkill, "这边走");
        theirs.ShowSkillName(FloatingText.EnemySkill, "乱箭");
        mine.ShowSkillName(FloatingText.AllySkill, "点墨");
        Assert.Equal(["这边走", "点墨"], Floating());
    }

    [Fact]
    public void TextsOverOnePlaceMakeRoomForOneAnother()
    {
        EnterHeld();
        // Calls marked as the player's own are not left out, so three of them and the bar have to
        // share the space over one head.
        for (int i = 0; i < 3; i++) Leader.characterHealth.hud.ShowSkillName(FloatingText.AllySkill, "灯雨", isOwn: true);
        var rooms = Studio.Find<HUDText>(UI.HUD.Node).Select(static text => text.Room).Append(BarOf(Leader).Room).ToList();
        Assert.All(rooms, room => Assert.Single(rooms, other => other.Touches(room)));
    }

    [Fact]
    public void TextsKeepOffFacesAndTheSteeredHeroIsMarked()
    {
        EnterHeld();
        var fighters = CharacterManager.Everybody().ToList();
        foreach (var hero in Hero.HeroList) hero!.characterHealth.hud.ShowSkillName(FloatingText.AllySkill, "来，跟着灯走", isOwn: true);
        var screen = UI.HUD.Node.Rect!;
        // A face is taken to be half a unit below the point that the bar hangs on. FromScreen
        // turns it into the coordinates in which the texts' rooms are given.
        var faces = fighters.Select(static fighter => fighter.characterHealth.hud.target.WorldPosition - Vector3.UnitY / 2)
            .Select(face => screen.FromScreen(Seen(face)));
        var rooms = Studio.Find<HUDText>(UI.HUD.Node).Select(static text => text.Room).ToList();
        Assert.All(faces, face => Assert.DoesNotContain(rooms, room => room.Contains(face)));
        Assert.Equal([Leader], Hero.HeroList.Where(hero => BarOf(hero!).steeredMark.Active));
    }

    [Fact]
    public void TheSteeredHerosMarkStandsOverTheBarAndOverAName()
    {
        EnterHeld();
        var bar = BarOf(Leader);
        // Heights grow upwards, so the mark's lowest edge has to be above the bar's highest.
        Assert.True(bar.steeredMark.Rect!.OnScreen.Min.Y > bar.hud!.Rect!.OnScreen.Max.Y);
        // A name takes the space right above the bar, and the mark has to move up over it.
        Leader.characterHealth.hud.InitNickName("凌霄（游客@10001）");
        stage.Run(0.1f);
        Assert.True(bar.steeredMark.Rect!.OnScreen.Min.Y > bar.NickNameLabel.Node.Rect!.OnScreen.Max.Y);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void TextsKeepOffWhatIsToldOfAChiefAndByTheGuide(bool ofChief)
    {
        EnterHeld();
        if (!ofChief) Signpost.Point(Signpost.Find("Slot0/Skill")!, "招式亮了就按它。我起个调，你们跟上。");
        var hud = Leader.characterHealth.hud;
        var strip = ofChief ? Board.labBossTrick.Node.Parent! : StoryGuideDialog.Ins!.Speech.First(static part => part.IsActive);
        if (ofChief) Board.labBossTrick.Text = "每12秒暗4秒，多受90%的伤害。\n那时放大招。"; // the strip is as large as its words
        strip.Active = true;
        stage.Run(0.1f);
        // Measured while the strip is shown, and kept for the checks made while it is hidden.
        var told = UI.HUD.Node.Rect!.BoundsOf(strip.Rect!);
        var place = strip.Rect!.OnScreen;
        var (from, way) = Camera.RayThrough(place.Center with { Y = place.Min.Y });
        // Moves the head along the camera's ray through the middle of the strip's lower edge, at
        // the same distance as before. A text over the head would then come to lie right under the
        // strip.
        hud.target.WorldPosition = from + way * Vector3.Distance(from, hud.target.WorldPosition);
        Assert.False(IsUnder(Call()));
        strip.Active = false;
        // The first call has to be gone, since Call expects a single text.
        stage.Run(1.5f);
        var call = Call();
        // The counter-check: with the strip hidden the text does lie there, so the strip alone had
        // pushed the first one away.
        Assert.True(IsUnder(call));
        strip.Active = true;
        stage.Run(0.1f);
        Assert.False(IsUnder(call)); // nor does what floats there already stay under it

        HUDText Call()
        {
            hud.ShowSkillName(FloatingText.AllySkill, "灯雨", isOwn: true);
            return Assert.Single(Studio.Find<HUDText>(UI.HUD.Node));
        }
        bool IsUnder(HUDText text) => text.Room.Touches(told);
    }

    [Fact]
    public void TextsStayOverTheFightWhereverTheCameraGoes()
    {
        EnterHeld();
        var hud = Leader.characterHealth.hud;
        hud.ShowSkillName(FloatingText.AllySkill, "灯雨", isOwn: true);
        hud.AddHP(100, critical: false);
        stage.Run(0.5f);
        var (head, texts) = (hud.target.WorldPosition, Studio.Find<HUDText>(UI.HUD.Node));
        var (seen, rooms) = (Seen(head), texts.ConvertAll(static text => text.Room.Center));
        // Otherwise the camera's script would take back the place set by hand.
        MoxCamera.Ins!.Enabled = false;
        Camera.Node.WorldPosition += new Vector3(3, 0, 0);
        stage.Run(0.05f);
        float way = (Seen(head) - seen).X;
        // The move has to be plain to see, or texts that stand still could pass the comparison
        // below.
        Assert.True(MathF.Abs(way) > 50);
        // Each text has gone as far sideways as the head it belongs to, give or take 8.
        Assert.All(texts.Zip(rooms), its => Assert.Equal(way, (its.First.Room.Center - its.Second).X, 8f));
    }

    [Fact]
    public void WhatOnlyAddsToTheFightIsLeftOutWhereThereIsNoRoom()
    {
        EnterHeld();
        var hud = Leader.characterHealth.hud;
        // The numbers make the texts differ, so that they can't count as one and forty of them
        // compete for the space.
        for (int i = 0; i < 40; i++) hud.ShowDeBuff($"破绽{i}");
        Assert.InRange(Floating().Length, 3, 20);
        // Even on the full screen a cast of the player's own finds its place.
        hud.ShowSkillName(FloatingText.AllySkill, "灯雨", isOwn: true);
        Assert.Contains("灯雨", Floating());
    }

    [Fact]
    public void WhoeverOfThePartyHasLittleLifeLeftIsMarked()
    {
        EnterHeld();
        foreach (var character in new CharacterCom[] { Leader, Foe }) character.characterHealth.SetHPSafe(0.2e8f);
        stage.Run(0.1f);
        // At a fifth of its life the hero is marked over the head and on the board's card. A foe
        // with as little left isn't, nor is the card of an unhurt hero.
        Assert.Equal((true, false, true, false), (IsMarked(BarOf(Leader)), IsMarked(BarOf(Foe)),
            IsMarked(Board.heroInfos[0].life), IsMarked(Board.heroInfos[1].life)));
        Leader.characterHealth.SetHPSafe(0.9e8f);
        stage.Run(0.1f);
        Assert.False(IsMarked(BarOf(Leader)));

        static bool IsMarked(HUDProgressBase bar) => bar.hurtMarks[0].Active;
    }

    [Fact]
    public void GoldIsCountedAtOnceAndDropsWhenTheyReachTheBag()
    {
        EnterHeld();
        // Exactly two items, so that the bag's count has a known end.
        Foe.enemyDef!.Rewards = new() { DroppedItems = { Client.Item[100001]!, Client.Item[100002]! } };
        PlayedLevel.Kill(Foe);
        stage.Run(0.5f);
        Assert.NotEqual(0, Client.Game.GameInfo.Reward.GoldReward);
        Assert.Equal(($"{Client.Game.GameInfo.Reward.GoldReward}", "0"), (Board.CoinCountLabel.Text, Board.PackageCountLabel.Text));

        // Coins are drops too, but they don't fly to the bag.
        var drop = Studio.Find<DropItem>(UI.HUD.Node).First(static drop => drop is not DropCoin);
        var last = Vector2.Zero;
        // The place is noted in each frame, so that the last one before the drop is put away is
        // known.
        PlayedLevel.Until(() => !drop.Node.Active, () => last = drop.Node.Rect!.OnScreen.Center);
        const float speed = 2400; // pixels a second
        // The drop may vanish a little before the bag, by no more than it flies within the slack
        // of a frame.
        Assert.InRange(Vector2.Distance(last, PackageIcon.pos!.Value), 0, speed * FrameLength.Slack);
        Assert.Equal("2", Board.PackageCountLabel.Text);
    }

    [Fact]
    public void AClickedEnemyIsRingedUntilItFallsAndClickedGroundIsMarked()
    {
        EnterHeld();
        var foe = Enemy.enemies.MaxBy(static enemy => enemy.Position.Z)!;
        Drag(Seen(foe.Position + Vector3.UnitY));
        var ring = Assert.Single(Studio.Find<FocusFire>(UI.HUD.Node));
        // The foe to kill is read from the leader's order and not from the local, so the ring is
        // tested on whomever the click chose.
        PlayedLevel.Kill(Leader.characterAttack.ForceAttackTarget!);
        stage.Run(0.1f);
        Assert.False(ring.Node.Active);

        Driver.ResumeHoldGame();
        var goal = Leader.Position + new Vector3(0, 0, 2); // above the heroes' cards
        Drag(Seen(goal));
        Assert.True(HitPoint.Ins!.Node.Active);
        Assert.InRange(Vector3.Distance(HitPoint.Ins.Node.WorldPosition, goal), 0, 1.5f);
    }

    [Fact]
    public void HealingThatIsBlockedShowsNoNumber()
    {
        EnterHeld();
        var health = Foe.characterHealth;
        // Wounded first, as full life would leave nothing to heal and the test nothing to show.
        health.SetHPSafe(0.4e8f);
        // Healing is off for the next nine seconds. The three ways to heal are then tried in turn:
        // a cure, the fighter's own recovery, and life drawn from damage, which needs
        // physicsVampire above zero.
        health.disableCureTimeStamp = health.Time.Now + 9;
        health.Cure(100, null);
        health.CauseRecover();
        health.physicsVampire = 100;
        health.Vampirism(1000, false, Leader);
        Assert.Empty(Floating());
    }

    [Fact]
    public void AHeldPointerGivesItsOrderOnce()
    {
        EnterHeld();
        var foe = Enemy.enemies.MaxBy(static enemy => enemy.Position.Z)!;
        int orders = 0;
        GameEvent.Ins!.OnFocusFire += _ => orders++;
        // The same point sixty times over is a press that is held, not sixty clicks.
        Drag([.. Enumerable.Repeat(Seen(foe.Position + Vector3.UnitY), 60)]);
        Assert.Equal(1, orders);
        Assert.Empty(Studio.Find<FocusFire>(UI.HUD.Node)); // the ring has closed
        GameEvent.Ins!.OnFocusFire!(foe);
        stage.Run();
        Assert.Single(Studio.Find<FocusFire>(UI.HUD.Node)); // and comes back with the next order
    }

    [Fact]
    public void AnIconRunsDownWithItsBuffAndAStripForgetsItsLastCharacter()
    {
        EnterHeld();
        var (strip, buffs) = (Board.heroInfos[0].life.SkillIconManager!, Leader.characterBuff);
        strip.Init(Leader);
        // Five seconds for icon 11. Icon 12 gets -1, which has no end: its shade stays at 0 and
        // only HideIcon takes it away.
        buffs.ShowIcon(5, 11);
        buffs.ShowIcon(-1, 12);
        stage.Run(1);
        Assert.Equal([1f, 0], Icons().Select(static icon => icon.CdTag!.Filled)); // a held battle's buffs stand still
        Driver.ResumeHoldGame();
        stage.Run(2);
        // Two of five seconds are gone, so 3 / 5 = 0.6 is left.
        Assert.Equal([0.6, 0], Icons().Select(static icon => Math.Round(icon.CdTag!.Filled, 1)));

        // Shown again while it runs, the icon starts a new five seconds. It is there after 4.5,
        // when the first term would long be over, and gone one second later.
        buffs.ShowIcon(5, 11);
        stage.Run(4.5f);
        var made = strip.Node.AllBelow<SkillIcon>();
        stage.Run(1);
        buffs.ShowIcon(5, 13);
        Assert.Equal([12, 13], Icons().Select(static icon => icon.IconId));
        // The new icon is one of the objects made before, so the freed one is used again.
        Assert.Contains(Icons()[1], made);
        buffs.HideIcon(12);
        Assert.Single(Icons());

        var foe = Foe;
        // The strip now belongs to the foe: the leader's icons are gone, and a new buff of his
        // must not show up here.
        strip.Init(foe);
        buffs.ShowIcon(5, 11);
        foe.characterBuff.ShowIcon(5, 14);
        Assert.Equal(14, Assert.Single(Icons()).IconId);
        PlayedLevel.Kill(foe);
        Assert.Empty(Icons());

        // The fight itself may bring others.
        SkillIcon[] Icons() => [.. Studio.Find<SkillIcon>(strip.Node).Where(static icon => icon.IconId is >= 11 and <= 14)];
    }

    [Fact]
    public void ASkillsChangedIconComesBackButNotOnAnotherBuffsIcon()
    {
        EnterHeld();
        var (strip, skills) = (Board.heroInfos[0].life.SkillIconManager!, Leader.characterSkill);
        strip.Init(Leader);
        // The last argument, args[4], is how long the icon lasts: 3 seconds here.
        var skill = Fight.Spawn("SkillBase affectUnionType=Self", Leader, null, 0, 0, 0, 0, 3);
        skill.skillInfo.ClientInfo = skills.skillSlots[0].clientInfo;
        skills.OnSkillIconAdd!(skill, 11);
        var icon = Assert.Single(Studio.Find<SkillIcon>(strip.Node));
        // Icon 12 for one second, after which 11 has to be back.
        skills.OnSkillIconChanged!(skill, 12, 1);
        Assert.Equal(12, icon.IconId);
        stage.Run(1.2f);
        Assert.Equal(11, icon.IconId);

        Driver.ResumeHoldGame();
        skills.OnSkillIconAdd!(skill, 11);
        skills.OnSkillIconChanged!(skill, 12, 2);
        // The icon now ends after half a second, while its change back from 12 is due only after
        // two. Icon 13 then takes over the same object, and three seconds in it must still show
        // 13: the late change back may not reach it.
        skills.OnSkillIconAdd!(Timed(0.5f), 11);
        stage.Run(1);
        Leader.characterBuff.ShowIcon(9, 13);
        stage.Run(2);
        Assert.Equal((true, 13), (icon.Node.Active, icon.IconId));

        SkillBase Timed(float seconds)
        {
            skill.skillInfo.args[4] = seconds;
            return skill;
        }
    }

    [Fact]
    public void CountdownsRunEmptyAndEnd()
    {
        EnterHeld();
        var bar = BattleHud.Spawn<HUDSkillTimer>(SceneObjectManager.Ins!.hud_skill_timer_res!);
        var shade = Board.Node.Add<SkillActionCDShow>(static made => made.actionCDTags = [Board.sprBossIcon]);
        bar.Show(Leader.Node, 2);
        shade.ShowCD(2);
        // A second call while the first runs has no effect. With 9 seconds the shade would be at 8
        // / 9 after one second, not at a half.
        shade.ShowCD(9);
        stage.Run(1);
        Assert.All([bar.ForeSlider, Board.sprBossIcon], static picture => Assert.Equal(0.5f, picture.Filled, 0.06f));
        stage.Run(1.1f);
        Assert.Equal((false, false), (bar.Node.Active, shade.isCDing));
    }

    [Fact]
    public void ABossesBarBeginsWithTheLifeThatItKeeps()
    {
        Enter(1003);
        PlayedLevel.Until(static () => Boss.bossList.Count > 0, PlayedLevel.KillEnemies);
        var boss = Boss.bossList[0].characterHealth;
        // Read as soon as the boss is there, so that life set too late would show as a change.
        float life = boss.HPMax;
        stage.Run(0.2f);
        Assert.Equal(life, boss.HPMax);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void ABossesChargeIsSeenUntilItStrikesOrIsBrokenOff(bool isBrokenOff)
    {
        Enter(1003);
        PlayedLevel.Until(static () => Boss.bossList.Count > 0, PlayedLevel.KillEnemies);
        AwaitWave();
        PlayedLevel.KillEnemies(static foe => foe.Get<Boss>() is null); // they would have bars of their own
        var boss = Boss.bossList[0].characterSkill;
        boss.InteruptSkill(); // it may have begun one by itself
        // A skill with a wind-up and a mark on the ground, as others have no charge to show.
        var slot = boss.skillSlots.First(static it => it is { TriggerTime: > 0, skillObject.runeInfo.runeType: not SkillRuneType.None });
        slot.WindUp(2);
        Assert.True(boss.UseSkill(slot.index, Leader.Position));
        stage.Run(0.5f);
        var bar = Assert.Single(Studio.Find<HUDSkillTimer>(UI.HUD.Node));
        if (isBrokenOff) boss.InteruptSkill();
        stage.Run(0.5f);
        // One second into the two of the wind-up: the bar still runs, unless the charge was broken
        // off.
        Assert.Equal(!isBrokenOff, bar.Node.Active);
        // In all 2.1 seconds and the strike's delay have passed since the cast, so the bar of an
        // unbroken charge has ended too.
        stage.Run(1 + slot.skillObject!.runeInfo.strikeDelay + 0.1f);
        Assert.False(bar.Node.Active);
    }

    [Fact]
    public void TheBarOfATrickGoesWithTheFoe()
    {
        EnterHeld();
        var foe = Foe;
        foe.characterSkill.BeginTrick(5);
        stage.Run(0.1f);
        var bar = Assert.Single(Studio.Find<HUDSkillTimer>(UI.HUD.Node));
        // The trick has nearly five seconds left, so only the foe's death can end the bar.
        PlayedLevel.Kill(foe);
        stage.Run(0.1f);
        Assert.False(bar.Node.Active);
    }

    /// <summary>A chief may cast while what he is known for lasts.</summary>
    [Theory, InlineData(4, 1), InlineData(1, 4)]
    public void OfTwoTricksTheLongerHasTheOnlyBar(float first, float second)
    {
        EnterHeld();
        var foe = Foe.characterSkill;
        foreach (float seconds in (float[])[first, second])
        {
            foe.BeginTrick(seconds);
            stage.Run(0.2f);
        }
        stage.Run(2);
        var bar = Assert.Single(Studio.Find<HUDSkillTimer>(UI.HUD.Node), static it => it.Node.Active);
        Assert.True(foe.IsInTrick);
        // Checked 2.4 seconds after the first trick began. If that one is the longer, 1.6 of 4
        // seconds are left, or 0.4; if the second is, begun 0.2 later, 1.8 of 4, or 0.45. A bar
        // that followed the shorter trick would be empty by now.
        Assert.InRange(bar.ForeSlider.Filled, 0.3f, 0.5f);
    }

    [Fact]
    public void ABonusOfTheAccountDescribesItselfWhileItIsHeld()
    {
        EnterHeld();
        var icon = Assert.Single(Studio.Find<BuffIcon>(Board.Node));
        var shown = new List<UIType>();
        // Press returns only after the release, so the look at the open dialog is set for 0.4
        // seconds, in the midst of the 0.6 that the icon is held.
        Board.After(0.4f, () => shown.Add(UI.Dialog.CurrentDialog));
        stage.Press(icon.Node, hold: 0.6f);
        Assert.NotEqual(UIType.None, Assert.Single(shown));
        Assert.Equal((UIType.None, $"Lv.{Client.Buff.MyBuffs[0].Level}"), (UI.Dialog.CurrentDialog, icon.txtLevel.Text));
    }

    [Fact]
    public void NothingStaysOverTheNextScene()
    {
        int before = UI.HUD.Node.Children.Count;
        Enter();
        stage.Run(2);
        // The battle must have added something to the layer, or the last comparison would prove
        // nothing.
        Assert.NotEqual(before, UI.HUD.Node.Children.Count);
        Client.Game.CloseGame("EmptyScene");
        PlayedLevel.Until(static () => GameManager.ins is null);
        Assert.Equal(before, UI.HUD.Node.Children.Count);
    }

    /// <summary>
    /// Enters the level and holds the fight, so that the texts and changes of life come from the
    /// test. The 2.5 seconds are more than a floating text lasts, so whatever the start brought up
    /// is gone.
    /// </summary>
    void EnterHeld()
    {
        Enter();
        Driver.HoldGame();
        stage.Run(2.5f);
    }
}
