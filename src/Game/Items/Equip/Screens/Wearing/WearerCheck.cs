namespace GameUI;

/// <summary>Sees to it that nobody pays unawares for equipment that none of their heroes can wear yet.</summary>
public static class WearerCheck
{
    /// <summary>The level that a hero needs for it, in this color as long as the player has nobody for it.</summary>
    public static string LevelOf(EquipData piece, string warning) =>
        piece.HasWearer ? $"{piece.HeroLevel}" : $"{warning}{piece.HeroLevel}{UIData.StrColorEnd}";

    /// <param name="deed">What it is paid for, in two letters; the answer's button says it.</param>
    public static void AskFirst(EquipData piece, string deed, Action pay)
    {
        if (piece.HasWearer) pay();
        else NoticeTip.Show(NoticeTipData.Price(
            $"{piece.Name}需要英雄等级 {piece.HeroLevel}，现在还没有英雄能穿。\n仍要{deed}吗？", pay, deed));
    }
}
