using Engine;

namespace OrvPlugin.UI;

public static class FontManager
{
    /// <summary>"sans", "serif", or a font family's name.</summary>
    public static FontFace GetFont(string fontName, bool fromResource = true) => FontFace.Find(fontName, bold: false);
}
