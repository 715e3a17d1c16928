namespace Shell;

/// <summary>Greys a button that asks for a video once the day's are watched. A press still says so.</summary>
public sealed class NeedsVideo : Component
{
    /// <summary>It works without one for now, as while its prop is in stock.</summary>
    [NotASetting] public bool IsFree { get; set; }

    protected override void OnFrame() => this.SetGrey(!IsFree && Host.Ads.VideosLeft == 0);
}
