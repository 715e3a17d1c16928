using System.Numerics;
using Doing = Game.CharacterFSM.State;
using Happening = Game.CharacterFSM.Event;

namespace Game.Tests.Battle;

/// <summary>States, targets and the kinds of fighters.</summary>
public sealed class CharacterTests : IDisposable
{
    static readonly FightRules Calm = new() { Calm = true }, CalmLevel = Calm with { Mode = GameMode.Campaign };

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    static float Drawn(CharacterCom fighter) => MathF.Round(fighter.characterRenderer.BodyScale.WorldPosition.X, 2);

    // The letters are the states that follow from Attack, Death, Faint, Idle, rePel, Run, sKill and Stun.
    [Theory]
    [InlineData(Happening.Death, "D-DDDDDD"), InlineData(Happening.Enemy_miss, "I----I--"), InlineData(Happening.Faint, "F--F-FF-")]
    [InlineData(Happening.Faint_over, "--I-----"), InlineData(Happening.Find_enemy, "---A----"), InlineData(Happening.Repel, "P--P-PPP")]
    [InlineData(Happening.Reach_attack_range, "-----I--"), InlineData(Happening.Reach_position, "-----I--")]
    [InlineData(Happening.Repel_over, "----I---"), InlineData(Happening.Run_to_position, "R--R-R--")]
    [InlineData(Happening.Skill_end, "------I-"), InlineData(Happening.Stun, "S--SSSSS"), InlineData(Happening.Stun_over, "-------I")]
    [InlineData(Happening.Use_skill, "K--K-K--")]
    public void WhereEventsLead(Happening happening, string expected)
    {
        Happening[] ways =
        [
            Happening.Find_enemy, Happening.Death, Happening.Faint, Happening.Skill_end, Happening.Repel, Happening.Run_to_position,
            Happening.Use_skill, Happening.Stun,
        ];
        Assert.Equal(expected, string.Concat(ways.Select(way =>
        {
            var (machine, isAgain) = (new CharacterFSM(), false);
            machine.processEvent(way);
            machine.OnRunEnter += _ => isAgain = true;
            machine.OnStunEnter += _ => isAgain = true;
            var before = machine.currentState();
            machine.processEvent(happening);
            return machine.currentState() != before || isAgain ? "ADFIPRKS"[(int)machine.currentState()] : '-';
        })));
    }

    [Fact]
    public void WhoWouldHideAnotherIsDrawnASideStepAwayButStandsWhereHeStood()
    {
        using var fight = new Fight(Fight.Plain(8001, 8002), Fight.Team(9001), Calm);
        new Node("Camera").Add<Camera>();
        var (front, back) = (fight.Mine[0], fight.Mine[1]);
        Stand(20);
        Assert.Equal((12, 20), (Drawn(front), Drawn(back)));

        Stand(12);
        Assert.InRange(MathF.Abs(Drawn(front) - Drawn(back)), 0.6f, 1.4f);
        Assert.Equal((12, 12), (front.Position.X, back.Position.X));
        Assert.All([front, back], static one => // where a press finds them
            Assert.Equal(Drawn(one), one.characterHealth.enemySelectedTrigger.Node.WorldPosition.X, 0.01f));

        Fight.Spawn("SkillBase affectUnionType=Enemy hitEffect=effects/HitSpark\n  + SkillAffectTargetAtSpawn hitEffectOnTarget",
            fight.Theirs[0], front);
        var hit = fight.InUse.Single(static node => node.Get<Effect>() is not null);
        var halo = front.characterBuff.ShowEffect("Armor", 1)!;
        var blow = Fight.Spawn("SkillBase affectUnionType=Enemy\n  - skillSpawnInfo pos=TargetFoot\n  Node Slash",
            fight.Theirs[0], front).Node;
        fight.Run(0.1f);
        Assert.All([hit, halo, blow.Find("Slash")!], seen => Assert.Equal(Drawn(front), seen.WorldPosition.X, 0.05f));
        Assert.Equal(12, blow.WorldPosition.X);

        float fallen = Drawn(front);
        front.characterHealth.CauseDamage(front.characterHealth.HP, false, false, null, true);
        fight.Run(0.3f);
        Assert.Equal((false, fallen), (front.IsAlive, Drawn(front)));

        void Stand(float x)
        {
            (front.Node.WorldPosition, back.Node.WorldPosition) = (new(12, 0, 1.2f), new(x, 0, -1.2f));
            fight.Run(2);
        }
    }

    [Fact]
    public void WhoStandsBeforeABossIsDrawnBesideHim()
    {
        using var fight = new Fight(Fight.Plain(8001), [], CalmLevel);
        new Node("Camera").Add<Camera>();
        var def = new EnemyDef(Fight.Fighter(9001)) { BossType = BossType.Elite };
        CharacterManager.LoadPreloadTeam([def.HeroInfo], true);
        var boss = Enemy.CreateEnemy(new(12, 0, 0), Quaternion.Identity, def);
        boss.ActiveSelf();
        fight.Mine[0].Node.WorldPosition = new(12.1f, 0, -0.8f);
        fight.Run(1);
        Assert.Equal(MathF.Round(boss.Position.X, 2), Drawn(boss));
        Assert.InRange(MathF.Abs(Drawn(fight.Mine[0]) - Drawn(boss)), 0.8f, 1.3f);
    }

    [Fact]
    public void AHoldOutlastsAStunAndAFaintOutlastsAHold()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), Calm);
        var (stunned, fainted) = (fight.Mine[0].characterState, fight.Mine[1].characterState);
        stunned.ProcessEvent(Happening.Stun);
        BuffFaint.Faint(fainted, 1, "", 0);
        fight.gameManager.HoldGame();
        stunned.ProcessEvent(Happening.Stun_over);
        fight.Run(5);
        Assert.Equal(Doing.Faint, stunned.fsm.currentState());

        fight.gameManager.ResumeHoldGame();
        Assert.Equal(Doing.Idle, stunned.fsm.currentState());
        Assert.Equal(1, fight.RunUntil(() => fainted.IsCurrentState(Doing.Idle)), 0.05f);
    }

    [Fact]
    public void QueriesCountSkinsAndBreakTiesByWhoCameFirst()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001, 9001, 9001), CalmLevel);
        var (me, foes) = (fight.Mine[0], fight.Theirs.ConvertAll(static foe => (CharacterCom)foe.characterState));
        (me.Node.WorldPosition, foes[0].Node.WorldPosition) = (default, new(0, 0, -9));
        (foes[1].Node.WorldPosition, foes[2].Node.WorldPosition) = (new(3, 0, 3), new(-3, 0, 3));
        Assert.Same(foes[1], CharacterManager.FindNearstEneny(me));
        Assert.Equal(foes[1..], CharacterManager.OverlapSector(me.Node, 20, 90, CharacterUnion.Union_4)[CharacterUnion.Union_4]);
        Assert.Empty(CharacterManager.OverlapSector(me.Node, 20, 88, CharacterUnion.Union_4));
        Assert.Equal(3, CharacterManager.OverlapSphere(default, 8.5f, CharacterUnion.Union_4)[CharacterUnion.Union_4].Count);

        foes[2].characterHealth.HP -= 1;
        Assert.Same(foes[2], CharacterManager.FindLowestPctHealthEnemy(me));
        Assert.Same(foes[0], CharacterManager.FindHighestHealthEnemy(me));
    }

    [Theory, InlineData(GameMode.Arena, 1), InlineData(GameMode.Campaign, 0)]
    public void ThreatCountsAgainstPlayersAndATauntEverywhere(GameMode mode, int attacked)
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001, 9001, 9001), Calm with { Mode = mode, Distance = 4 });
        var me = fight.Mine[0].characterAttack;
        me.AutoFindTarget = true;
        me.characterHealth.Damage(false, 10, false, false, fight.Theirs[1].characterSkill, true);
        fight.Run(0.1f);
        Assert.True(fight.Theirs[attacked].Is(me.attackTarget));

        me.ForceAttackTarget = fight.Theirs[2].characterHealth; // the player's order comes between the two
        fight.RunUntil(() => fight.Theirs[2].Is(me.attackTarget));
        BuffSarcasm.Sarcasm(me, fight.Theirs[0], 9, "", 0);
        fight.RunUntil(() => fight.Theirs[0].Is(me.attackTarget));
        fight.Theirs[0].characterHealth.HP = 0;
        Assert.False(me.characterBuff.buffSarcasm.isAffect); // or the player couldn't steer it yet
    }

    [Fact]
    public void WhomASkillChoosesComesBeforeAGuardianWhoHasDoneNothingYet()
    {
        using var fight = new Fight(Fight.Team(8012), Fight.Team(8009, 8010), Calm);
        var hatred = fight.Mine[0].characterAttack.Hatred;
        Assert.True(fight.Theirs[0].Is(hatred.GetMaxHatredCharacter()));
        hatred.PutFirst(fight.Theirs[1]);
        Assert.True(fight.Theirs[1].Is(hatred.GetMaxHatredCharacter()));
    }

    [Fact]
    public void TheSwiftKeepTheirLeadInDuels()
    {
        const int Swiftness = 10;
        var light = new HeroInfo(new JObject
        {
            ["ID"] = 8007, ["Level"] = 60, ["Rank"] = 5, ["Rating"] = 11,
            ["Talent"] = JArray.From(Client.Hero[8007]!.Talents, static talent => talent.ID == Swiftness ? 8 : 0),
        }, true);
        using var fight = new Fight([light], Fight.Team(8007), Calm);
        float lead = Lead();
        foreach (var fighter in fight.All) Rival.Charge(fighter.characterControl);
        Assert.True(lead > 1);
        Assert.Equal(lead, Lead(), 0.001f);

        float Lead() => fight.Mine[0].characterControl.agent.Speed / fight.Theirs[0].characterControl.agent.Speed;
    }

    [Fact]
    public void HurtingOneCallsItsWholeSide()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001, 9002), CalmLevel with { Distance = 25 });
        foreach (var foe in fight.Theirs)
        {
            foe.characterAi.InitAI(new EnemyAI(foe.characterAi));
            foe.characterAttack.AutoFindTarget = true;
        }
        fight.Run(1);
        Assert.All(fight.Theirs, static foe => Assert.Null(foe.characterAttack.attackTarget));
        fight.Theirs[0].characterHealth.Damage(false, 1, false, false, fight.Mine[0], true);
        fight.RunUntil(() => fight.Theirs[1].characterState.IsCurrentState(Doing.Attack));
    }

    [Fact]
    public void NobodyStrikesThroughAWall()
    {
        using var fight = new Fight(Fight.Team(8014), Fight.Team(9001), Calm with { Distance = 10 });
        var wall = new Node("Wall") { Layer = (int)GameLayer.wall };
        wall.Add<BoxCollider>(static box => box.Size = new(4, 4, 0.5f));
        wall.Add<WalkObstacle>(static hole => hole.Size = new(5, 1.5f));
        var archer = fight.Mine[0];
        archer.characterAttack.AutoFindTarget = true;
        fight.RunUntil(() => archer.characterState.IsCurrentState(Doing.Attack));
        Assert.True(MathF.Abs(archer.Position.X) > 2, $"She shoots from {archer.Position}");
    }

    [Fact]
    public void TwiceTheAttackRateLandsNearlyTwiceTheBlows()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(8009), Calm with { Distance = 2 });
        var (me, blows) = (fight.Mine[0].characterAttack, 0);
        (me.AutoFindTarget, me.physicsPower) = (true, 0);
        me.DoAttack += () => blows++;
        fight.Run(20);
        (int usual, blows) = (blows, 0);
        me.ChangeAttackSpeed(2 * me.originAttackSpeed);
        fight.Run(20);
        Assert.InRange(blows / (float)usual, 1.6f, 2.1f);
    }

    [Theory]
    [InlineData(SkillRuneType.Circle, 1, 3.4f), InlineData(SkillRuneType.Fixed, 3, null), InlineData(SkillRuneType.Circle, 0, 3.6f)]
    [InlineData(SkillRuneType.Line, -2, -5f), InlineData(SkillRuneType.Sector, 3, null), InlineData(SkillRuneType.None, 0, null)]
    public void DodgesLeadOutOfTheMark(SkillRuneType shape, float aside, float? expected)
    {
        var safety = AIBase.WayOut(new(aside, 0, 0), new(0, 0, -5), default, new() { runeType = shape, reachRadius = 6 });
        Assert.Equal(expected, safety is { } place ? MathF.Round(place.X, 3) : null);
    }

    [Fact]
    public void AHeroWhoIsABossComesFromAfarLargerAndTougher()
    {
        using var fight = new Fight(Fight.Team(8001), [], CalmLevel);
        var def = new EnemyDef(Fight.Fighter(8002)) { BossType = BossType.Elite, AppearMode = AppearMode.ApproachToHero };
        CharacterManager.LoadPreloadTeam([def.HeroInfo], true);
        var enemy = Enemy.CreateEnemy(new(0, 0, 10), Turn.About(Vector3.UnitY, 180), def);
        fight.Run(1);
        Assert.Empty(CharacterManager.EnemiesOf(fight.Mine[0]).ToList());
        Assert.Equal(25, enemy.Position.Z, 0.01f);

        enemy.ActiveSelf();
        enemy.OnBattlePreparationEnter();
        fight.RunUntil(() => enemy.Position.Z < 11);
        Assert.Equal(def.HeroInfo.FightAttrBuff.Attr.Life * 5, enemy.characterHealth.HP);
        Assert.Same(enemy, Assert.Single(Boss.bossList).EnmeyCom);
        Assert.Equal((true, false), (enemy.characterBuff.BuffImmunityControl.isAffect, enemy.characterHealth.hud.IsBarShown));
    }

    [Fact]
    public void TheFallenOfAConquestLeaveTheirPlacesEmpty()
    {
        using var fight = new Fight(Fight.Team(8001), [], Calm with { Mode = GameMode.Conquest });
        var team = Fight.Team(8002, 8003, 8004);
        Client.Conquest.Store(JToken.Parse("""
            {"ID":1,"State":0,"EnemyInfo":{"Nickname":"","Team":[{"ID":8003,"Rank":1,"Rating":1,"Level":1}],"Damage":[1]}}
            """)!);
        CharacterManager.LoadPreloadTeam(team, true);
        var rivals = ArenaEnemy.SpawnArenEnemy(new Node("Spawn"), [.. team.Select(static hero => new EnemyDef(hero))], true, true);
        Assert.Equal([(0, default), (2, new(2, 0, -1.5f))], rivals.Select(static rival => (rival.index, rival.Position)));

        ArenaEnemy.SpawnArenEnemy(new Node("Spawn"), null, false, true);
        Assert.Equal(Outcome.Won, fight.RunToEnd());
    }

    [Fact]
    public void GloryTeamsComeByCareerThenPowerOrReach()
    {
        EnemyDef[] team = [new(Fight.Fighter(8005)), new(Fight.Fighter(8001, 10)), new(Fight.Fighter(8010)), new(Fight.Fighter(8002, 50))];
        GloryEnemy.SortHeros(team);
        Assert.Equal([8002, 8001, 8010, 8005], team.Select(static member => member.ID));
    }

    [Fact]
    public void ASmallPartyGathersFromTheBackAndOnlyTheLivingAreSteered()
    {
        using var fight = new Fight(Fight.Team(8001, 8002, 8003, 8004), [], CalmLevel);
        var party = Game.Hero.Party.ToArray();
        party[3].characterHealth.HP = 0;
        UIInterface.ChangeControledHere(1);
        UIInterface.ChangeControledHere(3);
        Game.Hero.SetGetherIndex();
        Assert.Equal([(3, DisplayHUD.Blue), (0, DisplayHUD.Green), (4, DisplayHUD.Blue)],
            party[..3].Select(static hero => (hero.GetherIndex, hero.characterHealth.hud.BarColor!.Value)));
    }

    [Fact]
    public void AGroupMarchesInFormationAndWaitsForNobody()
    {
        using var fight = new Fight(Fight.Team(8001, 8030, 8012), [], CalmLevel with { Distance = 40 });
        fight.gameManager.NotInBattle = true;
        var group = HeroGroup.CreateHeroGroup(new(0, 0, -25), Quaternion.Identity, new(0, 0, 20))!.Get<HeroGroup>()!;
        foreach (var hero in Game.Hero.Party) group.AddHero(hero);
        group.Realign();
        fight.Run(1);
        BuffFaint.Faint(fight.Mine[1], 1.5f, "", 0);
        fight.Run(5);
        Assert.Equal(5, group.Node.WorldPosition.Z, 1f);
        Assert.All(group.players, static player => Assert.InRange(player.DistanceFromOwnLocation, 0, 1.5f));
    }

    [Fact]
    public void ThePointerSendsOneHeroToTheGroundAndAllAtAnEnemy()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001, 9002), CalmLevel);
        new Node("Floor") { Layer = (int)GameLayer.terrain }.Add<GroundCollider>(static floor => floor.Size = new(60));
        var camera = new Node("Camera") { Position = new(20, 20, 0) }.Add<Camera>();
        camera.Node.LookAt(default);
        var second = fight.Mine[1].Position;
        Tap(new(4, 0, -3));
        fight.Run(4);
        Assert.InRange(Vector3.Distance(fight.Mine[0].Position, new(4, 0, -3)), 0, 0.5f);
        Assert.Equal(second, fight.Mine[1].Position);

        Tap(fight.Theirs[1].Position + Vector3.UnitY);
        Assert.All(fight.Mine, hero => Assert.True(fight.Theirs[1].Is(hero.characterAttack.attackTarget)));

        void Tap(Vector3 point)
        {
            var input = World.Current.Get<Input>();
            input.FeedPointer(camera.ToScreen(point).AsVector2());
            foreach (bool down in (bool[])[true, false])
            {
                input.Feed(PointerButton.Left, down);
                fight.Run(0.1f);
            }
        }
    }

    [Theory]
    [InlineData(GameMode.Campaign, true), InlineData(GameMode.Arena, false)]
    public void WhoeverIsHitFlinchesAndALevelsEnemiesFlashToo(GameMode mode, bool flashes)
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001), Calm with { Mode = mode, Frame = 1 / 60f });
        fight.Run(1); // newcomers can't be hurt yet
        foreach (var fighter in fight.All)
        {
            var (looks, ownColors) = (fighter.characterRenderer, fighter.characterRenderer.MainRenderer.Material);
            fighter.characterHealth.Damage(false, 100, false, false, null, true);
            Assert.Equal(flashes && fighter is Enemy, looks.MainRenderer.Material != ownColors);
            fight.Run(0.04f);
            Assert.NotEqual(looks.OriginBodyPos, looks.BodyScale.Position);
            fight.Run(0.2f);
            Assert.Equal(looks.OriginBodyPos, looks.BodyScale.Position);
        }
    }

    [Fact]
    public void ACrateBreaksOnceAndIsNobodysTarget()
    {
        using var fight = new Fight(Fight.Team(8001), [], CalmLevel);
        var (crate, deaths) = (Template.Build("hero/Crate")!.Get<CharacterHealth>()!, new List<Type>());
        GameEvent.Ins!.OnCharacterDead += (kind, _, _) => deaths.Add(kind);
        fight.Run(0.1f);
        Assert.Null(CharacterManager.FindNearstEneny(fight.Mine[0]));
        Assert.Single(CharacterManager.OverlapSphere(default, 1, CharacterUnion.Union_4));

        for (int blow = 0; blow < 2; blow++) crate.Damage(false, 1, false, false, fight.Mine[0], false);
        fight.Run(1.6f);
        Assert.Equal([typeof(Enemy)], deaths);
        Assert.True(crate.IsDestroyed);
    }

    [Fact]
    public void WhoIsTakenAwayAliveLeavesNothingInTheBattle()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        Fight.Spawn("SkillBase affectUnionType=Ally\n  + SkillBuffMaxHp_Halo add value=500", fight.Mine[1], null);
        Assert.Equal(500, fight.Mine[0].characterBuff.buffMaxHp.value);
        fight.Mine[1].Node.Destroy();
        Assert.Equal(0, fight.Mine[0].characterBuff.buffMaxHp.value);
        Assert.Equal(2, CharacterManager.allCharacters.Values.Sum(static side => side.Count));
    }

    [Fact]
    public void APotionFindsItsHeroOrGoesBackUnused()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        var health = fight.Mine[0].characterHealth;
        health.HP = 100;
        foreach (var hero in fight.Mine) PotionHp.Spawn(fight.Theirs[0], hero);
        fight.Mine[1].Node.Destroy();
        Assert.Equal(1.7f, fight.RunUntil(() => health.HP == 200), 0.06f);
        fight.Run(5);
        Assert.DoesNotContain(fight.InUse, static node => node.Get<SkillBase>() is null);
    }

    [Fact]
    public void OnlyTheFirstEndCountsAndHeldClocksStand()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001), Calm with { Seconds = 10 });
        UIInterface.ToggleBoostGame(true);
        fight.Run(1.2f);
        fight.gameManager.PauseTimer();
        fight.Run(9);
        Assert.Equal(7, UIInterface.CurrentTime());

        fight.gameManager.ResumeTimer();
        fight.RunUntil(() => fight.gameManager.gameIsOver);
        fight.gameManager.GameWin(null);
        fight.Run(2);
        Assert.Equal(Outcome.TimeUp, fight.Outcome);
    }

    [Fact]
    public void TheWinnersCheer()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001), CalmLevel);
        fight.gameManager.GameWin(null);
        fight.Run(0.5f);
        Assert.All(fight.Mine, static hero => Assert.Equal("win", hero.characterState.animator.State));
        Assert.Equal("stand", fight.Theirs[0].characterState.animator.State);
    }

    [Fact]
    public void AShowpieceComesBackFromEveryPose()
    {
        var shown = UIInterface.ShowUIHero("8001nanzhu", true)!;
        foreach (var pose in (Action[])[() => shown.PlaySkillAnim(1), shown.PlayDeathAnim])
        {
            pose();
            World.Current.Run(0.5f);
            Assert.NotEqual("stand", shown.characterState.animator.PlayingClip!.Name);
            World.Current.Run(1.5f);
            Assert.Equal("stand", shown.characterState.animator.PlayingClip!.Name);
        }
    }
}
