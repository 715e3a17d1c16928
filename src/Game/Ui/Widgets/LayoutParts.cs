using System.Globalization;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>Writes into the parts of a layout. A part that a layout leaves out is passed over.</summary>
public static class LayoutParts
{
    static readonly string?[] smallNumbers = new string?[10_000]; // lists write the same ones again and again

    public static string TextOf(int number) =>
        (uint)number < smallNumbers.Length ? smallNumbers[number] ??= number.ToString() : number.ToString();

    public static void Write(this Label? label, string text) { if (label != null) label.Text = text; }
    public static void Write(this Label? label, int number) { if (label != null) label.Text = TextOf(number); }

    /// <summary>Writes a number that can be long, such as a team's power: "121,902".</summary>
    public static void WriteLarge(this Label? label, long number) => label.Write(number.ToString("N0", CultureInfo.InvariantCulture));

    /// <summary>Shows a picture of the game data, or nothing.</summary>
    public static void Show(this Picture? picture, ISpriteName? sprite)
    {
        if (picture != null) picture.ShowImage(sprite is null or { SpriteName: "" } ? null : AtlasManager.GetSprite(sprite));
    }

    public static void Show(this Picture? picture, string atlas, string sprite)
    {
        if (picture != null) picture.ShowImage(AtlasManager.GetSprite(atlas, sprite));
    }

    /// <summary>Shows a picture from the server once it has come, and nothing until then or without one.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public static void ShowWhenLoaded(this Picture picture, DownloadTexture? texture)
    {
        picture.ShowImage(texture?.Pic);
        texture?.LoadAsync(() => { if (!picture.IsDestroyed) picture.ShowImage(texture.Pic); });
    }

    /// <summary>Shows what belongs behind the picture in a frame, for frames that are open.</summary>
    public static void ShowGroundOf(this Picture? picture, ISpriteName frame)
    {
        if (picture != null) picture.ShowImage(AtlasManager.GetGround(frame));
    }

    /// <summary>Switches the part's node on or off.</summary>
    public static void SetShown(this Component? part, bool isShown) { if (part != null) part.Node.Active = isShown; }

    /// <summary>Greys out the part and all on it. A grey button can still be pressed, to say what is missing.</summary>
    public static void SetGrey(this Component part, bool isGrey) => part.Node.SetGrey(isGrey);
    public static void SetGrey(this Node part, bool isGrey) => part.GetOrAdd<Fade>().Grey = isGrey;

    /// <summary>The same for what can't be used here or not yet, with a padlock if there is one.</summary>
    public static void SetLocked(this Component part, bool isLocked, Node? padlock)
    {
        part.SetGrey(isLocked);
        padlock?.Active = isLocked;
    }

    /// <summary>Shows the frame of items of a quality; 0 is the empty one.</summary>
    public static void ShowFrame(this Picture? picture, int rating) =>
        picture.Show(AtlasManager.UIAtlasName, UIData.RuneStoneFrameName + rating);

    /// <summary>The widgets of a class that lie below a node, switched on or not, in their order.</summary>
    public static List<T> Widgets<T>(this Node node) where T : Component
    {
        List<T> found = [];
        node.GetAllBelow(found);
        return found;
    }

    /// <summary>Gives each of a row of widgets one of the things, and hides those that are left over.</summary>
    public static void ShowEach<TWidget, T>(this IReadOnlyList<TWidget> widgets, IReadOnlyList<T> things, Action<TWidget, T> show)
        where TWidget : Component
    {
        for (int i = 0; i < widgets.Count; i++)
        {
            widgets[i].Node.Active = i < things.Count;
            if (i < things.Count) show(widgets[i], things[i]);
        }
    }

    public static void SetAlpha(this Visual? part, float alpha) { if (part != null) part.Color = part.Color.WithAlpha(alpha); }

    static void ShowImage(this Picture picture, Image? image)
    {
        picture.Image = image;
        picture.Enabled = image is not null;
    }
}
