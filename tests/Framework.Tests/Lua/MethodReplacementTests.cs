/*
 * Checks that a script can replace methods of C# classes while the game runs. Mend sends a script
 * that calls hotfix, which puts a Lua function in place of a method and returns a way to call the
 * original. The tests then call the methods from C# as usual, so they see what callers in the game
 * would see. Replacements last until the environment is destroyed, so the constructor creates it
 * and Dispose ends it for the next test.
 */
using Engine;
using OrvPlugin.ScriptHost;

namespace OrvPlugin.Tests.Lua;

[Collection("Lua")]
[Logs("[LuaMain] not found")]
public sealed class MethodReplacementTests : IDisposable
{
    readonly List<string> log = [];

    public MethodReplacementTests()
    {
        HostTypes.Open(GetType().Assembly);
        Log.Written += Hear;
        LuaApp.Ins.Init();
    }

    public void Dispose()
    {
        LuaApp.Ins.Destroy();
        Log.Written -= Hear;
    }

    void Hear(LogLevel level, string line) => log.Add(line);

    void Mend(string method, string body, string type = "Hero")
    {
        // The local is declared before the assignment, so that the function in the body captures
        // it; with "local original = hotfix(...)" the name inside would mean a global that is nil.
        string script =
            $"local original original = hotfix(typeof('OrvPlugin.Tests.Lua.MethodReplacementTests+{type}'), '{method}', {body})";
        // A refused replacement shows the last log line as the reason.
        Assert.True(LuaApp.Ins.DoString(script, "mend", out _), log.LastOrDefault());
    }

    public class Hero
    {
        public int Level = 5;
        public virtual int Power(int bonus) => Level * 10 + bonus;
        public void LevelUp() => Level++;
        public static string Title(string name, bool isMaster) => isMaster ? $"{name}大师" : name;
        int Secret() => 7;
        public int TellSecret() => Secret();
        public bool TryRise(int most, out int level) => (level = ++Level) <= most;
        public string Say(int number) => $"number {number}";
        public string Say(string text) => $"text {text}";
        public float Speed { get; set; } = 1.5f;
        public void Fall() => throw new InvalidOperationException("down");
        /// <summary>
        /// Recursive, so a replacement is entered again at each level.
        /// </summary>
        public int Count(int n) => n == 0 ? 0 : 1 + Count(n - 1);
    }

    public sealed class Elder : Hero
    {
        public override int Power(int bonus) => base.Power(bonus) + 1000;
    }

    [Fact]
    public void AScriptReplacesAnyMethodUntilTheLogout()
    {
        var hero = new Hero();
        // With Level 5 and bonus 3 this gives 5 * 10 + 6 + 5 = 61. It must be checked before
        // LevelUp, which changes the level.
        Mend("Power", "function(self, bonus) return original(self, bonus * 2) + self.Level end");
        Mend("LevelUp", "function(self) self.Level = self.Level + 10 end");
        Mend("Title", "function(name, isMaster) return isMaster and '宗师' .. name or original(name, isMaster) end");
        Mend("Secret", "function(self) return original(self) * 6 end");
        // The second return value fills the out parameter. The original is not called, so Level
        // stays as it is.
        Mend("TryRise", "function(self, most) return true, most end");
        // Say has two overloads, so the parameter type is needed to choose one; Say(int) must stay
        // untouched.
        Mend("Say(String)", "function(self, text) return 'mended ' .. text end");
        Mend("get_Speed", "function(self) return original(self) + 1 end");
        Mend("Count", "function(self, n) return original(self, n) + 1 end");
        Assert.Equal(61, hero.Power(3));
        Assert.Equal(1061, new Elder().Power(3)); // the own body of the base class, not of the object's class
        hero.LevelUp();
        Assert.Equal(15, hero.Level);
        Assert.Equal(("宗师甲", "乙"), (Hero.Title("甲", true), Hero.Title("乙", false)));
        Assert.Equal(42, hero.TellSecret());
        Assert.True(hero.TryRise(99, out int level));
        Assert.Equal(99, level);
        Assert.Equal(("number 1", "mended a"), (hero.Say(1), hero.Say("a")));
        Assert.Equal(2.5f, hero.Speed);
        // The calls for 3, 2, 1 and 0 each add 1 to the plain result 3, which gives 7.
        Assert.Equal(7, hero.Count(3)); // the original calls the replaced one again
        int beside = 0;
        var thread = new Thread(() => beside = hero.Count(3));
        thread.Start();
        thread.Join();
        Assert.Equal(3, beside); // scripts live on the main thread alone

        // A method can be replaced again, and the newest function counts.
        Mend("LevelUp", "function(self) self.Level = 1 end");
        hero.LevelUp();
        Assert.Equal(1, hero.Level);

        LuaApp.Ins.Destroy();
        // The C# bodies are back: LevelUp raises 1 to 2, and Power(3) is 2 * 10 + 3 = 23.
        hero.LevelUp();
        Assert.Equal((2, 23, "甲大师", 7, 1.5f), (hero.Level, hero.Power(3), Hero.Title("甲", true), hero.TellSecret(), hero.Speed));
    }

    [Fact]
    public void FaultsReachTheCallerAsTheyWereThrown()
    {
        var hero = new Hero();
        // The exception passes from C# through Lua to C# and must keep its type and message.
        Mend("Fall", "function(self) return original(self) end");
        Assert.Equal("down", Assert.Throws<InvalidOperationException>(hero.Fall).Message);
        // Power must return an int, and text can't be converted; the exception names the method so
        // that the faulty script can be found.
        Mend("Power", "function() return 'much' end");
        Assert.Contains("Power", Assert.Throws<InvalidCastException>(() => hero.Power(1)).Message);
        Mend("LevelUp", "function() error('script') end");
        Assert.Contains("script", Assert.ThrowsAny<Exception>(hero.LevelUp).Message);
    }

    /// <summary>
    /// A name with several overloads is refused with a list of them, which shows the form that
    /// hotfix expects. An unknown name is repeated in the message.
    /// </summary>
    [Theory]
    [InlineData("Say", "Say(Int32) and Say(String)")]
    [InlineData("Nothing", "Nothing")]
    [Logs("mend failed")]
    public void AMethodThatCantBeToldIsRefusedWithAReason(string name, string reason)
    {
        Assert.False(LuaApp.Ins.DoString($"hotfix(typeof('OrvPlugin.Tests.Lua.MethodReplacementTests+Hero'), '{name}', print)",
            "mend", out _));
        Assert.Contains(reason, log[^1]);
    }
}
