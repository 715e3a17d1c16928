namespace Shell;

/// <summary>
/// What lies on the stage over all pages, and fades in and out there. A new fade takes the place of one that is under way.
/// </summary>
public abstract class Overlay<T> : Singleton<T> where T : Overlay<T>
{
    public Fade FadeGroup = null!;

    Sequence? running;

    protected Sequence Begin(float opacity)
    {
        running?.Kill();
        FadeGroup.Node.Active = true;
        FadeGroup.Opacity = opacity;
        running = Tween.Sequence(this);
        running.RealTime();
        return running;
    }

    protected void End()
    {
        running?.Kill();
        FadeGroup.Node.Active = false;
    }
}
