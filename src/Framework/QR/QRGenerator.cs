using Engine;

namespace OrvPlugin.QR;

/// <summary>Makes pictures that phones can read.</summary>
public static class QRGenerator
{
    const int PixelsPerModule = 20;

    public static PixelImage EncodeString(string text) => EncodeString(text, Color.Black, Color.White);

    /// <summary>A square picture of the text, with the free edge that readers need.</summary>
    public static PixelImage EncodeString(string text, Color darkColor, Color lightColor, ECCLevel errorCorrectionLevel = ECCLevel.L) =>
        QRCodeGenerator.CreateQrCode(text, errorCorrectionLevel).GetGraphic(PixelsPerModule, darkColor, lightColor);
}

/// <summary>A finished symbol. Its rows include the free edge; true is dark.</summary>
public sealed record QRCode(int Version, bool[][] ModuleMatrix)
{
    public PixelImage GetGraphic(int pixelsPerModule, Color darkColor, Color lightColor)
    {
        byte[] dark = BitConverter.GetBytes(darkColor.Pack()), light = BitConverter.GetBytes(lightColor.Pack());
        byte[] pixels = [.. ModuleMatrix.SelectMany(static row => row).SelectMany(isDark => isDark ? dark : light)];
        return PixelImage.FromPixels(pixels, ModuleMatrix.Length, ModuleMatrix.Length, pixelsPerModule);
    }
}
