/*
 * Supplies one ready-made call for each of three help screens, a line of a story, a step of a
 * guide and a pointing finger, and ties each to its class through SampleOf, so that it can be
 * opened with plausible content.
 */
namespace Game.Tests.Ui.Help;

static class HelpSamples
{
    [SampleOf(typeof(StoryDialog))]
    static void Line() => StoryDialog.Show(new()
    {
        HeroID = 8030, isLeft = true, SkipDialog = UI.Help.CloseUI,
        Content = "第一盏灯是我帮着挂上去的，那时候我还跑得动。如今它们一盏一盏地灭，总得有人去看看。你走前头，我认得路。",
    });

    [SampleOf(typeof(StoryGuideDialog))]
    static void Step() => StoryGuideDialog.Show(new()
    {
        HeroID = 8030, isLeft = true, ShowAnchor = new(0.5f), ShowPosition = new(-90, 200, 0),
        ClickAnchor = new(0.5f), ClickPosition = new(120, -90, 0),
        Content = "少侠可通过右下角日常任务里的活动来获得想要的英雄经验，金币和各种所需材料。",
    });

    [SampleOf(typeof(HelpFingerTip))]
    static void Finger() => HelpFingerTip.Show(new() { ShowAnchor = new(0.5f) });
}
