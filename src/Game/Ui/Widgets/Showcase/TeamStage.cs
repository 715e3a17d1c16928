using System.Numerics;

namespace GameUI;

/// <summary>A team in a row inside a screen, each on a dais. Those who stay walk to their new places.</summary>
public sealed class TeamStage : Component
{
    const float StepSeconds = 0.25f, TurnInwards = 5, SecondsBetween = 0.12f, SecondsBetweenMoves = 0.3f;

    readonly Dictionary<HeroInfo, Node> figures = [];
    readonly List<Node> daises = [];

    public CharacterStateShow view = null!;
    public Template dais = null!;

    /// <summary>From one to the next, in units of the screen.</summary>
    public float apart = 170;

    /// <summary>How many metres the picture's height shows where they stand.</summary>
    public float metres = 3.9f;

    /// <summary>Null leaves a dais empty. Who is new makes a move, such as "greet" or "win".</summary>
    public void Show(IReadOnlyList<HeroInfo?> members, string move)
    {
        foreach (var gone in figures.Keys.Except(members).ToList())
        {
            figures[gone!].Destroy();
            figures.Remove(gone!);
        }
        while (daises.Count < members.Count) daises.Add(dais.Build(view.Stage.characterPos));
        int newcomers = 0;
        for (int i = 0; i < daises.Count; i++)
        {
            // The camera looks back along Z, so the screen's left is the set's right.
            var place = new Vector3(((members.Count - 1) / 2f - i) * apart * metres / Node.Rect!.SizeDelta.Y, 0, 0);
            (daises[i].Active, daises[i].Position) = (i < members.Count, place);
            if (members.ElementAtOrDefault(i) is { } member && Place(member, place) is { } newcomer)
                newcomer.PerformAfter(newcomers++ * SecondsBetweenMoves, move);
        }
    }

    /// <summary>They come one after the other, so that no frame has to make all of them.</summary>
    public void ShowInTurn(IReadOnlyList<HeroInfo> members, string move)
    {
        for (int i = 0; i < members.Count; i++)
        {
            int last = i;
            After(i * SecondsBetween, () => Show([.. members.Select((member, place) => Comes(member, place, last) ? member : null)], move));
        }

        bool Comes(HeroInfo member, int place, int last) => place <= last || figures.ContainsKey(member);
    }

    /// <summary>Plays an effect such as "effects/LevelUp" at somebody's feet.</summary>
    public void ShowEffect(HeroInfo member, string path)
    {
        if (figures.TryGetValue(member, out var figure)) Effect.Show(path, figure.Position, parent: view.Stage.characterPos);
    }

    /// <summary>Gives who is new and can move.</summary>
    CharacterAnimator? Place(HeroInfo member, Vector3 place)
    {
        bool isNew = !figures.TryGetValue(member, out var figure);
        if (isNew && (figure = Template.Build(member.Data.Model, view.Stage.characterPos)) is not null)
            (figures[member], figure.Position) = (figure, place);
        if (figure is null) return null;
        figure.Angles = new(0, -TurnInwards * place.X, 0);
        if (!isNew) figure.MoveTo(place, StepSeconds);
        return isNew && figure.Get<Animator>() is not null ? figure.Add<CharacterAnimator>() : null;
    }
}
