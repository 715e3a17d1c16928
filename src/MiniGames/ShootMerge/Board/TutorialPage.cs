namespace ShootMerge;

/// <summary>Points at the column of each shot of the tutorial, and has a good word at its end.</summary>
public sealed class TutorialPage : Component
{
    const float PraiseLasts = 1.5f;

    public Node lesson = null!, finger = null!, goodJob = null!;
    public Label words = null!;

    /// <summary>What stays hidden until the tutorial is over.</summary>
    public List<Node> showByTutorial = [];

    public void Refresh(BoardRules rules)
    {
        bool hasJustEnded = lesson.Active && rules.TutorialColumn is null;
        lesson.Active = rules.TutorialColumn is not null;
        foreach (var later in showByTutorial) later.Active = !lesson.Active;
        if (rules.TutorialColumn is { } column)
        {
            finger.Position = finger.Position with { X = GameManager.PlaceOf(column).X };
            words.Text = $"TUTORIAL_{rules.TutorialStep}".ToLocalized();
        }
        if (!hasJustEnded) return;
        goodJob.Active = true;
        After(PraiseLasts, () => goodJob.Active = false);
    }
}
