/*
 * Takes a census of the OpenGL objects alive in the current context and estimates how much memory
 * they take. Now asks the driver about one name after the other, for four kinds of object, then
 * measures the textures and buffers it found and looks up the depth buffer of each target. The
 * program keeps no tally of its own, so an object that somebody forgot to delete shows up as well.
 * Two censuses can be compared to see whether something was left behind.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

/// <summary>What lies in the graphics memory, as the driver tells it; only for the window's thread.</summary>
/// <param name="Megabytes">What textures and buffers hold.</param>
public sealed partial record GraphicsContents(int Textures, int Buffers, int Arrays, int Targets, double Megabytes)
{
    const string Driver = "libGL.so.1";
    /// <summary>
    /// A pixel counts as 4 bytes whatever the texture's real format, so Megabytes is an estimate.
    /// </summary>
    const int BytesOfPixel = 4, TextureWidth = 0x1000, TextureHeight = 0x1001, BufferSize = 0x8764;
    const int DepthAttachment = 0x8D00, AttachedType = 0x8CD0, AttachedName = 0x8CD1, Renderbuffer = 0x8D41;
    const uint LeastSearched = 20_000; // a driver that gives names again stays below

    delegate void Change(int count, ref uint name);

    /// <summary>How many depth buffers the targets have together; one of another size takes megabytes.</summary>
    public required int Depths { get; init; }

    /// <summary>
    /// Depths is left out, so a further depth buffer alone does not change this sum.
    /// </summary>
    public int Count => Textures + Buffers + Arrays + Targets;

    public static GraphicsContents Now()
    {
        var textures = Find(IsTexture, MakeTextures, DeleteTextures);
        var buffers = Find(IsBuffer, MakeBuffers, DeleteBuffers);
        var arrays = Find(IsVertexArray, MakeVertexArrays, DeleteVertexArrays);
        var targets = Find(IsFramebuffer, MakeFramebuffers, DeleteFramebuffers);
        long bytes = textures.Sum(SizeOfTexture) + buffers.Sum(SizeOfBuffer);
        // Targets that share one depth buffer give the same name, which Distinct counts once; 0
        // means none and is dropped first.
        int depths = targets.Select(DepthOf).Where(static name => name != 0).Distinct().Count();
        return new(textures.Count, buffers.Count, arrays.Count, targets.Count, bytes / 1e6) { Depths = depths };
    }

    public override string ToString() => $"{Textures} textures, {Buffers} buffers, {Arrays} arrays, {Targets} targets, {Megabytes:0} MB";

    /// <summary>The names in use. The software driver gives none again, so that a new one is above all others.</summary>
    static List<uint> Find(Func<uint, byte> isUsed, Change make, Change delete)
    {
        // Making one object and deleting it at once leaves its name in end, which bounds the
        // search without leaving anything behind.
        uint end = 0;
        make(1, ref end);
        delete(1, ref end);
        var found = new List<uint>();
        // Name 0 is no object in OpenGL, so the search starts at 1. With end at 25 it runs to
        // 19,999, with end at 30,001 to 30,000. A name that was generated but not yet bound or
        // created does not count as used.
        for (uint name = 1; name < Math.Max(end, LeastSearched); name++)
            if (isUsed(name) != 0) found.Add(name);
        return found;
    }

    static long SizeOfTexture(uint texture)
    {
        GetTextureNumber(texture, 0, TextureWidth, out int width);
        GetTextureNumber(texture, 0, TextureHeight, out int height);
        // Measures level 0 alone, without smaller levels. 1920 by 1080 gives 8,294,400 bytes; the
        // cast comes first so that the product cannot overflow an int.
        return (long)width * height * BytesOfPixel;
    }

    static long SizeOfBuffer(uint buffer)
    {
        GetBufferNumber(buffer, BufferSize, out int size);
        return size;
    }

    /// <summary>0 for a target without one, or with a texture in its place.</summary>
    static int DepthOf(uint target)
    {
        // The type must be asked first: textures and renderbuffers are numbered apart, so the same
        // name could mean either.
        GetAttachmentNumber(target, DepthAttachment, AttachedType, out int type);
        if (type != Renderbuffer) return 0;
        GetAttachmentNumber(target, DepthAttachment, AttachedName, out int name);
        return name;
    }

    /// <summary>
    /// OpenGL's boolean is one byte, hence byte and a comparison with 0 in Find.
    /// </summary>
    [LibraryImport(Driver, EntryPoint = "glIsTexture")] private static partial byte IsTexture(uint name);
    [LibraryImport(Driver, EntryPoint = "glIsBuffer")] private static partial byte IsBuffer(uint name);
    [LibraryImport(Driver, EntryPoint = "glIsVertexArray")] private static partial byte IsVertexArray(uint name);
    [LibraryImport(Driver, EntryPoint = "glIsFramebuffer")] private static partial byte IsFramebuffer(uint name);

    /// <summary>
    /// The driver expects an array of count names; a ref to a single uint has room for one, so
    /// count must stay 1.
    /// </summary>
    [LibraryImport(Driver, EntryPoint = "glGenTextures")] private static partial void MakeTextures(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glGenBuffers")] private static partial void MakeBuffers(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glGenVertexArrays")] private static partial void MakeVertexArrays(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glGenFramebuffers")] private static partial void MakeFramebuffers(int count, ref uint name);

    [LibraryImport(Driver, EntryPoint = "glDeleteTextures")] private static partial void DeleteTextures(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glDeleteBuffers")] private static partial void DeleteBuffers(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glDeleteVertexArrays")] private static partial void DeleteVertexArrays(int count, ref uint name);
    [LibraryImport(Driver, EntryPoint = "glDeleteFramebuffers")] private static partial void DeleteFramebuffers(int count, ref uint name);

    /// <summary>
    /// These calls of OpenGL 4.5 take the object's name directly, so measuring does not disturb
    /// what is bound.
    /// </summary>
    [LibraryImport(Driver, EntryPoint = "glGetTextureLevelParameteriv")]
    private static partial void GetTextureNumber(uint texture, int level, int name, out int number);

    [LibraryImport(Driver, EntryPoint = "glGetNamedBufferParameteriv")]
    private static partial void GetBufferNumber(uint buffer, int name, out int number);

    [LibraryImport(Driver, EntryPoint = "glGetNamedFramebufferAttachmentParameteriv")]
    private static partial void GetAttachmentNumber(uint target, int attachment, int name, out int number);
}
