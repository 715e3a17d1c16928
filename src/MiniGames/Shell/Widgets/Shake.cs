/*
 * Turns its node through five dwindling swings about the z axis, first after startTime and then
 * once per durationTime.
 */
namespace Shell;

/// <summary>Wiggles its node every now and then, to catch the eye.</summary>
public sealed class Shake : Component
{
    const float Angle = 9, Swing = 0.07f;

    public float startTime, durationTime = 2;

    protected override void OnEnable()
    {
        Node.Angles = default;
        Run(Loop());
    }

    IEnumerator<Wait> Loop()
    {
        yield return Wait.Seconds(startTime);
        while (true)
        {
            var wiggle = Tween.Sequence(this);
            foreach (float part in (float[])[1, -1, 0.6f, -0.4f, 0]) wiggle.Next(Node.TurnTo(new(0, 0, Angle * part), Swing));
            // The wait runs alongside the five swings of 0.07 s, so 2 leaves about 1.65 s of rest.
            yield return Wait.Seconds(durationTime);
        }
    }
}
