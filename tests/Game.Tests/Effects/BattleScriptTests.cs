/*
 * Casts skills written as short script texts in a small battle and checks where they, their
 * effects and the two fighters end up. Each test gets a new world and a fight; Cast wraps the
 * scripts in a skill template, fight.Run lets time pass, and the test then reads nodes, trails and
 * skins directly. The world has to exist before the fight and is disposed after it. The expected
 * places depend on where the two fighters stand.
 */
using System.Numerics;
using Game.Tests.Battle;

namespace Game.Tests.Effects;

/// <summary>The scripts that need characters. The swordsman stands at 0,0,-6 and his foe at 0,0,6.</summary>
public sealed class BattleScriptTests : IDisposable
{
    readonly FightWorld world = new();
    readonly Fight fight = new(Fight.Team(8001), Fight.Team(8003), new() { Calm = true, Frame = 0.02f });

    CharacterCom Swordsman => fight.Mine[0];
    CharacterCom Foe => fight.Theirs[0];

    public void Dispose()
    {
        fight.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// The text lands on the last line of the template, so a caller can add further components to
    /// the same skill with a line break and another plus sign.
    /// </summary>
    SkillBase Cast(string scripts, string where = "User") =>
        Fight.Spawn($"SkillBase affectUnionType=Enemy\n  - skillSpawnInfo pos={where} rot=User\n  + {scripts}", Swordsman, Foe);

    /// <summary>
    /// A skill spawned at its user begins at 0,1.2,-6. With time=2 one second is half the way to
    /// 0,0,6, hence 0,0.6,0, while ignorey keeps the height of 1.2. The first meteorite has half of
    /// its distance 2,8,0 still to go to the foot at 0,0,6, hence 1,4,6.
    /// </summary>
    [Theory]
    [InlineData("MoveToSkillPos time=2", "User", 1, "0,0.6,0")]
    [InlineData("MoveToSkillPos time=0.5 ignorey", "User", 1, "0,1.2,6")]
    [InlineData("MoveSlerpTarget mountpoint=foot", "User", 1, "0,0,6")]
    [InlineData("Meteorite distance=2,8,0 totaltime=2 userandombirth", "TargetFoot", 1, "1,4,6")]
    [InlineData("Meteorite distance=0,8,0 newdis=0,-7,0 totaltime=0.5", "TargetFoot", 1, "0,1,6")]
    [InlineData("SkillSetTargetAtSpawn\n  + MoveByCurve space=world offsetz=\"0,0 1,1\"", "User", 1, "0,1.2,6")]
    public void ASkillTravelsAlikeEachTimeThatItIsCast(string mover, string where, float seconds, string place)
    {
        var skill = Cast(mover, where);
        for (int cast = 0; cast < 2; cast++)
        {
            fight.Run(seconds);
            ScriptScene.AssertNear(place, skill.Node.WorldPosition, 0.15f);
            skill.Despawn();
            // The second round casts from the same template after the despawn, so anything kept
            // from the first flight would show as a wrong place.
            skill = Fight.Spawn(SkillBase.Of(skill.Template), Swordsman, Foe);
        }
    }

    [Fact]
    public void AUserLeapsToItsTarget()
    {
        Cast("MoveUserSlerpTarget mountpoint=foot");
        fight.Run(0.6f);
        ScriptScene.AssertNear("0,0,6", Swordsman.Position, 1.3f); // they make room for each other
    }

    [Fact]
    public void PooledEffectsComeWithTheSkillAndOneByOne()
    {
        Cast("AttachSubEffect subeffect=effects/Shield posoffset=0,1,0\n  + ShowOneByOne effect=effects/StunStars num=4 totaltime=2");
        int Shown() => fight.InUse.Count(static node => node.Get<Effect>() is not null);
        // Single also makes sure that ShowOneByOne has shown nothing yet. The height is the
        // skill's 1.2 plus the offset of 1.
        ScriptScene.AssertNear("0,2.2,-6", fight.InUse.Single(static node => node.Get<Effect>() is not null).WorldPosition);
        fight.Run(1.1f);
        // Four in two seconds make one every 0.5 s, so two are there after 1.1 s and all four
        // after 4.1 s. The 1 is the shield.
        Assert.Equal(1 + 2, Shown());
        fight.Run(3);
        Assert.Equal(1 + 4, Shown());
    }

    [Fact]
    public void ASwordLeavesItsTrailOnlyInABlow()
    {
        var trails = Swordsman.Get<AttackTrailEnableWithIndex>()!;
        fight.Run(0.1f);
        var trail = Assert.Single(trails.trailCom);
        trails.OnPowerStartMulti("0  x 5");
        Assert.False(trail.Emitting);

        // The foe is put 1.5 in front of the swordsman, who strikes once he may look for a target
        // himself.
        Foe.Get<Agent>()!.Warp(new(0, 0, -4.5f));
        Swordsman.characterAttack.AutoFindTarget = true;
        fight.RunUntil(() => trail.Emitting);
        Swordsman.characterState.fsm.processEvent(CharacterFSM.Event.Stun);
        // No frame runs after the stun, so the event itself has to stop the trail in the middle of
        // the blow.
        Assert.False(trail.Emitting);
    }

    [Fact]
    public void TheDyingAreThrownBackButNotWhileTheGameStands()
    {
        Foe.Node.Add<CharacterEffect>();
        var smoke = new Node("Smoke", Foe.Node).Add<Particles>(static particles => particles.Rate = 5);
        Foe.characterHealth.CauseDamage(1e9f, false, false, Swordsman, true);
        Assert.False(smoke.IsEmitting);
        World.Current.Time.Scale = 0;
        // A whole second passes with the scale at 0, so a throw that ignored the world's time
        // would already show here.
        fight.Run(1);
        ScriptScene.AssertNear("0,0,6", Foe.Position);
        World.Current.Time.Scale = 1;
        fight.Run(0.5f);
        ScriptScene.AssertNear("0,0,8.8", Foe.Position);
    }

    [Fact]
    public void AFigureFadesOutAndInAgainWithItsNameAndThenGoesForGood()
    {
        var fade = Foe.Node.Add<ModelFade>(static made => (made.fadeOut, made.hud) = (true, new Node("Name")));
        var skin = Foe.characterRenderer.MainRenderer;
        fight.Run(1.5f);
        Assert.Equal(0, skin.Opacity);
        fade.FadeIn();
        fight.Run(1.5f);
        // Both opacities are packed into one vector, so that figure and name are compared in one
        // go.
        ScriptScene.AssertNear("0.5,0.5", new(skin.Opacity, fade.hud!.Get<Fade>()!.Opacity, 0));
        (fade.fadeOut, fade.autoDestoryTime) = (true, 2);
        // The end comes between 3.4 and 3.6 s after the second fade begins, later than the 2 s of
        // autoDestoryTime alone.
        fight.Run(3.4f);
        Assert.False(fade.IsDestroyed);
        fight.Run(0.2f);
        Assert.True(fade.IsDestroyed && fade.hud.IsDestroyed);
    }

    [Fact]
    public void AWallFadesWhileItHidesTheHero()
    {
        var wall = ScriptScene.Build("SeeThrough at=0,2,-9 layer=throughWall\n  + BoxCollider size=4,4,1");
        var eye = new Node("Eye") { Position = new(0, 4, -12) };
        // The shifts add up on the same eye. From x 20 the line to the hero crosses z -9 at x 10,
        // far outside the wall, which reaches from -2 to 2.
        foreach (var (aside, opacity) in ((float, float)[])[(0, 0.35f), (20, 1)])
        {
            eye.Position += new Vector3(aside, 0, 0);
            SeeThrough.CheckBlockings(eye, Swordsman);
            fight.Run(3);
            Assert.Equal(opacity, Skin.Of(wall).Opacity, 0.01f);
        }
    }
}
