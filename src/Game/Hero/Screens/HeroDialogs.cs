namespace GameUI;

/// <summary>A hero's page.</summary>
public sealed class HeroInfoDetailsDialog : DialogUI
{
    public static void Show(HeroInfo info) => throw new NotImplementedException();
}

/// <summary>Describes a hero in short beside its picture.</summary>
public sealed class HeroInfoTipDialog : DialogUI
{
    public static HeroInfoTipDialog Show(EnemyDef def, Node anchor) => throw new NotImplementedException();
}
