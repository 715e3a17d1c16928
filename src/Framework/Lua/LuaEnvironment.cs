using System.Runtime.CompilerServices;
using KeraLua;
using NLua.Exceptions;
using LuaState = KeraLua.Lua;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// An interpreter with the functions through which its scripts use the host. They never raise an error themselves: an
/// error that jumps out of managed code ends the whole program. They give true and their results, or false and what
/// went wrong, and the scripts' side (Prelude.lua) raises it.
/// </summary>
sealed class LuaEnvironment : NLua.Lua
{
    const int ExtraSlots = 8;
    const int ScriptsLevel = 2; // above this function and the one in Prelude.lua

    readonly List<LuaFunction> functions = []; // the interpreter holds bare pointers to them

    static LuaEnvironment() => Task.Run(HostValue.WarmUp);

    public LuaEnvironment()
    {
        State.Encoding = System.Text.Encoding.UTF8;
        State.NewTable();
        Add("get", static a => [HostMembers.Get(a[0]!, a[1], out bool isMethod), isMethod]);
        Add("set", static a => { HostMembers.Set(a[0]!, a[1], a[2]); return []; });
        Add("call", static a => HostMembers.Call(a[0]!, (string)a[1]!, a.AsSpan(2)));
        Add("new", static a => HostMembers.New((Type)a[0]!, a.AsSpan(1)));
        Add("operate", static a => HostMembers.Operate((string)a[0]!, a.AsSpan(1)));
        Add("same", static a => [Equals(a[0], a[1])]);
        Add("text", static a => [TextOf(a[0]!)]);
        Add("class", static a => [a[0]?.GetType()]);
        Add("find", static a => [a is [string name, ..] ? HostTypes.Find(name) : null]);
        Add("array", static a =>
            [a is [Type type, long length, ..] && length is >= 0 and <= int.MaxValue ? Array.CreateInstance(type, length) : null]);
        Add("isnull", static a => [a is not [Engine.Thing { IsDestroyed: false }, ..]]);
        Add("replace", static a => [MethodReplacement.Set((Type)a[0]!, (string)a[1]!, (NLua.LuaFunction)a[2]!)]);
        Add("original", static a => ((MethodReplacement)a[0]!).CallOriginal(a[1..]));
        Add("undo", static _ => { MethodReplacement.UndoAll(); return []; });
        Add("read", static a => [a is [string path, ..] ? LuaApp.ReadLuaFileContent(path) : null]);
        Add("dofile", static a => [a is [string path, ..] ? LuaApp.Ins.DoFile(path) : null]);
        Add("log", static a => { Engine.Log.Info($"[Lua] {a[0]}"); return []; });
        State.SetGlobal("host");
        this["host.probe"] = new object();
        using var prelude = new StreamReader(typeof(LuaEnvironment).Assembly.GetManifestResourceStream("Prelude.lua")!);
        DoString(prelude.ReadToEnd(), "@Prelude.lua");
    }

    // The text of a record would tell all that is in it.
    static string? TextOf(object value) => (value as LuaScriptException)?.InnerException?.Message
        ?? (value is Type || HostTypes.IsOpen(value.GetType()) ? value.ToString() : value.GetType().Name);

    void Add(string name, Func<object?[], object?[]> body)
    {
        LuaFunction function = pointer => Run(LuaState.FromIntPtr(pointer), body);
        functions.Add(function);
        State.PushCFunction(function);
        State.SetField(-2, name);
    }

    int Run(LuaState state, Func<object?[], object?[]> body)
    {
        try
        {
            object?[] results = body(Take(state));
            foreach (object? result in results) HostTypes.LetPass(result);
            if (!state.CheckStack(results.Length + ExtraSlots)) throw new InsufficientExecutionStackException();
            state.PushBoolean(true);
            foreach (object? result in results) Give(state, result);
            return results.Length + 1;
        }
        catch (Exception fault)
        {
            state.SetTop(0);
            state.Where(ScriptsLevel);
            string place = state.ToString(1, false);
            state.PushBoolean(false);
            Give(state, fault as LuaScriptException ?? new LuaScriptException(fault, place));
            return 2;
        }
    }

    object?[] Take(LuaState state)
    {
        var arguments = new object?[state.GetTop()];
        for (int i = 0; i < arguments.Length; i++)
            arguments[i] = state.Type(i + 1) switch
            {
                LuaType.Nil => null,
                LuaType.Boolean => state.ToBoolean(i + 1),
                LuaType.Number => state.IsInteger(i + 1) ? (object)state.ToInteger(i + 1) : state.ToNumber(i + 1),
                LuaType.String => state.ToString(i + 1, false),
                _ => TakeReference(state, i + 1),
            };
        return arguments;
    }

    // The library reads and writes the main routine's stack only, so values of other routines go over it.
    object TakeReference(LuaState state, int index)
    {
        State.CheckStack(ExtraSlots);
        state.PushCopy(index);
        if (state.Handle != State.Handle) state.XMove(State, 1);
        return Pop();
    }

    void Give(LuaState state, object? value)
    {
        // A tuple would become several values.
        if (value is ITuple and ValueType) value = new StrongBox<object>(value);
        State.CheckStack(ExtraSlots);
        Push(value);
        if (state.Handle != State.Handle) State.XMove(state, 1);
    }
}
