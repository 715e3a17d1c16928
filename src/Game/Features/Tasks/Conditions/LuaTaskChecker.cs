/*
 * Lets a script's table stand in for a subclass of TaskChecker. Its functions are looked up once,
 * when the checker is made, and the overrides run them through Call. Where one is missing the base
 * behaviour holds, except that progress must be scripted. Goal and completion stay with the base.
 */
using System.Globalization;
using NLua;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>A condition written as a script's table; what the table leaves out is done as usual.</summary>
public sealed class LuaTaskChecker(LuaTable script) : TaskChecker
{
    readonly LuaFunction? eventEnums = script["get_EventEnums"] as LuaFunction, taskProgress = script["get_TaskProgress"] as LuaFunction,
        progressStr = script["get_ProgressStr"] as LuaFunction, setTaskParam = script["SetTaskParam"] as LuaFunction,
        isShow = script["IsShow"] as LuaFunction, onEvent = script["OnEvent"] as LuaFunction,
        onEnable = script["OnEnable"] as LuaFunction, onDisable = script["OnDisable"] as LuaFunction;

    /// <summary>
    /// Read on enabling and again on disabling, so both must give the same events or a listener
    /// stays behind.
    /// </summary>
    public override EventEnum[] EventEnums => Call(eventEnums) switch
    {
        LuaTable events => [.. events.Values.Cast<object>().Select(ToEvent)],
        EventEnum[] events => events,
        _ => base.EventEnums,
    };

    /// <summary>
    /// Nil counts as 0 and fractions are rounded: 2.6 becomes 3 and meets a goal of 3.
    /// </summary>
    public override int TaskProgress =>
        Convert.ToInt32(Call(taskProgress ?? throw new InvalidOperationException("The script has no get_TaskProgress")) ?? 0,
            CultureInfo.InvariantCulture);

    public override string ProgressStr => progressStr is null ? base.ProgressStr : Call(progressStr)?.ToString() ?? "";
    public override void SetTaskParam(string paramStr) => Call(setTaskParam, paramStr);
    /// <summary>
    /// Only a real true shows the task; 1 or nil hides it.
    /// </summary>
    public override bool IsShow(TaskInfo taskInfo) => isShow is null ? base.IsShow(taskInfo) : Call(isShow, taskInfo) is true;

    /// <summary>
    /// A script's handler replaces the base's Check, so it must call that itself.
    /// </summary>
    public override void OnEvent(EventEnum eventType, object[] args)
    {
        if (onEvent is null) base.OnEvent(eventType, args);
        else Call(onEvent, eventType, args);
    }

    protected override void OnEnable()
    {
        if (onEnable is null) base.OnEnable();
        else Call(onEnable);
    }

    protected override void OnDisable()
    {
        if (onDisable is null) base.OnDisable();
        else Call(onDisable);
    }

    /// <summary>
    /// The table goes first, as self; only the first result counts.
    /// </summary>
    object? Call(LuaFunction? function, params object[] args) =>
        function is not null && ScriptCall.Run(function, [script, .. args]) is [var result, ..] ? result : null;

    // Scripts may also give an event's number.
    static EventEnum ToEvent(object value) =>
        value is EventEnum known ? known : (EventEnum)Convert.ToInt32(value, CultureInfo.InvariantCulture);
}
