namespace Engine.Tests.Core;

public sealed class LogTests
{
    /// <summary>The disk on which the output is kept may be full, or the terminal gone.</summary>
    [Fact]
    public void ALineThatCantBeWrittenStopsNothing()
    {
        string? heard = null;
        void Hear(LogLevel level, string line) => heard = line;
        var before = Console.Out;
        Console.SetOut(new FullDisk());
        Log.Written += Hear;
        try { Log.Info("[Test] a line"); }
        finally
        {
            Log.Written -= Hear;
            Console.SetOut(before);
        }
        Assert.Equal("[Test] a line", heard);
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
