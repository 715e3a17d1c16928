namespace Shell;

/// <summary>Takes its node away after a moment.</summary>
public sealed class GoneSoon : Component
{
    public float seconds = 0.5f;

    protected override void OnStart() => Node.DestroyAfter(seconds);
}
