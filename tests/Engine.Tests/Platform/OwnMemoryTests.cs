using System.Diagnostics;

namespace Engine.Tests.Platform;

public sealed class OwnMemoryTests
{
    /// <summary>Of the more than 1 MB that this one shows in a list of programs, nearly all is the system's library.</summary>
    [Fact]
    public void TheFilesOfAProgramDoNotCount()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var program = Process.Start("sleep", "60");
        Thread.Sleep(100); // until it has begun to sleep
        long memory = OwnMemory.Of(program);
        program.Kill();
        Assert.InRange(memory, 1, 500_000);
    }

    [Fact]
    public void TellingOnesOwnLeavesNoGarbage()
    {
        Assert.True(OwnMemory.Now > 10_000_000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _ = OwnMemory.Now;
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
