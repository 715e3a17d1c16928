namespace MergeBlock;

public enum EThemeBagType { numeral = 990, letter = 991 }

/// <summary>Which skins, background and trail are in use.</summary>
public sealed class ModPackage : ClientModule
{
    public EThemeBagType SelectThemeBag
    {
        get => Host.Save["SelectThemeBag"].OptString() == nameof(EThemeBagType.letter) ? EThemeBagType.letter : EThemeBagType.numeral;
        set => Host.Save["SelectThemeBag"] = $"{value}";
    }

    public int SelectThemePackage => Default("DefaultThemeId");
    public int SelectEffectPackage => Default("DefaultEffectId");

    /// <summary>The row of MergeBlockSkin that a number wears.</summary>
    public int BlockShowPackageId(int number) => Default("DefaultBlockType") * 100 + number;

    static int Default(string key) => ClientData.GameData.specialValues[key];
}
