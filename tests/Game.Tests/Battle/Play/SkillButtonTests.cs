/*
 * Presses the main skill button of the party's first hero, with pointer and keys, and checks
 * whether a press is cast, kept for later, forgotten or refused. Ready enters a level, gives that
 * hero a main skill that is off cooldown, and notes in casts the place each skill use is aimed at,
 * so tests count that list instead of looking for damage. A Drag with one point is a click, and
 * with several it is an aimed press that ends at the last. Hindrances keep the hero from casting
 * for a while, after which a kept press has to show itself. The artifact's tests do without Ready
 * and put the artifact in place before they enter.
 */
using System.Numerics;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

public sealed class SkillButtonTests : BoardedLevel
{
    /// <summary>
    /// Long enough to press several times while the hero is hindered, short enough that the waits
    /// of two or three seconds outlast it.
    /// </summary>
    const float HinderedSeconds = 0.8f;

    /// <summary>
    /// Kept by name so that the theories can pass plain strings. Each acts on the current leader
    /// and must therefore be run after Ready has entered a level.
    /// </summary>
    static readonly Dictionary<string, Action> hindrances = new()
    {
        ["dazed"] = static () => BuffFaint.Faint(Leader, HinderedSeconds, "", 0),
        ["thrown back"] = static () => Leader.characterState.ProcessEvent(CharacterFSM.Event.Repel),
        ["in a small move"] = static () => Leader.characterSkill.UseSkill(1, Leader.Position),
        ["silenced"] = static () => Leader.characterSkill.silent = true,
        ["between two fights"] = static () => Driver.NotInBattle = true,
    };

    /// <summary>
    /// Directions three units long, from which FreeGround takes the one farthest from the foes.
    /// </summary>
    static readonly Vector3[] aside = [new(0, 0, -3), new(-3, 0, 0), new(3, 0, 0), new(0, 0, 3)];

    /// <summary>
    /// Filled by the handler that Ready attaches. The test framework makes a new instance for each
    /// case, so it starts empty.
    /// </summary>
    readonly List<Vector3> casts = [];

    static SkillButton Button => Board.heroInfos[0].skill;
    static Vector2 OnButton => Button.Node.Rect!.OnScreen.Center;
    static Hero Leader => Hero.HeroList[0]!;
    /// <summary>
    /// The sign that the leader follows a click on the ground: on the way to a foe it would have a
    /// target.
    /// </summary>
    static bool RunsAtNobody => Leader.characterState.IsCurrentState(CharacterFSM.State.Run) && Leader.characterAttack.attackTarget is null;

    /// <summary>
    /// Above one second the label rounds up to whole seconds, so 1.01 reads 2; from 1 down it
    /// rounds up to tenths, so 0.02 reads 0.1. At 1500 nothing is written, at 1000 the number still
    /// is.
    /// </summary>
    [Theory]
    [InlineData(1500, "")]
    [InlineData(1000, "1000")]
    [InlineData(1.01f, "2")]
    [InlineData(1, "1.0")]
    [InlineData(0.5f, "0.5")]
    [InlineData(0.02f, "0.1")]
    public void TheSecondsLeftAreShown(float left, string text)
    {
        var slot = Ready();
        // Paused, so that the time left does not run down before the label is read.
        Driver.PauseGame();
        (slot.CD, slot.currentCD) = (2 * left, left);
        // The cooldown was set to twice the time left, which makes the tag half filled in each
        // row.
        stage.Run(0.1f);
        Assert.Equal((text, 0.5f, false), (Button.cdTimeLabel.Text, Button.cdTag.Filled, Button.goCDOverLight!.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AClickCastsOnceAtAnEnemy(bool isInstant)
    {
        var slot = Ready();
        // Without animation or cooldown the cast has nothing to wait for, and it must still happen
        // just once.
        if (isInstant) (slot.animation, slot.CD) = (null, 0);
        Assert.True(Button.goCDOverLight!.Active);
        Drag(OnButton);
        stage.Run(0.1f);
        var place = Assert.Single(casts);
        Assert.Contains(Enemy.enemies, enemy => Vector3.Distance(enemy.Position, place) < 1);
        // With no cooldown a second click would rightly cast again, so the rest is for the
        // ordinary skill alone.
        if (isInstant) return;

        // By now the first cast is over and only the cooldown is left to refuse the second click.
        stage.Run(3);
        Drag(OnButton);
        Assert.Single(casts);
        Assert.False(Button.goCDOverLight.Active);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void AClickOnTheWayToAnEnemyCastsAtThatOneAsSoonAsItIsInReachOrAtWhomThePlayerPointsMeanwhile(bool pointsAtAnother)
    {
        var (slot, near, far) = (Ready(), Enemy.enemies[0], Enemy.enemies[1]);
        // The leader starts 1 away from the near foe and 8 from the far one. With a reach of 3 it
        // could hit the near one at once, but it has to walk to the one it was sent to.
        slot.skillObject!.useDistance = 3;
        Leader.Node.WorldPosition = near.Position + new Vector3(0, 0, 1);
        far.Node.WorldPosition = near.Position + new Vector3(0, 0, 9);
        // Foes that walked would change the distances on which the test rests.
        foreach (var foe in Enemy.enemies) foe.characterState.Hold();
        Leader.characterAttack.AttackTarget(far);
        Leader.characterState.RunTo(far.Position);
        stage.Run(0.1f);
        Drag(OnButton);
        if (pointsAtAnother)
        {
            // Moved 6 away to the other side, so that this foe has to be walked to as well.
            near.Node.WorldPosition = Leader.Position - new Vector3(0, 0, 6);
            PlayerController.Ins!.Attack(near);
        }
        PlayedLevel.Until(() => casts.Count > 0);
        var meant = pointsAtAnother ? near : far;
        Assert.True(meant.Is(slot.skillInfo.target));
        // Around the reach of 3: the cast comes neither from afar nor only after the leader has
        // run right up to its target.
        Assert.InRange(Leader.DistanceTo(meant), 2, 4);
    }

    /// <summary>
    /// Taken from the dictionary, so a new hindrance there is tested without another row here.
    /// </summary>
    public static TheoryData<string> Hindrances => [.. hindrances.Keys];

    [Theory, MemberData(nameof(Hindrances))]
    public void OnePressIsKeptUntilTheHeroIsFree(string hindrance)
    {
        var slot = Ready();
        hindrances[hindrance]();
        stage.Run(0.1f);
        // Whatever the hindrance itself has cast, such as the small move, must not be counted.
        casts.Clear();
        Drag(OnButton);
        stage.Run(0.1f);
        Assert.Equal((0, true), (casts.Count, Button.keptTag.Active));

        stage.Run(HinderedSeconds);
        // The daze has a length of its own, but silence and the break between fights are flags
        // that stay until they are cleared.
        Leader.characterSkill.silent = Driver.NotInBattle = false;
        Leader.characterState.ProcessEvent(CharacterFSM.Event.Repel_over);
        stage.Run(3);
        Assert.Single(casts);
        // One cast has used the skill up, and the mark of the kept press went with it.
        Assert.Equal((false, false), (slot.Useable, Button.keptTag.Active));
    }

    /// <summary>So one click is enough to leave a foe's warning, whatever the hero is at.</summary>
    [Theory]
    [InlineData("dazed"), InlineData("thrown back"), InlineData("in a small move")]
    public void AClickOnTheGroundIsKeptUntilTheHeroIsFree(string hindrance)
    {
        Ready();
        stage.Run(1); // the camera follows
        hindrances[hindrance]();
        stage.Run(0.1f);
        var place = FreeGround();
        // A first click close by, which the second must replace. If the first were followed
        // instead, the leader would not come within 2 of the place.
        Drag(Seen(Leader.Position + Vector3.UnitX));
        Drag(Seen(place)); // the last click counts
        Assert.False(Leader.characterState.IsCurrentState(CharacterFSM.State.Run));

        Leader.characterState.ProcessEvent(CharacterFSM.Event.Repel_over);
        // The order counts: first the leader sets off without a target, then it arrives, and only
        // then it takes up the fight again.
        PlayedLevel.Until(static () => RunsAtNobody);
        PlayedLevel.Until(() => Vector3.Distance(Leader.Position, place) < 2); // foes crowd about it
        PlayedLevel.Until(static () => Leader.characterState.IsCurrentState(CharacterFSM.State.Attack));
    }

    [Theory]
    [InlineData("a skill is pressed"), InlineData("an enemy is pointed at"), InlineData("a story is told"), InlineData("it is long ago")]
    [InlineData("arrows were let go")]
    public void AKeptClickOnTheGroundIsForgottenWhen(string why)
    {
        // Longer than a click is kept, so that when the hero comes round there is nothing left to
        // follow.
        const float DazedLong = 4;
        Ready();
        stage.Run(1); // the camera follows
        // The leader must be in a fight, both to have a foe to point at and to have something it
        // could leave.
        PlayedLevel.Until(static () => Leader.characterState.IsCurrentState(CharacterFSM.State.Attack));
        var foe = Leader.characterAttack.attackTarget!;
        BuffFaint.Faint(Leader, why == "it is long ago" ? DazedLong : HinderedSeconds, "", 0);
        // Steering is called as the arrow keys would do it, and leaves a wish just like a click
        // does.
        if (why == "arrows were let go") FocusInputListener.Ins!.Steer!(-Vector2.UnitY);
        else Drag(Seen(FreeGround()));
        // Without this a click that was never kept would pass for one that was forgotten.
        Assert.True(Leader.characterSkill.HasWish);
        // The other two rows need no step here, as time alone has to make the wish go away.
        switch (why)
        {
            case "a skill is pressed": Drag(OnButton); break;
            case "an enemy is pointed at": PlayerController.Ins!.Attack(foe); break;
            case "a story is told":
                Driver.HoldGame();
                stage.Run(0.1f);
                Driver.ResumeHoldGame();
                break;
        }
        // Watches for five seconds, one more than the longest daze, so that a run after waking
        // would be seen.
        Assert.False(LeavesItsFight(DazedLong + 1));
    }

    /// <summary>It would leave the fight by itself.</summary>
    [Theory, InlineData("another hero is steered"), InlineData("automatic")]
    public void WhomThePlayerNoLongerLeadsForgetsAKeptClickOnTheGroundButNotASkill(string why)
    {
        Ready();
        stage.Run(1); // the camera follows
        PlayedLevel.Until(static () => Leader.characterState.IsCurrentState(CharacterFSM.State.Attack));
        BuffFaint.Faint(Leader, HinderedSeconds, "", 0);
        casts.Clear();
        Drag(OnButton);
        Drag(Seen(FreeGround()));
        // Either way the leader is no longer led by hand: all heroes act by themselves, or the
        // player steers the one with index 1.
        if (why == "automatic") stage.Press("自动");
        else stage.Press(Board.Node.AllBelow<ChangeControlButton>().First(static head => head.index == 1).Node);
        // Two seconds outlast the daze of 0.8, so a click that was still kept would show as a run
        // by then.
        Assert.False(LeavesItsFight(2));
        Assert.Single(casts);
    }

    [Fact]
    public void APressWithKeysIsKeptAsWell()
    {
        Ready();
        FocusManager.Ins.Enable = true;
        // The key goes to whatever has the focus, so the button must have it before Enter is
        // pressed.
        FocusManager.Ins.Focus(Button.Get<FocusItem>());
        BuffFaint.Faint(Leader, HinderedSeconds, "", 0);
        Remote.Press(Key.Enter, rest: 0.1f);
        Assert.Equal((0, true), (casts.Count, Button.keptTag.Active));
        stage.Run(3);
        Assert.Single(casts);
    }

    /// <summary>Whoever takes such presses back again and again would else stop the foes for nothing.</summary>
    [Theory]
    [InlineData("is pressed again", false), InlineData("is taken back", false)]
    [InlineData("is cast", true), InlineData("outlives its wave", true)]
    public void OnlyTheFirstPressThatHasToWaitBreaksATrickAtOnceBeforeEachCast(string andThen, bool breaksAnother)
    {
        var slot = Ready(map: 1003);
        // Standing 9 away with a reach of 3, the hero must walk first, which makes the press one
        // that has to wait.
        slot.skillObject!.useDistance = 3;
        foreach (var foe in Enemy.enemies) foe.characterState.Hold();
        StandAway(9);
        stage.Run(1); // the camera follows
        Assert.True(BreaksATrick());
        Assert.Empty(casts);
        // The row "is pressed again" needs no step, since the next call of BreaksATrick is that
        // press.
        switch (andThen)
        {
            case "is taken back":
                // A click on the ground takes the waiting press back, which must not earn the next
                // one another break.
                Drag(Seen(Leader.Position + Vector3.UnitZ));
                Assert.Null(slot.Wish);
                break;
            case "is cast":
                PlayedLevel.Until(() => casts.Count > 0);
                // Gives the cast time to end, so that the next press starts afresh.
                stage.Run(3);
                break;
            case "outlives its wave":
                PlayedLevel.KillEnemies();
                AwaitWave();
                break;
        }
        // With the cooldown gone, the next press can only differ by what happened to the first.
        slot.currentCD = 0;
        StandAway(9);
        Assert.Equal(breaksAnother, BreaksATrick());

        // Distance 1 is within the reach of 3. A press that is cast without waiting breaks the
        // trick whatever came before.
        StandAway(1); // where it casts at once
        Assert.True(BreaksATrick());

        static void StandAway(float distance) => Leader.Node.WorldPosition = Enemy.enemies[0].Position + new Vector3(0, 0, distance);

        bool BreaksATrick()
        {
            // Looked up on each call, because another wave brings other foes.
            var foe = Enemy.enemies[0].characterSkill;
            foe.BeginTrick(5);
            Assert.True(foe.IsInTrick);
            Drag(OnButton);
            // Read straight after the click, with no wait of its own, so that the trick's five
            // seconds cannot simply have run out.
            return !foe.IsInTrick;
        }
    }

    /// <summary>What a press was meant for is gone, or the player wants something else.</summary>
    [Theory, InlineData("the wave has fallen"), InlineData("the hero has fallen"), InlineData("it is over"), InlineData("automatic")]
    public void AKeptPressThatCanNoLongerBeMeantIsForgotten(string why)
    {
        var slot = Ready();
        BuffFaint.Faint(Leader, HinderedSeconds, "", 0);
        Drag(OnButton);
        // Makes sure that there is a kept press to forget.
        Assert.NotNull(slot.Wish);
        switch (why)
        {
            case "the wave has fallen": PlayedLevel.KillEnemies(); break;
            case "the hero has fallen": PlayedLevel.Kill(Leader); break;
            case "it is over": Driver.GameFail(); break;
            default: stage.Press("自动"); break;
        }
        stage.Run(0.1f);
        // Left out for the automatic case, where the tag is checked only after the three seconds
        // below.
        if (why != "automatic") Assert.False(Button.keptTag.Active);
        stage.Run(3);
        // On automatic the skill is still cast once; in the other cases neither cast nor mark may
        // be left.
        Assert.Equal((why == "automatic" ? 1 : 0, false), (casts.Count, Button.keptTag.Active));
    }

    [Fact]
    public void ACastByHandStandsOutUntilItIsOver()
    {
        Ready();
        // Sped up first, so that the end can show the speed going back to 2 and not merely to the
        // usual one.
        stage.Press("加速");
        int seen = Camera.LayerMask, layer = Leader.Node.Layer;
        Drag(OnButton);
        stage.Run(0.1f);
        Assert.InRange(Speed, 0.3f, 0.5f);
        // Only the body is drawn on the highlight layer; the hero's own node keeps its layer.
        Assert.Equal(((int)GameLayer.highLight, layer), (Leader.characterRenderer.BodyScale.Layer, Leader.Node.Layer));

        // Pausing and going on in the middle of the slowed cast must not upset what is restored at
        // its end.
        stage.Escape();
        Assert.Equal(0, Speed);
        stage.Escape();
        stage.Run(3);
        Assert.Equal((2f, seen, layer), (Speed, Camera.LayerMask, Leader.characterRenderer.BodyScale.Layer));
        Assert.False(MoxScreenColorMulti.instance!.Enabled);
    }

    [Fact]
    public void ADragAimsAndLocksTheButtonUntilTheCastIsOver()
    {
        Ready().CD = 0;
        var goal = Leader.Position + new Vector3(3, 0, -3);
        // Let go on the button again, after aiming, the press is taken back.
        Drag(OnButton, Seen(goal), OnButton);
        stage.Run(0.5f);
        Assert.Empty(casts);

        // The goal is given twice, as the last point is where the button is released.
        Drag(OnButton, Seen(goal), Seen(goal));
        Assert.True(Button.lockTag.Active);
        stage.Run(4);
        Assert.InRange(Vector3.Distance(Assert.Single(casts), goal), 0, 1);
        Assert.False(Button.lockTag.Active);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void APressDuringWhichAnotherWindowComesForwardCastsNothing(bool isAimed)
    {
        // The input is fed by hand, since Drag would release the button and here it has to stay
        // down.
        Ready();
        var input = World.Current.Get<Input>();
        input.FeedPointer(OnButton);
        // A frame without time lets the pointer arrive on the button before it is pressed.
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(0.1f);
        if (isAimed) input.FeedPointer(Seen(Leader.Position + Vector3.UnitX));
        stage.Run(0.1f);
        // Stands for the window losing the keyboard while the button is still held.
        input.HasKeyboard = false;
        stage.Run(2);
        Assert.Equal((0, false), (casts.Count, Button.lockTag.Active));
    }

    [Fact]
    public void APlaceThatIsAimedAtBetweenTwoFightsIsNotKeptForTheNext()
    {
        Ready();
        Driver.NotInBattle = true;
        // Aimed at a place, the press is dropped, while a plain click between two fights is kept.
        Drag(OnButton, Seen(Leader.Position), Seen(Leader.Position + Vector3.UnitX));
        stage.Run(0.1f);
        Assert.Equal((false, false), (Button.lockTag.Active, Button.keptTag.Active));
        Driver.NotInBattle = false;
        stage.Run(1);
        Assert.Empty(casts);
    }

    [Fact]
    public void ASkillWithoutAMarkIsCastWhereverThePressEnds()
    {
        // Without a mark there is nothing to aim, so letting go away from the button does not
        // matter.
        Ready("None");
        Drag(OnButton, Seen(Leader.Position));
        stage.Run(0.1f);
        Assert.Single(casts);
    }

    [Fact]
    public void APassiveSkillAndAFallenHeroCastNothing()
    {
        var slot = Ready();
        slot.isPassive = slot.isActive = true;
        Drag(OnButton);
        Assert.Contains("被动技能，已开启", stage.Texts());
        Assert.True(Button.passiveEffect!.Active);

        // Now the skill could be cast, so it is the hero's death that has to stop the second
        // press. The empty list covers both presses.
        slot.isPassive = false;
        PlayedLevel.Kill(Leader);
        Drag(OnButton);
        Assert.Empty(casts);
        Assert.False(Button.goCDOverLight!.Active);
    }

    [Fact]
    public void TheArtifactIsCastByAnyReleaseOrByItselfAndRestsWhileTheBattleIsHeld()
    {
        var artifact = new ArtifactInfo(new() { ["ID"] = 1002, ["Level"] = 1, ["Exp"] = 0, ["MainSkill"] = 710002 }, 0);
        (Client.Me.Artifact, artifact.MainSkill.Data.Prefab) = (artifact, "attack/Cut");
        Enter();
        var (button, slot) = (Board.skiArtifact, Board.skiArtifact.skillInfo!);
        (slot.currentCD, slot.skillObject!.runeInfo.runeType) = (0.5f, SkillRuneType.Circle);
        // While the battle is held a whole second passes, and the half second of cooldown must
        // stay untouched.
        Driver.HoldGame();
        stage.Run(1);
        Assert.Equal(0.5f, slot.currentCD);

        Driver.ResumeHoldGame();
        stage.Run(1);
        Assert.True(slot.Useable);
        // Released over the ground, this press is cast all the same and does not lock the button
        // as an aimed one does.
        Drag(button.Node.Rect!.OnScreen.Center, Seen(Leader.Position));
        Assert.Equal((false, false), (slot.Useable, button.lockTag.Active));

        slot.currentCD = 0.5f;
        stage.Press("自动");
        // Only 0.5 was left before, so more than 1 means that the artifact has been cast again and
        // its cooldown has started anew.
        Assert.True(slot.currentCD > 1);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void AnArtifactThatIsReadyOnTheWayReachesTheWholeNextWave(bool isAutomatic)
    {
        const int Dazing = 710002;
        Client.Me.Artifact = new(new() { ["ID"] = 1002, ["Level"] = 1, ["Exp"] = 0, ["MainSkill"] = Dazing }, 0);
        Enter(1004);
        // Kills whatever appears, again and again, until the party is on its way between two
        // waves.
        PlayedLevel.Until(static () => Driver.NotInBattle, PlayedLevel.KillEnemies);
        // Heroes without power cannot thin out the wave before the dazed foes are counted.
        foreach (var hero in Hero.Party) hero.characterAttack.physicsPower = hero.characterAttack.magicPower = 0;
        var slot = Board.skiArtifact.skillInfo!;
        slot.currentCD = 0;
        if (isAutomatic) stage.Press("自动");
        else Drag(Board.skiArtifact.Node.Rect!.OnScreen.Center);
        // A press by hand is kept until the wave is there; on automatic there is no press to keep.
        Assert.Equal(!isAutomatic, Board.skiArtifact.keptTag.Active);
        // The slot stops being useable when the artifact is cast.
        PlayedLevel.Until(() => !slot.Useable);
        stage.Run(0.6f);
        Assert.Equal(4, Enemy.enemies.Count(static foe => foe.characterBuff.buffFaint.isAffect));
    }

    /// <summary>The place some steps away that is farthest from all foes: a click on one of them is meant for that one.</summary>
    static Vector3 FreeGround() => Array.ConvertAll(aside, static way => Leader.Position + way)
        .MaxBy(static place => Enemy.enemies.Min(foe => Vector3.Distance(foe.Position, place)));

    /// <summary>
    /// Whether the leader runs anywhere but at a foe within some seconds. Its way tells nothing: who fights steps aside where others crowd.
    /// </summary>
    static bool LeavesItsFight(float seconds)
    {
        bool leaves = false;
        double end = Leader.Time.Now + seconds;
        // Looked at on each step of the wait and not just at its end, so that even a short run is
        // noticed. The leader's own clock sets the end.
        PlayedLevel.Until(() => Leader.Time.Now > end, () => leaves |= RunsAtNobody);
        return leaves;
    }

    /// <summary>Gives the leader a main skill that is ready and does nothing, and counts its casts.</summary>
    CharacterSkillSlot Ready(string mark = "Circle", int map = 1001)
    {
        Enter(map);
        var slot = Button.skillInfo!;
        slot.skillObject = SkillBase.Of(new("skill/Written", "test", $"""
            SkillBase affectUnionType=Enemy
              - runeInfo runeType={mark} reachRadius=4
              + SkillAffectTargetAtSpawn despawnAfterAffect
            """));
        (slot.unlocked, slot.currentCD) = (true, 0);
        // Attached only once the level is entered, as the leader belongs to it.
        Leader.characterSkill.OnSkillPrepare += (use, _) => casts.Add(use.skillPosition);
        // Lets the button take in the new skill before a test presses it.
        stage.Run(0.1f);
        return slot;
    }
}
