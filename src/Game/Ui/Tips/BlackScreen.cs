namespace GameUI;

/// <summary>Covers everything in black.</summary>
public sealed class BlackScreen : TipUI
{
    public static void Show() => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();
}
