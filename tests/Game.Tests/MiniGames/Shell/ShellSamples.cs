/*
 * Opens the shell's dialogs with fixed arguments, so that they can be shown without a game that
 * calls them. The sheet does the same for the account pass, but signs in and enters a game first
 * and then photographs its views one after another.
 */
using Shell;

namespace Game.Tests.MiniGames;

static class ShellSamples
{
    [SampleOf(typeof(RateUsDialog))] static void Rating() => RateUsDialog.Show(static _ => { });

    [SampleOf(typeof(ConfirmDialog))] static void Question() => ConfirmDialog.BeforeGameEnds(true, static () => { });

    [SampleOf(typeof(LoadingDialog))] static void Veil() => LoadingDialog.Show(null, 5);

    [SampleOf(typeof(VKPassUI))] static void Pass() => VKPassUI.Show("TGame", null, VKPassUIType.Login);

    [SampleOf(typeof(VekoAdDialog))]
    static void Advert() => VekoAdDialog.Show(
        new(new JObject { ["id"] = 2, ["img"] = "casual/adverts/merge-block", ["url"] = "http://127.0.0.1/games" },
            new(Host.Config)), null);

    /// <summary>All views of the account pass.</summary>
    [Sheet]
    static void AccountPass(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(VKPassUI));
        // GetValues sorts by number, so this leaves out the two lowest values, whatever order they
        // are declared in.
        foreach (var view in Enum.GetValues<VKPassUIType>().Skip(2))
        {
            VKPassUI.Show("TGame", null, view);
            studio.Run(1);
            studio.Shoot();
            // Clears the view just photographed, so that the next one isn't opened on top of it.
            Pages.CloseAllButFirst();
        }
    }
}
