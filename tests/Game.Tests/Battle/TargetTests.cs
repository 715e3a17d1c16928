/*
 * Checks how a fighter finds its target: the geometric queries, the order among threat, orders and
 * taunts, and what walls, speed and hurt companions change. Each test sets up a Fight under calm
 * rules and changes positions, health or hatred by hand. It then asks the manager directly or runs
 * the fight until a target or state appears.
 */
using Doing = Game.CharacterFSM.State;

namespace Game.Tests.Battle;

/// <summary>Whom fighters choose.</summary>
public sealed class TargetTests : IDisposable
{
    static readonly FightRules Calm = new() { Calm = true }, CalmLevel = Calm with { Mode = GameMode.Campaign };

    readonly FightWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void QueriesCountSkinsAndBreakTiesByWhoCameFirst()
    {
        using var fight = new Fight(Fight.Team(8001), Fight.Team(9001, 9001, 9001), CalmLevel);
        var (me, foes) = (fight.Mine[0], fight.Theirs.ConvertAll(static foe => (CharacterCom)foe.characterState));
        (me.Node.WorldPosition, foes[0].Node.WorldPosition) = (default, new(0, 0, -9));
        (foes[1].Node.WorldPosition, foes[2].Node.WorldPosition) = (new(3, 0, 3), new(-3, 0, 3));
        Assert.Same(foes[1], CharacterManager.FindNearstEneny(me));
        // A sector of 90 degrees reaches 45 to each side and just includes both. One of 88 reaches
        // 44 and finds neither, so the width of a body doesn't widen the angle.
        Assert.Equal(foes[1..], CharacterManager.OverlapSector(me.Node, 20, 90, CharacterUnion.Union_4)[CharacterUnion.Union_4]);
        Assert.Empty(CharacterManager.OverlapSector(me.Node, 20, 88, CharacterUnion.Union_4));
        // The foe 9 away is found with a radius of 8.5, since its body reaches into the sphere.
        Assert.Equal(3, CharacterManager.OverlapSphere(default, 8.5f, CharacterUnion.Union_4)[CharacterUnion.Union_4].Count);

        foes[2].characterHealth.HP -= 1;
        Assert.Same(foes[2], CharacterManager.FindLowestPctHealthEnemy(me));
        Assert.Same(foes[0], CharacterManager.FindHighestHealthEnemy(me));
    }

    /// <summary>
    /// Only the second foe does harm. In the arena it becomes the target, in a campaign the first
    /// foe does. The steps after that are the same in both modes: an order replaces this choice,
    /// and a taunt replaces the order.
    /// </summary>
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
        // No frame runs between the death and the check, so the taunt has to end at once with the
        // life of whoever taunted.
        fight.Theirs[0].characterHealth.HP = 0;
        Assert.False(me.characterBuff.buffSarcasm.isAffect); // or the player couldn't steer it yet
    }

    /// <summary>
    /// No time passes here, so the hatred list holds only its starting order: 8009 leads until
    /// PutFirst moves the other ahead.
    /// </summary>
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
        // Only the talent with ID 10 gets a level; the others stay at 0. The array follows the
        // order of the hero's own talents, so each level lands at its talent's place.
        var light = new HeroInfo(new JObject
        {
            ["ID"] = 8007, ["Level"] = 60, ["Rank"] = 5, ["Rating"] = 11,
            ["Talent"] = JArray.From(Client.Hero[8007]!.Talents, static talent => talent.ID == Swiftness ? 8 : 0),
        }, true);
        using var fight = new Fight([light], Fight.Team(8007), Calm);
        float lead = Lead();
        // Charge is applied to both sides. It may change their speeds, but the ratio between them
        // must stay as it was before.
        foreach (var fighter in fight.All) Rival.Charge(fighter.characterControl);
        Assert.True(lead > 1);
        Assert.Equal(lead, Lead(), 0.001f);

        float Lead() => fight.Mine[0].characterControl.agent.Speed / fight.Theirs[0].characterControl.agent.Speed;
    }

    [Fact]
    public void HurtingOneCallsItsWholeSide()
    {
        // Far enough apart that a second of searching finds nobody, which the first check proves.
        // A single point of damage to one foe must then bring the other one to attack.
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
        // The wall stays at the origin, between the sides, and spans X from -2 to 2. The obstacle
        // for walkers reaches 2.5, so whoever goes round it keeps half a unit from the wall's end.
        var wall = new Node("Wall") { Layer = (int)GameLayer.wall };
        wall.Add<BoxCollider>(static box => box.Size = new(4, 4, 0.5f));
        wall.Add<WalkObstacle>(static hole => hole.Size = new(5, 1.5f));
        var archer = fight.Mine[0];
        archer.characterAttack.AutoFindTarget = true;
        fight.RunUntil(() => archer.characterState.IsCurrentState(Doing.Attack));
        // Beyond 2 she has left the wall's width, so she walked round it before shooting.
        Assert.True(MathF.Abs(archer.Position.X) > 2, $"She shoots from {archer.Position}");
    }
}
