/*
 * Checks the arithmetic of a blow: GameFormula's results alone, the life lost through Damage, and
 * what follows, such as kills, healing and stolen life. The constructor gives attack and health
 * round values, and Roll replaces chance with a fixed number, so results can be worked out by
 * hand. Strike deals a blow from attack to health, and Loss measures the life it takes. Tests
 * change fields on top of that base, which a new instance brings back for each case.
 */
namespace Game.Tests.Battle;

/// <summary>The numbers of a blow, from the formula to the life that is lost. The two have round values and are of one race.</summary>
public sealed class FormulaTests : IDisposable
{
    readonly FightWorld world = new();
    readonly Fight fight;
    readonly CharacterAttack attack;
    readonly CharacterHealth health;

    public FormulaTests()
    {
        fight = new([Fight.Fighter(9001), Fight.Fighter(8005)], Fight.Team(9001, 9014), new() { Calm = true, Mode = GameMode.Trial });
        fight.Run(0.6f); // new enemies can't be hurt for a moment
        (attack, health) = (fight.Mine[0].characterAttack, fight.Theirs[0].characterHealth);
        (attack.physicsPower, attack.physicsCritical, attack.CriticalLv, attack.PDeArmor, attack.Hit) = (100, 0, 0, 0, 0);
        (health.PhysicsArmor, health.See, health.dodge, health.PDeCritical) = (50, 0, 0, 0);
        health.ResetLife(1000);
        Roll(0.5f);
    }

    public void Dispose()
    {
        // The dice are static, so the loaded ones must be replaced before another test fights with
        // them.
        BattleRandom.Seed(Luck.Of(0));
        world.Dispose();
    }

    [Theory]
    [InlineData(false, false, 0, 0, 0, 225)] // 300 * 300 / (300 + 2 * 50)
    [InlineData(false, true, 0, 0, 0, 300)]
    [InlineData(false, false, 25, 0, 0, 260.87f)] // the armor is 50 * 0.95 - 25
    [InlineData(false, false, 80, 0, 0, 300)]
    [InlineData(true, true, 0, 100, 0, 570)] // 1.5 + 100 * 0.004
    [InlineData(true, true, 0, 0, 100, 330)] // 1.5 - 100 * 0.004
    [InlineData(true, true, 0, 0, 500, 300)]
    public void Damage(bool critical, bool direct, float piercing, float criticalLevel, float see, float expected)
    {
        (attack.PDeArmor, attack.CriticalLv, health.See) = (piercing, criticalLevel, see);
        // Rate 2 times power 100 plus 100 makes the 300 of the table. Piercing 80 would push the
        // armor below zero, where it counts as 0, and a direct blow skips armor. See 500 would
        // give 1.5 - 2, but the critical factor stays at 1 at least.
        Assert.Equal(expected, GameFormula.CalcDamage(critical, attack, 2, 100, health, false, direct), 0.01f);
    }

    [Fact]
    public void SpreadAndSharesComeAfterTheArmor()
    {
        Roll(1);
        (attack.ExtraDamage, health.characterAttack.ExtraDeDamage) = (1, 0.25f);
        // A roll of 0.5 leaves the blow as it is and 1 adds 5 percent: 225 * 1.05 = 236.25,
        // doubled by ExtraDamage 1, less a quarter, is 354.38.
        Assert.Equal(225 * 1.05f * 2 * 0.75f, GameFormula.CalcDamage(false, attack, 2, 100, health, false), 0.01f);
    }

    [Theory, InlineData(GameMode.Trial, 100), InlineData(GameMode.Arena, 50)]
    public void ProtectionFromPlayersIsWorthNothingAgainstOthers(GameMode mode, float lost)
    {
        Client.Game.Mode = mode;
        // Dividing by the game's own factor makes the protection come out at one half, whatever
        // that factor is.
        health.DeDamage = 0.5f / Client.Game.DeDamage;
        health.Damage(true, 100, false, false, fight.Mine[0], false); // a critical blow can't be parried
        Assert.Equal(lost, 1000 - health.HP, 0.01f);
    }

    [Fact]
    public void ALongDuelHeatsEveryBlowOnce()
    {
        Client.Game.Mode = GameMode.Arena;
        fight.Run(Client.Game.HeatAfter + 10);
        float heated = 100 * (1 + GameFormula.Heat);
        Assert.InRange(heated, 130, 200);
        Assert.Equal(heated, Loss(() => Strike(100)), 0.01f);
        Assert.Equal(heated, Loss(() => Strike(100, direct: true)), 0.01f);
        Assert.Equal(100, Loss(() => health.Damage(false, 100, false, false, attack, true, HitArgs.ReBound)), 0.01f); // of such a blow
    }

    [Theory, InlineData(0), InlineData(-1)]
    public void NoPowerAgainstNoArmorIsNoDamage(float power)
    {
        health.PhysicsArmor = 0;
        // With neither power nor armor, the armor formula would divide 0 by 0 and give NaN; power
        // -1 would give -1, a blow that heals.
        Assert.Equal(0, GameFormula.CalcDamage(false, attack, 0, power, health, false));
    }

    [Theory]
    [InlineData(100, 0, 0.69f, true, false), InlineData(100, 0, 0.71f, false, false)]
    [InlineData(900, 0, 0.59f, true, false), InlineData(900, 0, 0.61f, false, false)]
    [InlineData(900, 200, 0.79f, true, true)]
    public void Hitting(float dodge, float critical, float roll, bool hits, bool isCritical)
    {
        (health.dodge, attack.physicsCritical) = (dodge, critical);
        Roll(roll);
        Assert.Equal((hits, isCritical), (GameFormula.CalcHitRate(attack, health, false, out bool was), was));
    }

    [Theory, InlineData(100, 0), InlineData(80, 0.06f), InlineData(79, 0.12f), InlineData(20, 0.24f), InlineData(19, 0.3f)]
    public void ParriesComeInBands(float god, float chance)
    {
        (attack.God, health.Counter) = (god, 100);
        // The chance grows by 0.06 for each begun 20 points that Counter is above God: 20 points
        // give 0.06, 21 give 0.12, 81 give 0.3. A roll equal to the chance fails and one just
        // below it parries; Max keeps that roll from going negative.
        Roll(chance);
        Assert.False(GameFormula.CalcCounterRate(attack, health));
        Roll(MathF.Max(chance - 0.001f, 0));
        Assert.Equal(chance > 0, GameFormula.CalcCounterRate(attack, health));
    }

    [Fact]
    public void BuffsAndAParryWorkInTheirOrder()
    {
        BuffReducePower.ReducePower(attack, 9, 30, 20, "", 0);
        BuffImmunityPhysics.ImmunityPhysics(health, 9, 50, 10, "", 0);
        // The two immunities don't add up: the larger share, 50, and the larger flat part, 40,
        // count, though they come from different calls.
        BuffImmunityPhysics.ImmunityPhysics(health, 9, 40, 40, "", 0);
        BuffAddDamage.AddDamage(health, 9, 50, 50, "", 0);
        health.Counter = 100;
        Roll(0);
        // 1000 becomes 700, 680, 340, 300, 450 and 500. The critical blow isn't parried; the next
        // one is and keeps 60 percent, 300; the direct one passes by the buffs. Together they take
        // 900, within the 1000 of life.
        Assert.Equal(((1000 * 0.7f - 20) * 0.5f - 40) * 1.5f + 50, Loss(() => Strike(1000, critical: true)), 0.01f);
        Assert.Equal(500 * 0.6f, Loss(() => Strike(1000)), 0.01f);
        Assert.Equal(100, Loss(() => Strike(100, direct: true)), 0.01f);
    }

    [Fact]
    public void FullImmunityStopsOnlyItsOwnSortAndSaysSo()
    {
        var shown = new List<FloatingText>();
        GameEvent.Ins!.OnFloatingText += (_, kind, _, _) => shown.Add(kind);
        BuffImmunityPhysics.ImmunityPhysics(health, 9, 100, 0, "", 0);
        Assert.Equal(0, Loss(() => Strike(100)));
        // A blow of the other sort gets through, and its 0.2 is raised to a whole point of life.
        Assert.Equal(1, Loss(() => health.Damage(false, 0.2f, true, false, null, false)));
        Assert.Equal([FloatingText.PImmunity, FloatingText.Hurt], shown);
    }

    [Fact]
    public void AnImmortalHurtsAMonsterMoreAndAHumanNot()
    {
        var wolf = fight.Theirs[1].characterHealth;
        wolf.ResetLife(1000);
        wolf.Damage(false, 100, true, false, fight.Mine[1], true);
        health.Damage(false, 100, true, false, fight.Mine[1], true);
        Assert.Equal((880, 900), (wolf.HP, health.HP));
    }

    [Fact]
    public void AKillCountsTheLifeThatWasLeftAndHappensOnce()
    {
        var killers = new List<CharacterCom?>();
        health.doDeath += killers.Add;
        Strike(5000);
        Strike(5000);
        health.Cure(100, null);
        Assert.Equal([attack], killers);
        Assert.Equal((0, 1000), (health.HP, fight.DamageStatis!.MineDamages[0].Damage));
        Assert.Equal([fight.Theirs[1].characterState], CharacterManager.EnemiesOf(attack).ToList());
    }

    [Fact]
    public void NobodyLivesOnWithoutLife()
    {
        int saves = 1;
        // The first call returns true and lowers saves to 0, later ones return false. Were both
        // strikes below deadly, the second would kill.
        health.doPreDeath += () => saves-- > 0;
        Strike(float.NaN);
        Strike(float.PositiveInfinity);
        Assert.Equal((true, 1), (health.isAlive, health.HP));
        health.HP = 0;
        Assert.True(health.characterState.IsCurrentState(CharacterFSM.State.Death));
    }

    [Fact]
    public void HealingIsCutToTheWoundThenScaledAndCanBeBlocked()
    {
        health.HP = 600;
        health.ReduceCureLevel(150);
        health.Cure(100, null);
        health.SetCureLevel(100);
        health.Cure(900, null);
        // The cure level goes from 100 to -50, where healing does nothing, then up to 50. The 900
        // is cut to the missing 400 first and then halved: 600 + 200 = 800. Halving first would
        // have filled the life.
        Assert.Equal(800, health.HP);

        health.disableCureTimeStamp = health.Time.Now + 2;
        // An earlier end doesn't shorten the block: at 1.5 seconds healing is still refused, at
        // 2.1 it works and adds 80, a tenth of the 800 held.
        health.disableCureTimeStamp = health.Time.Now + 1;
        fight.Run(1.5f);
        health.CauseRecover(0.1f);
        fight.Run(0.6f);
        health.CauseRecover(0.1f);
        Assert.Equal(880, health.HP);
    }

    [Theory, InlineData(100, false, 30), InlineData(1, false, 1), InlineData(0, false, 0), InlineData(100, true, 0)]
    public void StolenLife(float rating, bool direct, float stolen)
    {
        (attack.characterHealth.HP, attack.characterHealth.physicsVampire) = (10, rating);
        Strike(100, direct: direct);
        // Rating 100 steals 30 percent of the blow. Rating 1 would steal 0.3, which is raised to
        // 1.
        Assert.Equal(10 + stolen, attack.characterHealth.HP, 0.01f);
    }

    static void Roll(float value) => BattleRandom.Use(new LoadedDice(value));

    void Strike(float power, bool critical = false, bool direct = false) => health.Damage(critical, power, false, false, attack, direct);

    float Loss(Action hurt)
    {
        float before = health.HP;
        hurt();
        return before - health.HP;
    }
}

/// <summary>Chance that always comes out the same.</summary>
sealed class LoadedDice(float value) : Random
{
    public override float NextSingle() => value;
}
