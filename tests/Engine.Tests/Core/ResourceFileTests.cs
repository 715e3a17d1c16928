/*
 * Writes texts in four encodings to a temporary file and checks that ResourceFile reads each back
 * unchanged.
 */
using System.Text;

namespace Engine.Tests.Core;

public sealed class ResourceFileTests
{
    public static TheoryData<string, Encoding> Written => new()
    {
        { "as most editors write", new UTF8Encoding(false) },
        { "with a mark", Encoding.UTF8 },
        { "in two bytes a sign", Encoding.Unicode },
        { "in two bytes a sign, the other way round", Encoding.BigEndianUnicode },
    };

    [Theory, MemberData(nameof(Written))]
    public void AFileReadsTheSameWhateverEditorWroteIt(string how, Encoding encoding)
    {
        string file = Path.GetTempFileName();
        try
        {
            // The empty text leaves at most a mark in the file. The wide comma begins in UTF-8
            // with the byte EF, as the mark itself does, and must not be taken for one.
            foreach (string text in new[] { "", "Label \"灯火西行\"", "灯火西行", "，" })
            {
                File.WriteAllText(file, text, encoding);
                Assert.True(text == new ResourceFile("a", file).ReadText(), $"\"{text}\" {how}");
            }
        }
        finally { File.Delete(file); }
    }
}
