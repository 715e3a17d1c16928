/*
 * Plays levels up to telling moments and takes pictures there, to show how a fight looks. A sheet
 * signs in, starts a level through Enter, Rehearse or PlayedLevel.Rehearse, waits with
 * PlayedLevel.Until for the moment it wants, then takes pictures with Shoot or Strip. The fighters
 * are reached through static lists such as Hero.Party, Enemy.enemies and Boss.bossList, which are
 * filled by the running level, so sign-in and start must come before a look at them.
 */
namespace Game.Tests.Battle;

using Hero = Game.Hero;

static class PlayBoardSheets
{
    [SampleOf(typeof(TutorialSkipTip))]
    static void Skip() => TutorialSkipTip.Show(SkipTutotialType.CG);

    /// <summary>A fight under its board, as a player sees it.</summary>
    [Sheet]
    static void Skirmish(Studio studio)
    {
        Enter(studio, 7001, 32);
        studio.Run(5);
        studio.Shoot("skirmish");
    }

    /// <summary>From the level's name through a kill to the loot in the bag.</summary>
    [Sheet]
    static void Loot(Studio studio)
    {
        Enter(studio, 3001, 30);
        // Set while these enemies still stand, as the wait below ends with the first drop that the
        // game counts.
        foreach (var enemy in Enemy.enemies)
            enemy.enemyDef!.Rewards = new() { DroppedItems = { Client.Item[100001]!, Client.Item[100002]! } };
        studio.Shoot("opening");
        PlayedLevel.Until(static () => Client.Game.GameInfo.Reward.DroppedCount > 0);
        studio.Strip(5, 0.33f);
    }

    /// <summary>A chief comes, the party is nearly beaten, and then it is.</summary>
    [Sheet]
    static void Chief(Studio studio)
    {
        Enter(studio, 5009, 30);
        // Whoever is not a chief is killed while waiting, which brings the later waves on; the
        // chief is spared because the pictures need him.
        PlayedLevel.Until(static () => Boss.bossList.Count > 0, () => PlayedLevel.KillEnemies(static enemy => enemy.Get<Boss>() is null));
        studio.Strip(1, 0.7f);
        studio.Run(3);
        PlayedLevel.Kill(Hero.Party.Last());
        // A fifth of the present life, not of the maximum: 500 becomes 100.
        foreach (var hero in Hero.Party) hero.characterHealth.SetHPSafe(hero.characterHealth.HP / 5);
        GameEvent.Ins!.OnFocusFire!(Boss.bossList[0]);
        // Inside the span in which the clock warns: TheClockWarnsOfItsLastSeconds sees the warning
        // at 20.5 seconds and not at 21.5.
        PlayedLevel.Driver.AreaTime = 15;
        studio.Strip(1, 0.6f);
        PauseDialog.Show();
        studio.Strip(1, 0.5f);
        // The pause goes before the loss is called, or the dialog would stand in the picture of
        // the end.
        UI.Dialog.CloseUI();
        PlayedLevel.Driver.GameFail();
        studio.Strip(1, 1.4f);
    }

    /// <summary>A main skill, aimed by dragging and cast.</summary>
    [Sheet]
    static void HandCast(Studio studio)
    {
        Enter(studio, 7001, 34);
        // Takes the first slot, hero by hero, whose skill is aimed as a circle. A slot without a
        // skillObject fails the pattern and is passed over; a team without such a skill makes
        // First throw.
        var (caster, aimed) = Hero.Party.SelectMany(static hero => hero.characterSkill.skillSlots, static (hero, slot) => (hero, slot))
            .First(static its => its.slot.skillObject?.runeInfo.runeType is SkillRuneType.Circle);
        // The caster's index finds his button on the board. That button is then given the aimed
        // slot, whichever skill it held before.
        var (skill, input) = (((PlayBoard)GameModeBase.gameUIInterface!).heroInfos[caster.index].skill, World.Current.Get<Input>());
        (skill.skillInfo, skill.skillIndex, aimed.controlByPlayer) = (aimed, aimed.index, true);
        UIInterface.ChangeControledHere(skill.heroIndex);
        PlayedLevel.Until(() => skill.skillInfo!.Useable);
        // The pointer lies on the button before the press, and time runs between press, move and
        // release, so that the game meets them as separate steps of one drag.
        input.FeedPointer(skill.Node.Rect!.OnScreen.Center);
        input.Feed(PointerButton.Left, true);
        studio.Strip(1, 0.1f);
        input.FeedPointer(UIFollowTarget.OnScreen(Enemy.enemies[0].Node)!.Value);
        studio.Strip(1, 0.3f);
        input.Feed(PointerButton.Left, false);
        studio.Strip(4, 0.5f);
    }

    /// <summary>A press that waits until a dazed hero is free, between skills that are ready and cooling down.</summary>
    [Sheet]
    static void KeptPress(Studio studio)
    {
        Enter(studio, 7001, 34);
        // Three ready skills are needed: the first is cast, the second has to wait for its dazed
        // hero, the third stays ready for comparison.
        PlayedLevel.Until(static () => Hero.Party.Take(3).All(static hero => ButtonOf(hero).skillInfo!.Useable));
        // Dazed before the presses, or his skill would start at once and no press would be kept.
        BuffFaint.Faint(Hero.HeroList[1]!, 1, "", 0);
        foreach (var hero in Hero.Party.Take(2)) ButtonOf(hero).OnClick(new());
        studio.Strip(4, 0.4f);

        static SkillButton ButtonOf(Hero hero) => ((PlayBoard)GameModeBase.gameUIInterface!).heroInfos[hero.index].skill;
    }

    /// <summary>A skill that is pressed into the tricks of small foes and of chiefs.</summary>
    [Sheet]
    static void BrokenTrick(Studio studio)
    {
        studio.SignIn();
        foreach (int level in (int[])[1004, 1003, 1009, 2009])
        {
            Rehearse(level, 5);
            // Read after the start, when MapData speaks of this level. It decides whose trick is
            // awaited: the chief's where there is one, otherwise a small foe's.
            bool hasChief = Client.Game.MapData!.GetBossInfo() is not null;
            // Small foes are killed just where a chief is awaited; elsewhere they are the ones
            // whose trick is wanted and must live.
            PlayedLevel.Until(() => PlayedLevel.Driver is { NotInBattle: false }
                    && Enemy.enemies.Exists(foe => foe.characterSkill.IsInTrick && foe.characterControl.IsBoss == hasChief),
                () => PlayedLevel.KillEnemies(foe => hasChief && foe.Get<Boss>() is null));
            studio.Strip(1, 0.4f);
            var lead = Hero.currentControledHero!.characterSkill;
            // The cast is itself the condition: it is tried again until UseSkill accepts it.
            PlayedLevel.Until(() => lead.UseSkill(0, lead.skillTarget!.Position, cancelCallback: static () => { }));
            studio.Strip(4, 0.25f);
        }
    }

    /// <summary>How often each pixel of a fight is drawn.</summary>
    [Sheet]
    static void FightOverdraw(Studio studio)
    {
        Enter(studio, 7001, 45);
        var counter = MoxCamera.Instance!.Node.Add<MoxShowOverdraw>();
        studio.Strip(1, 3);
        counter.fullOverdraw = true;
        studio.Strip(1, 0.1f);
    }

    /// <summary>What strong skills do to the whole picture: each while it is charged, and after it has struck.</summary>
    [Sheet]
    static void StrongSkills(Studio studio)
    {
        // Skills count from zero, so 2 is the third.
        const int Third = 2;
        studio.SignIn();
        foreach (int id in (int[])[8001, 8009, 8024, 8006, 8023, 8007, 8005])
        {
            var team = new TeamInfo();
            team.SetHero(Fight.Fighter(id), -1);
            PlayedLevel.Rehearse(new HelpMapInfo(Client.Campaign[1002]!.Data), team);
            PlayedLevel.Until(static () => Enemy.enemies.Count > 1);
            studio.Run(1);
            var skills = Hero.Party.First().characterSkill;
            bool hasComeOff = false;
            // Subscribed before the cast, so that a skill which spawns during the 0.35 seconds of
            // charging is not missed.
            skills.OnSkillSpawned += _ => hasComeOff = true;
            skills.UseSkill(Third, Enemy.enemies[0].Position);
            studio.Run(0.35f);
            studio.Shoot($"{id} charges");
            PlayedLevel.Until(() => hasComeOff);
            // Each wait adds to the one before: the pictures show 0.15 and 0.5 seconds after the
            // spawn.
            foreach (float seconds in (float[])[0.15f, 0.35f])
            {
                studio.Run(seconds);
                studio.Shoot($"{id} strikes");
            }
        }
    }

    /// <summary>Crates that stand about until a blow breaks them, and bats that the party startles.</summary>
    [Sheet]
    static void CratesAndBats(Studio studio)
    {
        Enter(studio, 1002, 30);
        studio.Run(1);
        studio.Shoot("crates");
        // Blows fall on destructible things alone, so the party's real foes are still there in the
        // second picture.
        PlayedLevel.Until(static () =>
            !CharacterManager.Everybody(CharacterUnion.Union_4).ToList().Exists(static one => one.IsDestructibleThing),
            static () => PlayedLevel.KillEnemies(static enemy => enemy.IsDestructibleThing));
        studio.Run(0.2f);
        studio.Shoot("broken");
        // Enter has signed in already, so the second level starts without it.
        PlayedLevel.Rehearse(Client.Campaign[11001]!, PlayedLevel.TeamAtPace(60));
        var flock = World.Current.Scene.GetBelow<BatTrigger>()!.g;
        PlayedLevel.Until(() => flock.Active);
        studio.Strip(3, 0.4f);
    }

    /// <summary>The chiefs' entrances, each at three moments.</summary>
    [Sheet]
    static void Entrances(Studio studio)
    {
        studio.SignIn();
        foreach (int level in (int[])[1009, 5009, 10009, 16009])
        {
            PlayedLevel.Rehearse(new HelpMapInfo(Client.Campaign[level]!.Data), PlayedLevel.TeamAtPace(30));
            bool isOver = false;
            var stage = RoadLineDef.currentRoadline!.roadLineEnemys[^1].Node;
            // Marked as unseen, so that an earlier showing on this device has no say in what is
            // played.
            Settings.User.Set($"Entrance{level}Seen", false);
            ChiefEntrance.Play(level, stage, () => isOver = true);
            // The waits add up: pictures at 1.5, 4.5 and 7.7 seconds.
            foreach (float seconds in (float[])[1.5f, 3, 3.2f])
            {
                studio.Run(seconds);
                studio.Shoot($"{level}");
            }
            // Played to its end, or it would run on into the next level.
            PlayedLevel.Until(() => isOver);
        }
    }

    /// <summary>What the last chiefs begin at half their life.</summary>
    [Sheet]
    static void LateChiefs(Studio studio)
    {
        studio.SignIn();
        foreach (int level in (int[])[13009, 14009, 15009, 16009])
        {
            Rehearse(level, 100);
            PlayedLevel.Until(static () => Enemy.enemies.Exists(static enemy => enemy is { IsAlive: true, characterControl.IsBoss: true }),
                static () => PlayedLevel.KillEnemies(static enemy => !enemy.characterControl.IsBoss));
            foreach (var slot in Hero.Party.SelectMany(static hero => hero.characterSkill.skillSlots))
                slot.currentCD = 100; // or nothing of him would be seen
            studio.Run(4);
            var chief = Enemy.enemies.Find(static enemy => enemy.characterControl.IsBoss)!.characterHealth;
            // The maximum is set first, then the life within it: 4.5 of 10 million is 45 percent,
            // just under the half at which the chief begins.
            chief.ResetLife(1e7f);
            chief.HP = 4.5e6f;
            studio.Run(0.4f);
            studio.Shoot($"{level}");
            studio.Run(4.2f);
            studio.Strip(4, 0.45f);
            studio.Run(1.6f);
            studio.Strip(3, 0.25f);
        }
    }

    /// <summary>Elite levels with a stern rule: told before, and in the fight.</summary>
    [Sheet]
    static void EliteRules(Studio studio)
    {
        studio.SignIn();
        foreach (int level in (int[])[103009, 101009, 110006, 113006, 109009, 104006])
        {
            GameLevelInfoDialog.Show(Client.Campaign[level]!, false, -1);
            studio.Run(1);
            studio.Shoot($"{level} is offered");
            Rehearse(level, 30);
            studio.Run(8);
            studio.Strip(5, 0.9f);
        }
    }

    /// <summary>
    /// For sheets that start with one level: signs in, plays the campaign's own map and gives the
    /// first enemies half a second to appear.
    /// </summary>
    static void Enter(Studio studio, int mapID, int teamLevel)
    {
        studio.SignIn();
        PlayedLevel.Rehearse(Client.Campaign[mapID]!, PlayedLevel.TeamAtPace(teamLevel));
        PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
        studio.Run(0.5f);
    }

    /// <summary>
    /// For sheets that go through several levels: the caller signs in once beforehand. The map's
    /// data is wrapped in a HelpMapInfo, and it returns as soon as one enemy exists, with no time
    /// added.
    /// </summary>
    static void Rehearse(int mapID, int teamLevel)
    {
        PlayedLevel.Rehearse(new HelpMapInfo(Client.Campaign[mapID]!.Data), PlayedLevel.TeamAtPace(teamLevel));
        PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
    }
}
