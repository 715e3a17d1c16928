namespace Game;

/// <summary>Dresses a part of its user in something else.</summary>
public abstract class SkillChangeLook : SkillListener
{
    public SkillArg time = new();

    /// <summary>Whether it lasts as long as the skill instead.</summary>
    public bool Passive;

    /// <summary>Whether it lasts as long as the clip of one of the user's skills instead.</summary>
    public bool IsWithAnimator;
    public int SkillIndex;

    protected abstract void Wear(CharacterRenderer looks);
    protected abstract void TakeOff(CharacterRenderer looks);

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var looks = User.characterRenderer;
        Wear(looks);
        if (Passive) skillBase.WhenCastEnds(Undo);
        else
        {
            float seconds = IsWithAnimator ? User.characterSkill.skillSlots[SkillIndex].animation?.Length ?? 0 : time.Value(skillBase);
            looks.Node.After(seconds, Undo);
        }

        void Undo()
        {
            if (!looks.IsDestroyed) TakeOff(looks);
        }
    }
}

public sealed class SkillChangeBodyMaterial : SkillChangeLook
{
    public Material? BodyMaterial;

    protected override void Wear(CharacterRenderer looks) => looks.SetSpecialBody(BodyMaterial);
    protected override void TakeOff(CharacterRenderer looks) => looks.SetNormalBody();
}

/// <summary>In what the character's template has for that.</summary>
public class SkillChangeWeaponMaterial : SkillChangeLook
{
    protected override void Wear(CharacterRenderer looks) => looks.SetSpecialWeapon();
    protected override void TakeOff(CharacterRenderer looks) => looks.SetNormalWeapon();
}

public sealed class SkillChangeWeaponMaterialWithMaterial : SkillChangeWeaponMaterial
{
    public Material? WeaponMaterial;

    protected override void Wear(CharacterRenderer looks) => looks.SetSpecialWeapon(WeaponMaterial);
}

public sealed class SkillChangeViceWeaponMaterial : SkillChangeLook
{
    protected override void Wear(CharacterRenderer looks) => looks.SetSpecialViceWeapon();
    protected override void TakeOff(CharacterRenderer looks) => looks.SetNormalViceWeapon();
}

/// <summary>Gives the skill's button another icon, for some seconds or for good.</summary>
public sealed class SkillChangeIcon : SkillListener
{
    public int IconId;
    public SkillArg time = new();
    public bool WithOutTime;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (IconId != 0) character.characterSkill.OnSkillIconChanged?.Invoke(skillBase, IconId, WithOutTime ? 0 : time.Value(skillBase));
    }
}
