using System.Numerics;

namespace Game;

/// <summary>A mark on the ground that follows the pointer while the player aims a skill. It is drawn for a size of 1.</summary>
public abstract class RuneBase : Component
{
    const float AheadOfHero = 2;

    protected Hero hero = null!;

    SkillRuneInfo runeInfo = null!;

    /// <summary>Whether the pointer has left the skill's button.</summary>
    public bool Out { get; private set; }

    public Vector3 targetPoint { get; protected set; }
    public bool canUseSkill { get; protected set; }

    /// <summary>Whom the hero attacks, or else the ground before it.</summary>
    protected Vector3 DefaultPoint =>
        hero.characterAttack.attackTarget is { IsAlive: true } target ? target.Position : hero.Position + hero.Node.Forward * AheadOfHero;

    public void Show(SkillRuneInfo runeInfo, float size, Hero hero)
    {
        this.runeInfo = runeInfo;
        this.hero = hero;
        Node.Scale = new(size, 1, size);
        if (Node.Active) return;
        targetPoint = DefaultPoint;
        canUseSkill = true;
        Node.Active = true;
        OnFrame();
    }

    public void Hide() => Node.Active = false;

    public bool ReleaseSkill(int skillIndex)
    {
        bool wasShown = Node.Active;
        Hide();
        var slot = hero.characterSkill.skillSlots[skillIndex];
        if (!wasShown || !canUseSkill || !hero.IsAlive || !slot.Useable) return false;
        int place = hero.index;
        bool runToPos = runeInfo.runeType is SkillRuneType.Circle or SkillRuneType.Fixed;
        return hero.characterSkill.AskAt(slot, targetPoint, runToPos, () => GameModeBase.gameUIInterface?.UnlockSkill(place));
    }

    public void OnRuneIn()
    {
        Out = false;
        Hide();
    }

    public void OnRuneOut() => Out = true;

    /// <summary>Places it by the ray through the pointer.</summary>
    protected abstract void Aim(Vector3 from, Vector3 way);

    protected override void OnFrame()
    {
        if (hero is not { IsAlive: true }) Hide();
        else if (World.Get<Drawing>().MainCamera is { } camera)
        {
            var (from, way) = camera.RayThrough(World.Get<Input>().PointerPosition);
            Aim(from, way);
        }
    }
}

/// <summary>Lies where the pointer meets the ground, and changes its color where there is none.</summary>
public sealed class RuneCircle : RuneBase
{
    const float OverNothing = 15;

    public Color availableColor = new(0, 1, 1), notAvailableColor = new(1, 0, 0);

    Part[] Parts => field ??= [.. Node.AllBelow<Part>()];

    protected override void Aim(Vector3 from, Vector3 way)
    {
        canUseSkill = World.Get<Physics>().RayCast(from, way, out var ground, layers: LayerManager.terrain);
        Node.WorldPosition = targetPoint = canUseSkill ? ground.Point : from + way * OverNothing;
        var color = canUseSkill ? availableColor : notAvailableColor;
        foreach (var part in Parts)
            if (part.Color != color) part.Color = color;
    }
}

/// <summary>Lies at the hero's feet and points where the pointer is.</summary>
public sealed class RuneLine : RuneBase
{
    protected override void Aim(Vector3 from, Vector3 way)
    {
        if (way.Y < 0) targetPoint = from + way * ((hero.Position.Y - from.Y) / way.Y);
        Node.WorldPosition = hero.Position;
        Node.LookAt(targetPoint with { Y = hero.Position.Y });
    }
}
