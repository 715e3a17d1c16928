namespace GameUI;

/// <summary>A message with one or two buttons. Several follow one another.</summary>
public sealed class NoticeTip : TipUI
{
    public static void Show(NoticeTipData data) => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();
}
