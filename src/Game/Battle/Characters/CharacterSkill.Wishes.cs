using System.Numerics;
using static Game.CharacterFSM;

namespace Game;

// A player presses once. Whoever is dazed, silenced, on the way or in the midst of another move does it as soon as that is over.
public sealed partial class CharacterSkill
{
    Vector3? wishedPlace;
    double placeLapses;

    /// <summary>Whether the player waits for it to do something. It casts nothing of its own then.</summary>
    public bool HasWish => wishedPlace is not null || skillSlots.Exists(static slot => slot.Wish is not null);

    /// <summary>Whether it would begin a main skill at once.</summary>
    public bool HasMainSkillReady => skillSlots.Exists(slot => slot is { controlByPlayer: true, Useable: true } && IsFreeFor(slot));

    /// <summary>Does what the player asks for, now or as soon as it can. True when the cast goes on over the next frames.</summary>
    /// <param name="cast">Casts the skill; it is called again until it has.</param>
    public bool Ask(CharacterSkillSlot slot, Func<bool> cast)
    {
        if (!slot.unlocked) return false;
        wishedPlace = null;
        slot.Wish = cast;
        slot.WishTarget = null;
        bool goesOn = IsFreeFor(slot) && cast();
        bool hasToWait = slot.Wish is not null || skillUseInfo.runToSkillPos;
        if (hasToWait) GameEvent.Ins?.OnSkillAwaited?.Invoke(slot);
        return goesOn;
    }

    /// <summary>
    /// The same for a place that the player has chosen. Perhaps nobody can get there, so one run has to be enough; and between two fights
    /// nothing is kept, since the next is fought elsewhere.
    /// </summary>
    public bool AskAt(CharacterSkillSlot slot, Vector3 place, bool runToPos, Action? cancelCallback = null) =>
        GameManager.ins is not { NotInBattle: true } && Ask(slot, () =>
        {
            slot.Wish = null;
            return UseSkill(slot.index, place, runToPos, cancelCallback);
        });

    /// <summary>Goes where the player points, now or as soon as it can.</summary>
    /// <param name="keptSeconds">After so long the place is forgotten, since a walk there would surprise by then.</param>
    public void AskToGo(Vector3 place, float keptSeconds)
    {
        wishedPlace = place;
        placeLapses = Time.Now + keptSeconds;
        characterAttack.StopAttack();
        GoToWishedPlace();
    }

    /// <summary>The player has pointed at an enemy, whom what it still waits to cast is meant for now.</summary>
    public void AimWishesAt(CharacterCom target)
    {
        wishedPlace = null;
        foreach (var slot in skillSlots) slot.WishTarget = target;
        skillTarget = target; // even on the way to another
    }

    /// <summary>For when the player no longer leads it: it would leave the fight by itself. What it still has to cast, it casts.</summary>
    public void ForgetWishedPlace() => wishedPlace = null;

    /// <summary>For when the player wants something else. Whether those presses have broken a trick still counts.</summary>
    public void TakeWishesBack()
    {
        wishedPlace = null;
        foreach (var slot in skillSlots) slot.Wish = null;
    }

    /// <summary>For when the fight is over; the next begins anew.</summary>
    public void ForgetWishes()
    {
        TakeWishesBack();
        foreach (var slot in skillSlots) slot.HasBrokenAhead = false;
    }

    bool IsFreeFor(CharacterSkillSlot slot) => !silent && !IsBusy && !Reels(slot);

    // Whoever is free goes at once, also between two fights; there, as in a story or while it is taunted, nothing is kept for later.
    void GoToWishedPlace()
    {
        if (wishedPlace is not { } place) return;
        bool isTaunted = characterBuff.buffSarcasm.isAffect;
        bool isFree = !isTaunted && characterState.fsm.currentState() is State.Attack or State.Idle or State.Run;
        bool isOutdated = isTaunted || Time.Now >= placeLapses || GameManager.ins is { NotInBattle: true } or { holdGame: true };
        if (isFree || isOutdated) wishedPlace = null;
        if (!isFree) return;
        characterAttack.StopAttack();
        characterState.RunTo(place);
    }

    void GrantWishes()
    {
        GoToWishedPlace();
        bool isSentElsewhere = characterAttack.attackTarget == null && !skillUseInfo.runToSkillPos; // or gets out of danger
        if (isSentElsewhere && characterState.IsCurrentState(State.Run)) return;
        foreach (var slot in skillSlots)
            if (slot.Wish is { } cast && IsFreeFor(slot)) cast();
    }
}
