namespace Game;

/// <summary>Switches its node off some seconds after it was switched on.</summary>
public sealed class GatherAutoDisactive : Component
{
    public float time;

    float timer;

    protected override void OnEnable() => timer = 0;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= time) Node.Active = false;
    }
}
