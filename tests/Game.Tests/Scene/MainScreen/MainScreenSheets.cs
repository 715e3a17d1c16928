/*
 * Shows the main screen of a test account in a studio and pictures it at rest, with the drawer at
 * the top out, and in a strip of six while a rise to level 2 plays.
 */
namespace Game.Tests.Scene;

static class MainScreenSheets
{
    [SampleOf(typeof(NextSystemFuncTipDialog))]
    static void NextFeature() => NextSystemFuncTipDialog.Show(Client.FuncMgr.GetFunc("Guild")!);

    /// <summary>With an entry in nearly every place; the rarer ones are folded away first.</summary>
    [Sheet]
    static void FullMainScreen(Studio studio)
    {
        // Disposed when the method ends, which puts the real kinds of entry back for whatever runs
        // next.
        using var entries = new SampleEntries(SampleEntries.All);
        Enter(studio, Account.Tester);
        studio.Shoot();
        UI.Dialog.Node.GetBelow<TopMidButton>()!.value = true;
        studio.Run(1);
        studio.Shoot();
    }

    [Sheet]
    static void NewFeatureFliesIn(Studio studio)
    {
        using var entries = new SampleEntries(SampleEntries.All);
        Enter(studio, Account.New);
        Client.Me.Level.SetLevel(2);
        studio.Strip(6, 0.4f);
    }

    static void Enter(Studio studio, Account account)
    {
        studio.SignIn(account);
        UI.EventMgr.RegisterListener();
        Town.Enter(UISceneName.SCENE_MENU3D_NIGHT);
        studio.Run(1);
    }
}
