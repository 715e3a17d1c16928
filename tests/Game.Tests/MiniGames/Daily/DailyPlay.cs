using OrvUI;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>Steps that the days of both merge games have.</summary>
static class DailyPlay
{
    /// <summary>Waits until a page is the uppermost and nothing flies over it, then presses there.</summary>
    public static void TouchOn<T>(this SignedInStage stage, string textOrName) where T : UIBehaviour
    {
        stage.UntilPage<T>();
        stage.Touch(textOrName);
    }

    /// <summary>What the sector at the top of a wheel shows.</summary>
    public static (string Icon, string Amount) BelowThePointer(this LuckyWheel wheel) =>
        Enumerable.Range(1, 8).Select(wheel.Sector).MaxBy(static sector => sector.icon.Node.WorldPosition.Y) is { } top
            ? ($"{top.icon.Path}", top.amount.Text)
            : default;

    /// <summary>Waits for one page to come, and to give way to another by itself.</summary>
    public static T UntilPage<TPassing, T>(this SignedInStage stage) where T : UIBehaviour
    {
        stage.Await(static () => Visit.Page is TPassing, typeof(TPassing).Name);
        return stage.UntilPage<T>();
    }
}
