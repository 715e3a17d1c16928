using OrvPlugin.UI;

namespace GameUI;

/// <summary>Shows a picture of one of the running activities while something loads; without any, the layout's own stays.</summary>
public sealed class LoadingImage : Component
{
    Picture? imgLoading;

    /// <summary>The pictures to choose from, as the activities bring them.</summary>
    public static IReadOnlyList<DownloadTexture> Pictures { get; set; } = [];

    protected override void OnCreate() => imgLoading = Node.GetBelow<Picture>();

    protected override void OnEnable()
    {
        if (Pictures.Count > 0 && imgLoading is not null && Pictures[Random.Shared.Next(Pictures.Count)].Pic is { } picture)
            imgLoading.Image = picture;
    }
}
