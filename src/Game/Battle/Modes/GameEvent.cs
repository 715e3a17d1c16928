namespace Game;

/// <param name="damage">The life that was really lost.</param>
public delegate void OnCharacterHurt(CharacterCom? murderer, CharacterCom sufferer, float damage, bool critical, bool isMagic, bool direct,
    HitArgs? args);

/// <summary>What everybody in a battle can hear of. It goes with the scene, and all its listeners with it.</summary>
public sealed class GameEvent : Singleton<GameEvent>
{
    /// <summary>A character has its first frame; the class says what kind it is.</summary>
    [NotASetting] public Action<Type, CharacterCom>? OnCharacterSpawn;

    /// <summary>A character has died, perhaps by somebody. With the class <see cref="CharacterState"/> it was only taken away.</summary>
    [NotASetting] public Action<Type, CharacterCom, CharacterCom?>? OnCharacterDead;

    [NotASetting] public Action<CharacterCom, SkillUseInfo, CharacterSkillSlot>? OnSkillPrepare;

    /// <summary>The player has pressed a skill whose owner has to come into reach first, or isn't free yet.</summary>
    [NotASetting] public Action<CharacterSkillSlot>? OnSkillAwaited;

    [NotASetting] public OnCharacterHurt? onCharacterHurt;

    // All below is for the eye alone: a battle goes the same way when nobody listens.

    /// <summary>A number or some words are to float up from a character.</summary>
    [NotASetting] public Action<DisplayHUD, FloatingText, float, string>? OnFloatingText;

    /// <summary>A character has got its bar, or the bar was shown, hidden, colored or named.</summary>
    [NotASetting] public Action<DisplayHUD>? OnBarChange;

    /// <summary>The camera and the shadows are to follow this character; with true they glide there.</summary>
    [NotASetting] public Action<CharacterCom, bool>? OnCameraTarget;

    /// <summary>A foe is at a trick that can be broken for so many seconds.</summary>
    [NotASetting] public Action<CharacterCom, float>? OnTrick;

    /// <summary>The player has pointed the whole party at an enemy.</summary>
    [NotASetting] public Action<CharacterCom>? OnFocusFire;

    /// <summary>A beaten enemy leaves these, which are to fly to the bag.</summary>
    [NotASetting] public Action<CharacterCom, List<ItemData>>? OnDropItems;

    /// <summary>The battle is won (true) or lost: the moment for the curves of <see cref="GameManager"/>.</summary>
    [NotASetting] public Action<bool>? OnOutcome;

    /// <summary>The battle is being left, and nothing of it is to be filmed any more.</summary>
    [NotASetting] public Action? OnCloseGame;
}
