using System.Globalization;
using System.Numerics;

namespace Game;

/// <summary>What one cast is given: by whom, at whom, where and with which numbers.</summary>
public struct SkillInfo(float?[] args, CharacterUnion affectUnion)
{
    /// <summary>The effects of the skill's row at its level.</summary>
    public float?[] args = args;

    public bool isMagicDamage;
    public float magicEarning, physicsEarning;

    /// <summary>The sides that it works on.</summary>
    public CharacterUnion affectUnion = affectUnion;

    /// <summary>Where it is aimed.</summary>
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Skills that a level or a mode brings have no user.</summary>
    public CharacterCom? user, target;

    /// <summary>The point of the user's body that it leaves from.</summary>
    public Node? skillMountPoint;

    public bool isPassive;

    /// <summary>The hero's skill; blows have none.</summary>
    public GameClient.SkillInfo? ClientInfo;

    /// <summary>Whether it takes the user's fixed share of the target's life instead of what the formula says.</summary>
    public bool DirectDamagePercentage;

    public SkillInfo(CharacterSkillSlot slot, Vector3 position, Quaternion rotation, CharacterCom user, CharacterCom? target,
        Node mountPoint, bool isPassive) : this(slot.args, default)
    {
        isMagicDamage = slot.isMagicDamage;
        magicEarning = slot.magicEarning;
        physicsEarning = slot.physicsEarning;
        ClientInfo = slot.clientInfo;
        this.position = position;
        this.rotation = rotation;
        this.user = user;
        this.target = target;
        skillMountPoint = mountPoint;
        this.isPassive = isPassive;
        DirectDamagePercentage = user.characterAttack.DirectDamage;
    }

    /// <summary>How much of the user's power goes into it.</summary>
    public readonly float Earning => isMagicDamage ? magicEarning : physicsEarning;
}

/// <summary>A cast that was asked for.</summary>
public sealed class SkillUseInfo
{
    public int skillIndex;
    public Vector3 skillPosition;
    public Action? cancelSkillCallback, skillOverCallback;

    /// <summary>Whether the character is still running into reach.</summary>
    public bool runToSkillPos;

    /// <summary>Whether the player has asked for it: only the boards' buttons wait for a cast's end.</summary>
    public bool IsByHand => cancelSkillCallback is not null;
}

/// <summary>A number of a skill's component. Templates write it out, or "$1" for the row's first effect, as descriptions do.</summary>
public sealed class SkillArg(float manualValue = 0, int argIndex = -1)
{
    public float manualValue { get; } = manualValue;

    /// <summary>Which effect it is, from 0; -1 for none.</summary>
    public int argIndex { get; } = argIndex;

    public static SkillArg Parse(string text) => text is ['$', .. var number]
        ? new(0, int.Parse(number, CultureInfo.InvariantCulture) - 1) : new(float.Parse(text, CultureInfo.InvariantCulture));

    /// <summary>A percentage as a factor.</summary>
    public float Share(SkillBase skill) => Value(skill) * 0.01f;

    /// <summary>-1 when the row has no such effect, which the log then says.</summary>
    public float Value(SkillBase skill)
    {
        if (argIndex == -1) return manualValue;
        if (skill.skillInfo.args?.ElementAtOrDefault(argIndex) is { } value) return value;
        Log.Error($"英雄：{skill.skillInfo.user}，技能：{skill.Node.Name}，参数号：{argIndex + 1}，值为NULL，请检查");
        return -1;
    }
}
