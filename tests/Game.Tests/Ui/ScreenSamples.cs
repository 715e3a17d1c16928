using System.Reflection;

namespace Game.Tests.Ui;

/// <summary>
/// Marks a static operation that opens a screen as players see it, with the longest texts and numbers that it may have to show.
/// It runs many times for the same player, the test account, and may ask the realm: <see cref="SignedInStage.AwaitReplies"/>.
/// Screens that need nothing to be shown do without.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleOfAttribute(Type screen) : Attribute
{
    public Type Screen => screen;
}

/// <summary>Opens any screen of the game.</summary>
public static class ScreenSamples
{
    static readonly Dictionary<Type, Action> samples = typeof(ScreenSamples).Assembly.GetTypes()
        .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(static method => method.IsDefined(typeof(SampleOfAttribute)))
        .ToDictionary(static method => method.GetCustomAttribute<SampleOfAttribute>()!.Screen, static method =>
            method.CreateDelegate<Action>());

    static readonly Stack<DialogUI> passed = [];

    /// <summary>
    /// Brings about what a sample needs before the game can show its screen. Who measures the game's own work sets it to leave that out.
    /// </summary>
    public static Action<Action> SetUp { get; set; } = static needed => needed();

    /// <summary>The sample of a class, if it has one.</summary>
    public static Action? Of(Type screen) => samples.GetValueOrDefault(screen);

    /// <summary>Presses something on the open screen, as players do to get to the next one.</summary>
    public static void Press<T>(Action<T> press) where T : Component
    {
        var screen = UI.Dialog.CurrentScreen!;
        passed.Push(screen);
        press(Studio.Find<T>(screen.Node)[0]);
    }

    /// <summary>Closes a screen and those through which its sample has led.</summary>
    public static void Close(BaseUI screen)
    {
        screen.CloseScreen();
        while (passed.TryPop(out var before)) before.CloseScreen();
    }

    public static void Open(Screen screen)
    {
        passed.Clear();
        World.Current.Time.Scale = 1; // the last sample may have left a fight that never began
        if (samples.TryGetValue(screen.Class, out var open)) open();
        else if (screen.CanShow) screen.Show();
        else if (screen.Class.GetMember("Show", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy).Length > 0)
            throw new InvalidOperationException($"{screen.Class.Name} is shown with data, so it needs a [SampleOf] in the tests");
        else screen.Layer.ShowUI<BaseUI>(screen.Info);
    }
}
