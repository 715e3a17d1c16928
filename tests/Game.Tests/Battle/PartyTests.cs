/*
 * Checks the places of fighters: how a party gathers and marches, where taps send it, where rivals
 * are spawned, and where a body is drawn when another would hide it. Each test opens its own Fight
 * in the shared FightWorld, sets positions or calls the manager under test, runs some seconds and
 * compares. Two places matter for a fighter: Position, where it stands for the rules, and the x of
 * its drawn body, which Drawn reads. The tests on hiding depend on these two being allowed to
 * differ.
 */
using System.Numerics;

namespace Game.Tests.Battle;

/// <summary>Where those of a side stand, march and are drawn.</summary>
public sealed class PartyTests : IDisposable
{
    /// <summary>
    /// The two differ in their mode alone; CalmLevel is for what needs a campaign level.
    /// </summary>
    static readonly FightRules Calm = new() { Calm = true }, CalmLevel = Calm with { Mode = GameMode.Campaign };

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Rounded to hundredths, so that it can be compared with plain numbers such as 12.
    /// </summary>
    static float Drawn(CharacterCom fighter) => MathF.Round(fighter.characterRenderer.BodyScale.WorldPosition.X, 2);

    [Fact]
    public void ASmallPartyGathersFromTheBackAndOnlyTheLivingAreSteered()
    {
        using var fight = new Fight(Fight.Team(8001, 8002, 8003, 8004), [], CalmLevel);
        var party = Game.Hero.Party.ToArray();
        party[3].characterHealth.HP = 0;
        UIInterface.ChangeControledHere(1);
        // The fourth hero has no life left, so this call must change nothing: the second stays the
        // steered one.
        UIInterface.ChangeControledHere(3);
        Game.Hero.SetGetherIndex();
        // The steered hero is green and gathers at 0, while the two other living ones take 3 and 4
        // and leave the places before them free.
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
        // One of the marchers stands still for 1.5 seconds while the group goes on.
        BuffFaint.Faint(fight.Mine[1], 1.5f, "", 0);
        fight.Run(5);
        // From -25 to 5 in the six seconds run, which is 5 a second: the group has lost no time to
        // the faint. By then the one left behind has caught up to within 1.5 of his place.
        Assert.Equal(5, group.Node.WorldPosition.Z, 1f);
        Assert.All(group.players, static player => Assert.InRange(player.DistanceFromOwnLocation, 0, 1.5f));
    }

    [Fact]
    public void ThePointerSendsOneHeroToTheGroundAndAllAtAnEnemy()
    {
        using var fight = new Fight(Fight.Team(8001, 8002), Fight.Team(9001, 9002), CalmLevel);
        // A tap on the ground needs something to meet, so the bare test world gets a floor on the
        // terrain layer.
        new Node("Floor") { Layer = (int)GameLayer.terrain }.Add<GroundCollider>(static floor => floor.Size = new(60));
        var camera = new Node("Camera") { Position = new(20, 20, 0) }.Add<Camera>();
        camera.Node.LookAt(default);
        var second = fight.Mine[1].Position;
        Tap(new(4, 0, -3));
        fight.Run(4);
        Assert.InRange(Vector3.Distance(fight.Mine[0].Position, new(4, 0, -3)), 0, 0.5f);
        Assert.Equal(second, fight.Mine[1].Position);

        // One unit above the foot, so that the tap meets the body and not the floor beneath it.
        Tap(fight.Theirs[1].Position + Vector3.UnitY);
        Assert.All(fight.Mine, hero => Assert.True(fight.Theirs[1].Is(hero.characterAttack.attackTarget)));

        void Tap(Vector3 point)
        {
            var input = World.Current.Get<Input>();
            input.FeedPointer(camera.ToScreen(point).AsVector2());
            // Time runs after the press and again after the release, so that the game sees the
            // button down before it sees it up.
            foreach (bool down in (bool[])[true, false])
            {
                input.Feed(PointerButton.Left, down);
                fight.Run(0.1f);
            }
        }
    }

    [Fact]
    public void TheFallenOfAConquestLeaveTheirPlacesEmpty()
    {
        using var fight = new Fight(Fight.Team(8001), [], Calm with { Mode = GameMode.Conquest });
        var team = Fight.Team(8002, 8003, 8004);
        // Of the three rivals, the stored state names 8003 with damage. No rival is spawned for
        // it, and 8004 keeps index 2 and the place that goes with it instead of moving up.
        Client.Conquest.Store(JToken.Parse("""
            {"ID":1,"State":0,"EnemyInfo":{"Nickname":"","Team":[{"ID":8003,"Rank":1,"Rating":1,"Level":1}],"Damage":[1]}}
            """)!);
        CharacterManager.LoadPreloadTeam(team, true);
        var rivals = ArenaEnemy.SpawnArenEnemy(new Node("Spawn"), [.. team.Select(static hero => new EnemyDef(hero))], true, true);
        Assert.Equal([(0, default), (2, new(2, 0, -1.5f))], rivals.Select(static rival => (rival.index, rival.Position)));

        // A spawn without a team has to pass as well, and the fight can still be played to a win
        // after it.
        ArenaEnemy.SpawnArenEnemy(new Node("Spawn"), null, false, true);
        Assert.Equal(Outcome.Won, fight.RunToEnd());
    }

    [Fact]
    public void NobodyBeginsOnATeammatesPlace()
    {
        using var fight = new Fight(Fight.Team(8001), [], Calm);
        var team = Fight.Team(8002, 8003, 8004, 8005, 8006, 8007); // as many as five heroes and their pet
        CharacterManager.LoadPreloadTeam(team, true);
        var rivals = ArenaEnemy.SpawnArenEnemy(new Node("Spawn"), [.. team.Select(static hero => new EnemyDef(hero))], false, true);
        Assert.Distinct(rivals.Select(static rival => rival.Position));
    }

    [Fact]
    public void GloryTeamsComeByCareerThenPowerOrReach()
    {
        EnemyDef[] team = [new(Fight.Fighter(8005)), new(Fight.Fighter(8001, 10)), new(Fight.Fighter(8010)), new(Fight.Fighter(8002, 50))];
        GloryEnemy.SortHeros(team);
        // The array is sorted in place. 8002, made with 50, goes before 8001, made with 10, and
        // 8010 before 8005, though both pairs were given the other way round.
        Assert.Equal([8002, 8001, 8010, 8005], team.Select(static member => member.ID));
    }

    [Fact]
    public void WhoWouldHideAnotherIsDrawnASideStepAwayButStandsWhereHeStood()
    {
        using var fight = new Fight(Fight.Plain(8001, 8002), Fight.Team(9001), Calm);
        new Node("Camera").Add<Camera>();
        var (front, back) = (fight.Mine[0], fight.Mine[1]);
        // Eight apart, neither hides the other, so both are drawn where they stand.
        Stand(20);
        Assert.Equal((12, 20), (Drawn(front), Drawn(back)));

        Stand(12);
        // Now both stand at 12 and differ only in depth. They are drawn apart, but Position stays
        // 12 for both, so reach and aim are not touched by the side step.
        Assert.InRange(MathF.Abs(Drawn(front) - Drawn(back)), 0.6f, 1.4f);
        Assert.Equal((12, 12), (front.Position.X, back.Position.X));
        Assert.All([front, back], static one => // where a press finds them
            Assert.Equal(Drawn(one), one.characterHealth.enemySelectedTrigger.Node.WorldPosition.X, 0.01f));

        Fight.Spawn("SkillBase affectUnionType=Enemy hitEffect=effects/HitSpark\n  + SkillAffectTargetAtSpawn hitEffectOnTarget",
            fight.Theirs[0], front);
        // Looked up before the halo is shown, because Single fails as soon as a second node with
        // an Effect is in use.
        var hit = fight.InUse.Single(static node => node.Get<Effect>() is not null);
        var halo = front.characterBuff.ShowEffect("Armor", 1)!;
        var blow = Fight.Spawn("SkillBase affectUnionType=Enemy\n  - skillSpawnInfo pos=TargetFoot\n  Node Slash",
            fight.Theirs[0], front).Node;
        fight.Run(0.1f);
        // What is seen on the hero goes to the drawn body: the spark, the halo and the picture
        // within the blow. The blow's own node stays at 12, where the hero stands.
        Assert.All([hit, halo, blow.Find("Slash")!], seen => Assert.Equal(Drawn(front), seen.WorldPosition.X, 0.05f));
        Assert.Equal(12, blow.WorldPosition.X);

        float fallen = Drawn(front);
        front.characterHealth.CauseDamage(front.characterHealth.HP, false, false, null, true);
        fight.Run(0.3f);
        // The dead stay drawn where they fell, without sliding back to their true place.
        Assert.Equal((false, fallen), (front.IsAlive, Drawn(front)));

        void Stand(float x)
        {
            (front.Node.WorldPosition, back.Node.WorldPosition) = (new(12, 0, 1.2f), new(x, 0, -1.2f));
            // The step aside gets two seconds to settle before anything is read.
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
        // Only 0.1 beside the boss and nearer by 0.8. The boss is drawn at his own place, and the
        // hero alone gives way.
        fight.Mine[0].Node.WorldPosition = new(12.1f, 0, -0.8f);
        fight.Run(1);
        Assert.Equal(MathF.Round(boss.Position.X, 2), Drawn(boss));
        Assert.InRange(MathF.Abs(Drawn(fight.Mine[0]) - Drawn(boss)), 0.45f, 0.6f);
    }
}
