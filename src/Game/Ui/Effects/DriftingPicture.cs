namespace GameUI;

/// <summary>A picture that covers its parent and drifts past without end; its left and right edges have to match.</summary>
public sealed class DriftingPicture : Component
{
    readonly UiRect[] copies = new UiRect[2];
    float way;

    public ImagePath Path { get; set; }

    /// <summary>Units a second, to the right; below 0 to the left.</summary>
    public float Speed { get; set; } = -10;

    protected override void OnCreate()
    {
        for (int i = 0; i < copies.Length; i++)
        {
            var copy = new Node("Copy", Node);
            copies[i] = copy.Add<UiRect>();
            copy.Add<Picture>(p =>
            {
                p.Path = Path;
                p.Touchable = false;
            });
        }
    }

    protected override void OnEnable() => Drift(0); // or the first picture would show it in its own size

    protected override void OnFrame() => Drift(Speed * Time.RealDelta);

    void Drift(float step)
    {
        if (copies[0].Get<Picture>()!.Image is not { } image) return;
        var room = Node.Rect!.Size;
        var size = image.Size * MathF.Max(room.X / image.Size.X, room.Y / image.Size.Y);
        way = (way + step) % size.X;
        float first = way < 0 ? way : way - size.X;
        for (int i = 0; i < copies.Length; i++)
        {
            copies[i].Size = size;
            copies[i].AnchoredPosition = new(first + i * size.X + (size.X - room.X) / 2, 0);
        }
    }
}
