namespace GameUI;

/// <summary>Sees to it that nobody pays unawares for equipment that none of their heroes can wear yet.</summary>
public static class WearerCheck
{
    /// <summary>The level that a hero needs for it, in this color as long as the player's heroes whom it suits are below.</summary>
    public static string LevelOf(EquipData piece, string warning) =>
        piece.HasWearer || !piece.SuitsSomebody ? $"{piece.HeroLevel}" : $"{warning}{piece.HeroLevel}{UIData.StrColorEnd}";

    /// <summary>The careers that can wear it, in this color as long as the player has no hero of them.</summary>
    public static string CareersOf(EquipData piece, string warning) =>
        piece.SuitsSomebody ? Careers(piece) : warning + Careers(piece) + UIData.StrColorEnd;

    /// <param name="deed">What it is paid for, in two letters; the answer's button says it.</param>
    public static void AskFirst(EquipData piece, string deed, Action pay)
    {
        string need = piece.SuitsSomebody ? $"需要英雄等级 {piece.HeroLevel}" : $"只适合{Careers(piece)}";
        if (piece.HasWearer) pay();
        else NoticeTip.Show(NoticeTipData.Price($"{piece.Name}{need}，现在还没有英雄能穿。\n仍要{deed}吗？", pay, deed));
    }

    static string Careers(EquipData piece) => piece.GetCareerName().Replace(',', '、');
}
