using System.Runtime.InteropServices;

namespace Engine.Tests;

/// <summary>What lies in the graphics memory, as the driver tells it; only for the window's thread.</summary>
/// <param name="Shaders">They come and go by themselves, as they are used.</param>
/// <param name="Megabytes">What textures and buffers hold.</param>
public sealed partial record GraphicsContents(int Textures, int Buffers, int Arrays, int Targets, int Shaders, double Megabytes)
{
    const int MostNames = 20_000, BytesOfPixel = 4;
    const int TextureWidth = 0x1000, TextureHeight = 0x1001, BufferSize = 0x8764;

    /// <summary>How many there are of all but the shaders.</summary>
    public int Count => Textures + Buffers + Arrays + Targets;

    public static GraphicsContents Now()
    {
        var (textures, buffers, arrays, targets, shaders, bytes) = (0, 0, 0, 0, 0, 0L);
        for (uint name = 1; name < MostNames; name++)
        {
            if (IsTexture(name) != 0)
            {
                textures++;
                GetTextureNumber(name, 0, TextureWidth, out int width);
                GetTextureNumber(name, 0, TextureHeight, out int height);
                bytes += (long)width * height * BytesOfPixel;
            }
            if (IsBuffer(name) != 0)
            {
                buffers++;
                GetBufferNumber(name, BufferSize, out int size);
                bytes += size;
            }
            arrays += IsVertexArray(name);
            targets += IsFramebuffer(name);
            shaders += IsProgram(name);
        }
        return new(textures, buffers, arrays, targets, shaders, bytes / 1e6);
    }

    public override string ToString() =>
        $"{Textures} textures, {Buffers} buffers, {Arrays} arrays, {Targets} targets, {Shaders} shaders, {Megabytes:0} MB";

    [LibraryImport("libGL.so.1", EntryPoint = "glIsTexture")] private static partial byte IsTexture(uint name);
    [LibraryImport("libGL.so.1", EntryPoint = "glIsBuffer")] private static partial byte IsBuffer(uint name);
    [LibraryImport("libGL.so.1", EntryPoint = "glIsVertexArray")] private static partial byte IsVertexArray(uint name);
    [LibraryImport("libGL.so.1", EntryPoint = "glIsFramebuffer")] private static partial byte IsFramebuffer(uint name);
    [LibraryImport("libGL.so.1", EntryPoint = "glIsProgram")] private static partial byte IsProgram(uint name);

    [LibraryImport("libGL.so.1", EntryPoint = "glGetTextureLevelParameteriv")]
    private static partial void GetTextureNumber(uint texture, int level, int name, out int number);

    [LibraryImport("libGL.so.1", EntryPoint = "glGetNamedBufferParameteriv")]
    private static partial void GetBufferNumber(uint buffer, int name, out int number);
}
