using System.Reflection;
using OrvUI;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>Every page of the casual games: the classes derived from <see cref="UIBehaviour"/> that have a static Show.</summary>
static class Pages
{
    const BindingFlags Static = BindingFlags.Public | BindingFlags.Static;

    /// <summary>By names such as "TGame.HallBoard".</summary>
    public static SortedDictionary<string, Type> All { get; } = new(typeof(Host).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(UIBehaviour)) && type.GetMember("Show", Static).Length > 0)
        .ToDictionary(CasualGames.NameOf), StringComparer.Ordinal);

    /// <summary>Pages that soon go by themselves, with the seconds after which they are at their best.</summary>
    public static Dictionary<Type, float> Brief { get; } = new()
    {
        [typeof(MergeBlock.CoinsFlyPanel)] = 0.9f, [typeof(MergeBlock.CoinsFly)] = 1.2f, [typeof(MergeBlock.CompleteTaskDialog)] = 1,
        [typeof(MergeBlock.PiggyCoin)] = 1.5f, [typeof(ShootMerge.GemTip)] = 1.2f,
    };

    /// <summary>Enters the page's game, or tap-merge for a page of the shell, and closes whatever lies over its first page.</summary>
    public static void EnterGameOf(Type page)
    {
        TGame.Defines.IsTutorial = true;
        Visit.Enter(Enum.TryParse(page.Namespace!.Split('.')[0], out GameCenterRankingType game) ? game : GameCenterRankingType.TGame);
        if (Host.Ins!.Game == GameCenterRankingType.MergeBlock) BlockPlayer.SkipTutorial();
        CloseAllButFirst();
    }

    public static void CloseAllButFirst()
    {
        Host.Tip.BackTo(null);
        while (Host.Menu.Count > 1) Host.Menu.Back();
    }

    public static void Open(Type page)
    {
        if (ScreenSamples.Of(page) is { } sample) sample();
        else if (page.GetMethod("Show", Static, []) is { } show) show.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        else throw new InvalidOperationException($"{page.Name} is shown with data, so it needs a [SampleOf] in the tests");
    }

    public static void Draw(Studio studio, Type page)
    {
        studio.SignIn();
        EnterGameOf(page);
        Open(page);
        studio.Run(studio.Options.Seconds ?? Brief.GetValueOrDefault(page, 3));
        studio.Shoot();
    }

    /// <summary>All pages of a game, or of the shell, side by side.</summary>
    public static void DrawAll(Studio studio, string game)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        foreach (var (name, page) in All.Where(page => page.Key.StartsWith($"{game}.", StringComparison.Ordinal)))
        {
            EnterGameOf(page);
            Open(page);
            studio.Run(studio.Options.Seconds ?? Brief.GetValueOrDefault(page, 3.2f));
            studio.Shoot(name);
        }
    }
}
