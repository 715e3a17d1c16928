/*
 * Searches the compiled code of the types that scripts may use for calls that lead to files,
 * processes, the network and the like. It takes the types HostTypes opens in two assemblies, reads
 * their method bodies and collects each forbidden call, so that a failure lists them together.
 */
using System.Reflection;
using HarmonyLib;
using OrvPlugin.ScriptHost;

namespace OrvPlugin.Tests.Lua;

[Collection("Lua")]
public sealed class HostTypesTests
{
    /// <summary>
    /// An entry matches the type itself or what lies below it after a dot: "System.Net" covers
    /// "System.Net.Http.HttpClient" but not a name that merely begins with the same letters.
    /// </summary>
    static readonly string[] outside =
        ["System.IO.File", "System.IO.FileStream", "System.IO.Directory", "System.Diagnostics.Process", "System.Net",
            "System.Reflection.Assembly", "System.Runtime.InteropServices.Marshal", "System.Security"];

    [Fact]
    public void NoOpenClassLeadsOutOfTheProgram()
    {
        var leaks = new List<string>();
        // Methods with open type parameters and those without a body are passed over. Only
        // operands that are methods or constructors count, judged by the type that declares them.
        foreach (var type in new[] { typeof(Engine.Node).Assembly, typeof(LuaApp).Assembly }.SelectMany(static a =>
            a.GetTypes()).Where(HostTypes.IsOpen))
            foreach (var method in type.GetMethods(
                BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance))
                if (!method.ContainsGenericParameters && method.GetMethodBody() is not null)
                    foreach (var (_, operand) in PatchProcessor.ReadMethodBody(method))
                        if (operand is MethodBase { DeclaringType.FullName: { } used }
                            && outside.Any(o => used == o || used.StartsWith(o + ".")))
                            leaks.Add($"{type.FullName}.{method.Name} uses {used}");
        Assert.Empty(leaks);
    }
}
