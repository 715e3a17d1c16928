using Game;

namespace GameUI;

// A click casts at the hero's target. A press that is dragged off the button aims, and one that comes back casts nothing.
public sealed partial class SkillButton : IPressable, IHoverable, IClickable
{
    bool pressing, neverOut;
    int releaseFrame = -1;

    bool IsAimed =>
        whoSkill == SkillType.Normal && skillInfo is { isPassive: false, skillObject.runeInfo.runeType: not SkillRuneType.None };

    public void OnPress(Pointer pointer)
    {
        if (!TakesInput) return;
        pressing = true;
        neverOut = true;
        if (skillInfo!.isPassive) TextTip.Show(skillInfo.isActive ? "被动技能，已开启" : "被动技能，未开启");
    }

    public void OnLeave(Pointer pointer)
    {
        if (!pressing || !IsAimed) return;
        neverOut = false;
        UIInterface.OnRuneOut();
    }

    public void OnEnter(Pointer pointer)
    {
        if (pressing) UIInterface.OnRuneIn();
    }

    public void OnRelease(Pointer pointer)
    {
        releaseFrame = Time.Frame;
        if (!pressing) return;
        bool isMeant = TakesInput && !World.Get<Input>().HasLostKeyboard; // or another window has come forward
        if (isMeant && neverOut) CastAtTarget(skillInfo!);
        else if (isMeant) lockTag.Active = UIInterface.ReleaseSkill(heroIndex, skillIndex);
        EndPress();
    }

    /// <summary>Only the click of a remote control comes without a release, which has cast already.</summary>
    public void OnClick(Pointer pointer)
    {
        if (Time.Frame != releaseFrame && TakesInput) CastAtTarget(skillInfo!);
    }

    protected override void OnDisable()
    {
        if (pressing) EndPress();
    }

    void KeepAiming()
    {
        if (!TakesInput || Time.Scale == 0) EndPress();
        else if (IsAimed) UIInterface.PrepareSkill(heroIndex, skillIndex);
    }

    void EndPress()
    {
        pressing = false;
        UIInterface.OnRuneIn();
    }

    void CastAtTarget(CharacterSkillSlot slot)
    {
        if (slot.isPassive || GameManager.ins is not { gameIsOver: false }) return;
        if (whoSkill == SkillType.Artifact)
        {
            slot.Wish = () => CastArtifact(slot);
            CastArtifact(slot);
        }
        else if (Hero.HeroList[heroIndex] is { } hero) hero.characterSkill.Ask(slot, () => CastAtEnemy(slot, hero));
    }

    // Between two fights it waits for the next.
    static bool CastArtifact(CharacterSkillSlot slot)
    {
        UIInterface.ReleaseArtifactSkill(slot);
        return false;
    }

    // Whoever is still on the way to an enemy casts once that is in the skill's reach, or the blow would fall on nobody.
    bool CastAtEnemy(CharacterSkillSlot slot, Hero hero)
    {
        var attack = hero.characterAttack;
        if (slot.WishTarget is not { IsAlive: true })
            slot.WishTarget = attack.attackTarget is { IsAlive: true } attacked ? attacked : CharacterManager.FindNearstEneny(hero);
        if (slot.WishTarget is not { } target) return false;
        bool isFighting = target.Is(attack.attackTarget) && attack.Reaches(target);
        return hero.characterSkill.UseSkill(skillIndex, target.Position, !isFighting, () =>
            GameModeBase.gameUIInterface?.UnlockSkill(heroIndex));
    }
}
