namespace GameUI;

/// <summary>The pictures and words that the trials' screens share.</summary>
static class TrialLooks
{
    const string Weekdays = "一二三四五六日";

    /// <summary>Each third of it shows one chapter.</summary>
    public static Image? PaintingOf(TrialType type) => Image.Load($"scenes/trials/{type.ToString().ToLowerInvariant()}");

    /// <summary>Shows a kind's painting in a narrow mask, moved so that the chapter's third is in the middle.</summary>
    public static void ShowPartOf(this Picture painting, TrialChapter chapter)
    {
        var rect = painting.Node.Rect!;
        float aside = (Client.Trial.GetAllChapters(chapter.TrialType).Count - 1) / 2f - chapter.Index;
        painting.Image = PaintingOf(chapter.TrialType);
        rect.AnchoredPosition = rect.AnchoredPosition with { X = aside * rect.SizeDelta.X / 3 };
    }

    public static string DaysOf(TrialChapter chapter) => chapter.OpenDay.Length == Weekdays.Length
        ? "每日开启" : $"周{string.Join("、", chapter.OpenDay.Select(static day => Weekdays[day - 1]))}开启";

    /// <summary>The level that the player would choose: the highest that can be entered, or else the first.</summary>
    public static TrialInfo BestLevelOf(TrialChapter chapter) =>
        chapter.Trials.Values.LastOrDefault(static level => level.Unlocked && Client.Me.Level >= level.Data.EnterLevel)
            ?? chapter.Trials[0];
}
