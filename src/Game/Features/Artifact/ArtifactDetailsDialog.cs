/*
 * Declares the dialog for one artifact, entered through static Show.
 */
namespace GameUI;

/// <summary>An artifact's page.</summary>
public sealed class ArtifactDetailsDialog : DialogUI
{
    public static void Show(ArtifactInfo info) => throw new NotImplementedException();
}
