namespace GameClient;

/// <summary>How a whole figure can look; each but the first is a file in content/materials.</summary>
public enum FigureLook { Normal, Selected, Gold, Hurt }

public static class FigureLooks
{
    public static void SetLook(this Node figure, FigureLook look) => Skin.Of(figure).Material = look.Material();

    public static Material? Material(this FigureLook look) =>
        look == FigureLook.Normal ? null : Resources.Load<Material>($"materials/{look}");
}
