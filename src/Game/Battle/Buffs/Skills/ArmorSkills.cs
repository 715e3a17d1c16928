/*
 * Changes magic or physical armor, for a time or for the whole battle. The timed classes name the
 * attribute and announce the change, while SkillBuffAttribute works out time and amount and starts
 * the buff. The artifact classes skip that timing and start the armor buff themselves, with an
 * amount drawn from the artifact of the user's side.
 */
namespace Game;

public sealed class SkillBuffMagicArmor : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffChangeMagicDefense;

    protected override void Apply(CharacterCom c, float seconds)
    {
        Tell(c, add ? "魔抗提升" : "魔抗下降", add);
        base.Apply(c, seconds);
    }
}

public class SkillBuffPhysicsArmor : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffChangePhysicsDefense;

    protected override void Apply(CharacterCom c, float seconds)
    {
        Tell(c, add ? "护甲提升" : "护甲下降", add);
        base.Apply(c, seconds);
    }
}

/// <summary>Works once each time that its switch was set.</summary>
public sealed class SkillBuffPhysicsArmorWithSwitch : SkillBuffPhysicsArmor
{
    protected override void Apply(CharacterCom c, float seconds)
    {
        if (Enable) base.Apply(c, seconds);
        // Spent on the first character that comes through, so later ones get nothing until it is
        // set again.
        Enable = false;
    }
}

/// <summary>Gives armor for the whole battle.</summary>
public abstract class SkillBuffArtifactArmor(bool isMagic, string words) : SkillBuffOnAffect
{
    /// <summary>How much for each point of the artifact's two armors.</summary>
    public SkillArg damageGrowth = new();

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        var artifact = Client.Game.GetAllyArtifact(User.characterState.union);
        // A growth of 2 with armors of 30 and 20 gives 100. Without an artifact the buff still
        // starts, with 0 and no words.
        float amount = artifact is null ? 0 : Read(damageGrowth) * (artifact.Attr.PArmor + artifact.Attr.MArmor);
        if (artifact is not null) Tell(c, words, true);
        c.characterBuff.Armor(isMagic).Start(float.MaxValue, amount, buffEffect, 0);
    }
}

public sealed class SkillBuffArtifactMagicArmor() : SkillBuffArtifactArmor(true, "魔法护甲提升");

public sealed class SkillBuffArtifactPhysicsArmor() : SkillBuffArtifactArmor(false, "物理护甲提升");
