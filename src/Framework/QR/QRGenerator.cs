using Engine;
using QRCoder;

namespace OrvPlugin.QR;

/// <summary>Makes pictures that phones can read.</summary>
public static class QRGenerator
{
    const int PixelsPerModule = 20;

    /// <summary>A square picture of the text, with the free edge that readers need.</summary>
    public static PixelImage EncodeString(string text, Color darkColor, Color lightColor)
    {
        using var code = QRCodeGenerator.GenerateQrCode(text, QRCodeGenerator.ECCLevel.L);
        var rows = code.ModuleMatrix;
        int side = rows.Count * PixelsPerModule;
        byte[] dark = Bytes(darkColor), light = Bytes(lightColor), pixels = new byte[side * side * 4];
        for (int i = 0; i < side * side; i++)
            (rows[i / side / PixelsPerModule][i % side / PixelsPerModule] ? dark : light).CopyTo(pixels, i * 4);
        return PixelImage.FromPixels(pixels, side, side, true);
    }

    static byte[] Bytes(Color color) => [Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A)];
    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
