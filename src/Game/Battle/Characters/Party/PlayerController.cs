using System.Numerics;
using OrvPlugin.Focus;
using static Game.CharacterFSM;

namespace Game;

/// <summary>Turns the pointer into orders: on an enemy all heroes attack it, on the ground the player's own goes there.</summary>
public sealed class PlayerController : Singleton<PlayerController>
{
    /// <summary>
    /// How long an order waits for a hero who is in the midst of something. Casts are shorter than the first. Held arrows repeat theirs
    /// before the second is over, and whoever lets go of them isn't led on.
    /// </summary>
    const float ClickKeptSeconds = 3, ArrowsKeptSeconds = 0.3f;

    readonly List<RayHit> hits = [];
    readonly HeldWay held = new();

    // Whom a held pointer has sent the party at, so that it does so once.
    CharacterCom? pointedAt;

    /// <summary>Whether a press that began on the battlefield is held.</summary>
    public bool move { get; private set; }

    /// <summary>Whether the player leads the party now.</summary>
    public bool TakesOrders => IsWorking && Time.Scale > 0 && Hero.currentControledHero is { } hero
        && !hero.characterBuff.buffSarcasm.isAffect && GameManager.ins is not { gameModeBase.ForceMoveAfterWave: true };

    // The mark of one order has to go out before a held pointer gives the next.
    static bool IsTapMarked => HitPoint.Ins is { Node.Active: true };

    Input Input => World.Get<Input>();
    Camera? Camera => World.Get<Drawing>().MainCamera;

    /// <summary>Whether the pointer is over the place on which a skill is dropped to take it back.</summary>
    public bool IfTouchSkillCancel() => World.Get<UiSystem>().Pointer.Over?.Tag == LayerManager.skillCancelTag;

    public void MoveToMousePointWithAttack()
    {
        if (Camera is not { } camera) return;
        var (from, way) = camera.RayThrough(Input.PointerPosition);
        hits.Clear();
        World.Get<Physics>().RayCastAll(from, way, hits, layers: LayerManager.terrain | LayerManager.enemySelect);
        int onEnemy = hits.FindIndex(static hit => hit.Collider.Node.Layer == (int)GameLayer.enemySelect);
        if (onEnemy < 0 && hits.Count > 0)
        {
            pointedAt = null;
            SendControlledHero(hits[0].Point, ClickKeptSeconds);
        }
        else if (onEnemy >= 0 && hits[onEnemy].Collider.Body?.Get<CharacterHealth>() is { IsDestructibleThing: false } target
            && target != pointedAt) Attack(pointedAt = target);
    }

    /// <summary>Sends the whole party at an enemy.</summary>
    public void Attack(CharacterCom target)
    {
        if (Client.Game.IsLedByPlayer) GameEvent.Ins?.OnFocusFire?.Invoke(target);
        foreach (var hero in Hero.Party.Where(static hero => hero.Node.IsActive))
        {
            var attack = hero.characterAttack;
            attack.ForceAttackTarget = target;
            hero.characterSkill.AimWishesAt(target);
            if (hero.characterState.IsCurrentState(State.Attack)
                && (attack.attackTarget == null || target.Is(attack.attackTarget))) continue;
            attack.AttackTarget(target);
            hero.characterState.RunTo(target.Position);
        }
    }

    protected override void OnEnable() => FocusInputListener.Ins?.Steer += Steer;
    protected override void OnDisable() => FocusInputListener.Ins?.Steer -= Steer;

    protected override void OnFrame()
    {
        if (!Input.IsDown(PointerButton.Left)) move = false;
        if (!TakesOrders) return;
        if (Input.WasPressed(PointerButton.Left))
        {
            pointedAt = null;
            move = IsPointerInView() && !World.Get<UiSystem>().IsPointerOver;
            if (move) MoveToMousePointWithAttack();
        }
        else if (move && !IsTapMarked && IsPointerInView()) MoveToMousePointWithAttack();
    }

    /// <summary>Lets the player's own hero walk on, up on the screen or wherever the arrows lead, unless a dialog lies over it.</summary>
    bool Steer(Vector2 way)
    {
        if (Camera is not { } camera || !TakesOrders || UI.Dialog.CurrentDialog != UIType.None) return false;
        if (held.Next(Hero.currentControledHero!, camera, way) is { } place) SendControlledHero(place, ArrowsKeptSeconds);
        return true;
    }

    bool IsPointerInView() => Camera is { } camera && !FitCameraPixelRect.InputOutScreen(camera);

    static void SendControlledHero(Vector3 point, float keptSeconds)
    {
        if (Hero.currentControledHero is not { } hero || !hero.characterControl.CanMove(point)) return;
        HitPoint.Ins?.ShowAt(point);
        hero.characterSkill.AskToGo(point, keptSeconds);
        if (!hero.characterSkill.skillUseInfo.runToSkillPos) return;
        hero.characterSkill.TakeWishesBack();
        hero.characterSkill.CancelSkill();
    }
}
