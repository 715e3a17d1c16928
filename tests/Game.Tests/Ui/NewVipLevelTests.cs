using Game.Tests.Scene;

namespace Game.Tests.Ui;

/// <summary>Whoever goes to the recharge from a screen and comes back with a higher VIP level sees there what that brings.</summary>
public sealed class NewVipLevelTests : IDisposable
{
    const float Opens = 0.5f; // seconds

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly List<string> problems = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NoScreenStillTellsOfTheOldOne()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        int compared = 0;
        foreach (var screen in Screens.All.Where(CanCompare))
        {
            var (old, present) = (Look(screen, 0), Look(screen, Client.VIP.MaxLevel));
            old.ExceptWith(present);
            if (old.Count > 0) old.IntersectWith(Look(screen, 0)); // the rest is different each time
            if (old.Count == 0) continue;
            compared++;
            Client.Me.VIPLevel.SetLevel(Client.VIP.MaxLevel);
            DiamondDialog.Show();
            Pass(Opens);
            if (screen.Class != typeof(DiamondDialog)) UI.Dialog.CurrentScreen!.CloseScreen();
            Pass(1);
            problems.AddRange(Shown(screen).Intersect(old).Select(text => $"{screen.Class.Name} still shows \"{text}\""));
        }
        Assert.NotEqual(0, compared);
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    static bool CanCompare(Screen screen) =>
        screen.Layer == UI.Dialog && StaleScreens.CanCompare(screen.Class)
        && screen.Class != typeof(PinnacleArenaBattleDetailDialog); // its sample is another fight each time

    HashSet<string> Look(Screen screen, int vipLevel)
    {
        UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        Client.Me.VIPLevel.SetLevel(vipLevel);
        ScreenSamples.Open(screen);
        Pass(Opens);
        return Shown(screen);
    }

    // In long steps, since nothing is looked at on the way.
    void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.1f) stage.Step(0.1f);
    }

    static HashSet<string> Shown(Screen screen) => [.. Choices.All<Label>(screen).Select(static label => label.Text)];
}
