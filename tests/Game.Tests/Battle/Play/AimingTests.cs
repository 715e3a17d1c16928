/*
 * Plays a level with its board to check that skills land where they are aimed and that the ground
 * warns of an enemy's skill. Each test enters the level, puts a known skill into a slot of the
 * leader or of a foe, and uses it by a drag, a key or a direct call. It then compares the aimed
 * place with the one that the slot's skillInfo or the warning mark holds.
 */
using System.Numerics;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>The marks on the ground: those that the player aims with, and those that warn.</summary>
public sealed class AimingTests : BoardedLevel
{
    static Hero Leader => Hero.HeroList[0]!;

    static IEnumerable<RunePreWarnBase> Warnings =>
        World.Current.Scene.AllBelow<RunePreWarnBase>().Where(static mark => mark.Node.IsActive);

    [Theory, InlineData("BlastEarth"), InlineData("SweepFire"), InlineData("DashWater")]
    public void ASkillDraggedOffItsButtonIsCastWhereItIsLetGoAndNotWhenItIsDraggedBack(string skill)
    {
        Enter();
        var slot = Leader.characterSkill.skillSlots[Leader.c.heroInfo!.MainSkill];
        (slot.skillObject, slot.currentCD, slot.args) = (CharacterManager.GetPreloadSkill(skill), 0, [10, 1]);
        // Left to himself the leader could walk off or cast, and the place and the slot's state
        // would no longer tell about the drag.
        Leader.characterAttack.AutoFindTarget = Leader.characterAi.AutoFindPath = false;
        Leader.characterAttack.StopAttack();
        stage.Run(2);
        var (button, place) = (Board.Node.Find("Slot0")!.Find("Skill")!.Rect!.OnScreen.Center, Leader.Position + new Vector3(2, 0, 1));

        // The drag goes out and ends on the button again, which calls the skill off: the slot can
        // still be used.
        Drag(button, Seen(place), Seen(place), button);
        Assert.True(slot.Useable);

        // The same way, but let go over the place. The slot is then spent, the aiming mark is
        // gone, and the skill holds the place to within 0.6.
        Drag(button, Seen(place), Seen(place), Seen(place));
        stage.Run(0.3f);
        Assert.False(slot.Useable || SkillRune.Ins!.currentRuneBase!.Node.Active);
        Assert.InRange(Vector3.Distance(place, slot.skillInfo.position), 0, 0.6f);
    }

    [Fact]
    public void ADevelopersKeyCastsASkillWhereThePointerIs()
    {
        Enter();
        new Node().Add<KeyBoardSkillTest>();
        var (slot, place, input) =
            (Leader.characterSkill.skillSlots[1], Leader.Position + new Vector3(1, 0, 1), World.Current.Get<Input>());
        (slot.skillObject, slot.isPassive, slot.args) = (CharacterManager.GetPreloadSkill("BlastEarth"), false, [10, 1]);
        input.FeedPointer(Seen(place));
        input.Feed(Key.W, true);
        stage.Run(0.3f);
        // The key's slot is the leader's main skill here, which the checks on slot 1 rely on.
        Assert.Equal(1, Leader.c.heroInfo!.MainSkill);
        Assert.InRange(Vector3.Distance(place, slot.skillInfo.position), 0, 0.6f);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheGroundWarnsOfAnEnemysSkillUntilItFallsOrItsCasterDoes(bool isKilled)
    {
        Enter();
        var (foe, place) = (Enemy.enemies[0], Leader.Position);
        var slot = foe.characterSkill.skillSlots[0];
        (slot.skillObject, slot.args) = (CharacterManager.GetPreloadSkill("foe/Throne"), [10, 1]);
        foe.characterSkill.UseSkill(0, place);
        stage.Run(0.2f);
        Assert.InRange(Vector3.Distance(place, Assert.Single(Warnings).Node.WorldPosition), 0, 0.1f);
        if (isKilled) PlayedLevel.Kill(foe);
        else stage.Run(slot.TriggerTime + 0.6f);
        Assert.Empty(Warnings);
    }
}
