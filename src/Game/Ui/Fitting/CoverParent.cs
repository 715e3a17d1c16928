namespace GameUI;

/// <summary>Keeps a picture as large as needed to cover its parent whole, whatever the shape of the window.</summary>
public sealed class CoverParent : Component
{
    Image? fitted;

    protected override void OnEnable()
    {
        Node.Parent!.Rect!.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Node.Parent!.Rect!.Resized -= Fit;

    protected override void OnLateFrame()
    {
        if (Get<Picture>()?.Image != fitted) Fit();
    }

    void Fit()
    {
        if ((fitted = Get<Picture>()?.Image) is not { } image) return;
        var ratio = Node.Parent!.Rect!.Size / image.Size;
        Node.Rect!.Size = image.Size * MathF.Max(ratio.X, ratio.Y);
    }
}
