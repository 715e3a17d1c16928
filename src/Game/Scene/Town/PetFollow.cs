using System.Numerics;

namespace Game;

/// <summary>A pet that trots after somebody in the town, and goes when they go.</summary>
public sealed class PetFollow : Component
{
    const float Leash = 5, Heel = 2, Near = 1, Step = 0.5f, Speed = 8, Lost = 30, ThinkSeconds = 0.25f;

    CharacterCom _character = null!, _characterPet = null!;
    HUDText _petHud = null!;

    /// <summary>A free place beside a master, who would hide it from the camera if it sat behind.</summary>
    public static Vector3 Beside(CharacterCom master)
    {
        var left = SpawnRule.OnGround(master.Position - Heel * Vector3.UnitX);
        return StandingRoom.IsTaken(left) ? SpawnRule.OnGround(master.Position + Heel * Vector3.UnitX) : left;
    }

    public void SetFollow(CharacterCom character, PetInfo petInfo)
    {
        _character = character;
        _characterPet = Get<CharacterState>()!;
        character.followPetObj = this;
        _characterPet.StartWalking(Heel);
        var head = MountPoint.Find(Node, MountPointType.Head);
        _petHud = HUDText.SpawnName(head, Label.Escape(petInfo.Data.Name), TownColors.Pet, NameRank.Pet);
        Every(ThinkSeconds, Follow);
    }

    public void CancelFollow() => Node.Destroy();

    /// <summary>Unseen, it still follows.</summary>
    public void SetShown(bool shown) => _characterPet.characterRenderer.BodyScale.Active = _petHud.Node.Active = shown;

    protected override void OnLateFrame()
    {
        if (_character is { IsDestroyed: true }) CancelFollow();
    }

    void Follow()
    {
        if (_character.IsDestroyed) return;
        float distance = _characterPet.DistanceTo(_character);
        if (distance <= Leash) return;
        if (distance > Lost) // after a quick travel
        {
            _characterPet.characterControl.agent.Warp(Beside(_character));
            return;
        }
        _characterPet.characterControl.ChangeMoveSpeed(MathF.Max(Speed, _character.characterControl.agent.Speed + 1), false);
        _characterPet.characterState.RunTo(_character.Position);
        HaltBeforeOthers();
    }

    // Its master may have come past somebody who stands where it would halt. Then it halts before them, or else close to its master.
    void HaltBeforeOthers()
    {
        var control = _characterPet.characterControl;
        float left = Heel;
        // A fast computer halts it at the second of these places, a slow one anywhere between them.
        while (left < Leash && (IsTaken(left) || IsTaken(left + control.StopCheckDis))) left += Step;
        control.agent.StoppingDistance = left < Leash ? left : Near;

        bool IsTaken(float distance) => StandingRoom.IsTaken(control.agent.PlaceBeforeEnd(distance));
    }
}

public abstract partial class CharacterCom
{
    /// <summary>The pet that follows it in the town.</summary>
    [NotASetting] public PetFollow? followPetObj { get => c.pet.OrNull(); set => c.pet = value; }
}

public sealed partial class Character
{
    internal PetFollow? pet;
}
