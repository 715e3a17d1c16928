namespace GameUI;

/// <summary>Says that something is under way, until it is closed.</summary>
public sealed class WaitingTip : TipUI
{
    public static void Show(string tipText) => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();
}
