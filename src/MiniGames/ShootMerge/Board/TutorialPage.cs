namespace ShootMerge;

/// <summary>Points at the column of each shot of the tutorial, and has a good word at its end.</summary>
public sealed class TutorialPage : Component
{
    const float PraiseLasts = 1.5f;

    public Node lesson = null!, finger = null!, goodJob = null!;
    public Label words = null!;

    /// <summary>What stays hidden until the tutorial is over.</summary>
    public List<Node> showByTutorial = [];

    /// <summary>The column at which it points, if the tutorial still lasts.</summary>
    [NotASetting] public int? Column { get; private set; }

    /// <summary>Another column was chosen.</summary>
    public void Refuse()
    {
        if (Column is null) return;
        words.Text = "TUTORIAL_OTHER".ToLocalized();
        words.Node.Bounce(1.1f);
    }

    public void Refresh(BoardRules rules)
    {
        bool hasJustEnded = Column is not null && rules.TutorialColumn is null;
        Column = rules.TutorialColumn;
        lesson.Active = Column is not null;
        foreach (var later in showByTutorial) later.Active = !lesson.Active;
        if (Column is { } column)
        {
            finger.Position = finger.Position with { X = GameManager.PlaceOf(column).X };
            words.Text = $"TUTORIAL_{rules.TutorialStep}".ToLocalized();
        }
        if (!hasJustEnded) return;
        goodJob.Active = true;
        After(PraiseLasts, () => goodJob.Active = false);
    }
}
