/*
 * Checks what happens when requests are refused while a screen opens and succeed later. Refusals
 * asks a predicate which requests fail. The first test refuses everything while the screen named
 * in opening exists, makes choices, then clears opening, waits for the answers and looks for
 * choices that were lost. The second refuses one request for the guild and expects the open screen
 * to fill in its level by itself.
 */
using Game.Tests.Features;

namespace Game.Tests.Ui;

/// <summary>What is refused while a screen opens comes later, and takes nothing from the player that they have chosen meanwhile.</summary>
public sealed class LateAnswerTests : IDisposable
{
    const float AskedAgain = 5; // seconds until that has happened

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NoScreenForgetsAChoice()
    {
        var problems = new List<string>();
        UIType? opening = null;
        _ = new Refusals(_ => opening is { } type && UI.Dialog.GetBaseUI(type) is not null);
        Client.EventMgr.AddSysListener(EventEnum.UI_EnterMenu, (_, _) =>
        {
            if (opening is not null) Client.DataPack.Ask("RandomPlay", "Refuse", null, null); // something that has nothing to do with it
        });
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            opening = screen.Info.Type;
            ScreenSamples.Open(screen);
            stage.Run(0.5f);
            Choices.Make(screen);
            stage.Run(0.5f);
            opening = null;
            string[] chosen = Choices.On(screen);
            stage.Run(AskedAgain);
            problems.AddRange(chosen.Except(Choices.On(screen)).Select(choice => $"{screen.Class.Name} forgets {choice}"));
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
            stage.Run();
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void AScreenThatIsOpenBeforeEverythingHasComeShowsItThen()
    {
        int level = GuildShortcuts.Join().Level;
        bool isRefused = false;
        // The assignment at the end is itself true, so the first matching request is refused and
        // the flag lets later ones through.
        _ = new Refusals(pack => pack is { M: "Guild", A: "GetMyGuildInfo" } && !isRefused && (isRefused = true));
        stage.Return();
        UI.EventMgr.RegisterListener();
        PlayerInfoDialog.Show();
        var shown = UI.Dialog.GetBaseUI<PlayerInfoDialog>(UIType.Dialog_Player_Info)!.labGuildLevel;
        // This proves that the screen opened before the level was known; otherwise the last check
        // would show nothing.
        Assert.NotEqual($"{level}", shown.Text);
        stage.Run(10);
        Assert.Equal($"{level}", shown.Text);
    }
}
