using OrvPlugin.Focus;

namespace GameUI;

/// <summary>What the color of a button says: it leads on, costs something, leads elsewhere, or there is nothing more to be had.</summary>
public enum ButtonColor { Jade, Cinnabar, Lacquer, Disabled }

public static class ButtonColors
{
    /// <summary>
    /// Gives a button of the theme another color, as when its first use is free. Without a pointer, players start on what is jade, and not
    /// on cinnabar.
    /// </summary>
    public static void Wear(this Picture face, ButtonColor color)
    {
        string path = face.Path, shape = path[..path.LastIndexOf('-')], name = $"{color}".ToLowerInvariant();
        face.Path = $"{shape}-{name}";
        if (face.Get<Button>() is not { } button) return;
        button.PressedPicture = color == ButtonColor.Disabled ? default(ImagePath) : $"{shape}-{name}-pressed";
        bool turnsCostly = color == ButtonColor.Cinnabar && face.Node.Tag != FocusManager.Costly;
        face.Node.Tag = color switch
        {
            ButtonColor.Jade => FocusManager.MainAction,
            ButtonColor.Cinnabar => FocusManager.Costly,
            ButtonColor.Lacquer => FocusManager.OtherAction,
            _ => "",
        };
        if (turnsCostly) FocusManager.Ins.LeaveCostly(face.Node);
    }

    /// <summary>The color for something to buy.</summary>
    public static ButtonColor ForOffer(bool isFree, bool isSoldOut) =>
        isSoldOut ? ButtonColor.Disabled : isFree ? ButtonColor.Jade : ButtonColor.Cinnabar;
}
