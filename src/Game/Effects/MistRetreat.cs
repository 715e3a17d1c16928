namespace GameClient;

/// <summary>Has the mist on its node begin farther and farther away, so that what it hid comes out, the nearest first.</summary>
public sealed class MistRetreat : OverTime
{
    public float from = 14, to = 200, seconds = 4;

    protected override float Seconds => seconds;
    protected override void Show(float progress) => Get<Mist>()!.Start = from + (to - from) * progress * progress;
}
