namespace Game;

/// <summary>Sides as a bit mask: 2 is the player's, 4 the enemies', and <c>~Union_2</c> everybody but the player's.</summary>
public enum CharacterUnion
{
    Union_0, Union_1, Union_2, Union_3, Union_4, Union_5, Union_6, Union_7, Union_8, Union_9, Union_10, Union_11, Union_12, Union_13,
    Union_14, Union_15, WorldBoss = 0x8000,
}

/// <summary>Who is on whose side. Two sides may be neither allies nor enemies.</summary>
public static class CharacterUtility
{
    public static bool IsAlly(this CharacterCom c, CharacterCom other) => c.IsAlly(other.characterState.union);
    public static bool IsAlly(this CharacterCom c, CharacterUnion other) => IsInUnion(other, c.characterAttack.allyUnion);
    public static bool IsEnemy(this CharacterCom c, CharacterCom other) => c.IsEnemy(other.characterState.union);
    public static bool IsEnemy(this CharacterCom c, CharacterUnion other) => IsInUnion(other, c.characterAttack.enemyUnion);
    public static bool IsInUnion(this CharacterCom c, CharacterUnion union) => IsInUnion(c.characterState.union, union);
    public static bool IsInUnion(CharacterUnion u, CharacterUnion union) => (u & union) != 0;
}
