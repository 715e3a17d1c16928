namespace GameUI;

/// <summary>Shows a picture of one of the running activities while something loads; without any, what lies behind is seen.</summary>
public sealed class LoadingImage : Component
{
    public Picture imgLoading = null!;

    /// <summary>The pictures to choose from: those that have come.</summary>
    public static Image[] Pictures => Client.IsInited && Client.Activity is { } activities
        ? [.. activities.GetActivityList(ActivityType.Loading).Select(static activity => activity.LoadingPic.Pic).OfType<Image>()]
        : [];

    protected override void OnEnable()
    {
        imgLoading.Image = Pictures is { Length: > 0 } pictures ? pictures[Random.Shared.Next(pictures.Length)] : null;
        imgLoading.Enabled = imgLoading.Image is not null;
    }
}
