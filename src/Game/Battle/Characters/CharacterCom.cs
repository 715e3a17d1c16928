using System.Numerics;

namespace Game;

/// <summary>
/// A component of a character. Any of them stands for the whole character in calls and events, so compare characters
/// with <see cref="Is"/>, never by their components.
/// </summary>
public abstract partial class CharacterCom : Component
{
    public Character c => field ??= Get<Character>() ?? throw new InvalidOperationException($"{this} has no Character beside it");

    public CharacterState characterState => c.characterState;
    public CharacterAttack characterAttack => c.characterAttack;
    public CharacterHealth characterHealth => c.characterHealth;
    public CharacterControl characterControl => c.characterControl;
    public CharacterSkill characterSkill => c.characterSkill;
    public CharacterBuff characterBuff => c.characterBuff;
    public CharacterRenderer characterRenderer => c.characterRenderer;
    public CharacterIdle characterIdle => c.characterIdle;
    public CharacterVoice characterVoice => c.characterVoice;
    public CharacterAI characterAi => c.characterAi;
    public CharacterUIShow characterUiShow => c.characterUiShow;

    /// <summary>Where its feet are in the world.</summary>
    public Vector3 Position => Node.WorldPosition;

    /// <summary>Whether it is still in the scene and hasn't died.</summary>
    public bool IsAlive => !IsDestroyed && characterHealth.isAlive;

    /// <summary>Whether it is a crate or the like, which blows can break but nobody chooses as a target.</summary>
    public bool IsDestructibleThing => Node.Tag == LayerManager.DestructibleThing;

    /// <summary>Whether both belong to the same character.</summary>
    public bool Is(CharacterCom? other) => other != null && ReferenceEquals(Node, other.Node);

    public float DistanceTo(CharacterCom other) => Vector3.Distance(Position, other.Position);

    /// <summary>Turns towards a point without leaning.</summary>
    public void Face(Vector3 point) => Node.LookAt(point with { Y = Position.Y });

    /// <summary>Takes a hero's values.</summary>
    public virtual void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) { }

    /// <summary>Runs when all components have taken theirs.</summary>
    public virtual void OnFinishApplyHeroInfo() { }

    protected override void OnCreate() => c.coms.Add(this);

    /// <summary>What the level multiplies attributes with, for those whom it concerns.</summary>
    protected static PrimaryAttr LevelFactor(bool applyIntensity) => applyIntensity && Client.Game.MapData is { } map ? map.AttrFactor : 1f;
}
