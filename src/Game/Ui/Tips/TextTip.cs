namespace GameUI;

/// <summary>A short message that goes by itself.</summary>
public sealed class TextTip : TipUI
{
    public static void Show(string tipText) => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();
}
