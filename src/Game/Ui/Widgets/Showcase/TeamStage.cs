using System.Numerics;

namespace GameUI;

/// <summary>A team in a row inside a screen, each on a dais. Those who stay walk to their new places.</summary>
public sealed class TeamStage : Component
{
    const float StepSeconds = 0.25f, TurnInwards = 5, SecondsBetween = 0.12f, SecondsBetweenMoves = 0.3f, WidestClose = 126;

    readonly Dictionary<HeroInfo, Node> figures = [];
    readonly List<Node> daises = [];

    public CharacterStateShow view = null!;
    public Template dais = null!;

    /// <summary>Whether they share one dais. It is made for one and stretched for all.</summary>
    public bool together;

    /// <summary>How many metres those in the middle stand before those at the ends.</summary>
    public float ahead;

    /// <summary>From one to the next, in units of the screen.</summary>
    public float apart = 170;

    /// <summary>How many metres the picture's height shows where they stand, without the headroom.</summary>
    public float metres = 3.9f;

    /// <summary>Null leaves a dais empty. Who is new makes a move, such as "greet" or "win".</summary>
    public void Show(IReadOnlyList<HeroInfo?> members, string move)
    {
        foreach (var gone in figures.Keys.Except(members).ToList())
        {
            figures[gone!].Destroy();
            figures.Remove(gone!);
        }
        Vector3[] places = [.. Enumerable.Range(0, members.Count).Select(i => PlaceOf(i, members.Count))];
        LayDaises(places);
        int newcomers = 0;
        for (int i = 0; i < members.Count; i++)
            if (members[i] is { } member && Place(member, places[i]) is { } newcomer)
                newcomer.PerformAfter(newcomers++ * SecondsBetweenMoves, move);
    }

    /// <summary>Shoulder to shoulder, as a narrow picture has room for them.</summary>
    public void ShowClose(IReadOnlyList<HeroInfo?> members, string move)
    {
        apart = Math.Min(WidestClose, Node.Rect!.Size.X / (members.Count + 0.4f));
        Show(members, move);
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

    float Pitch => apart * metres / (Node.Rect!.SizeDelta.Y - view.headroom);

    // The camera looks back along Z, so the screen's left is the set's right.
    Vector3 PlaceOf(int i, int count)
    {
        float middle = (count - 1) / 2f, fromMiddle = middle - i;
        return new(fromMiddle * Pitch, 0, ahead * (1 - MathF.Abs(fromMiddle) / MathF.Max(middle, 1)));
    }

    void LayDaises(Vector3[] places)
    {
        Vector3[] wanted = together && places.Length > 0 ? [default] : places;
        while (daises.Count < wanted.Length) daises.Add(dais.Build(view.Stage.characterPos));
        for (int i = 0; i < daises.Count; i++)
        {
            daises[i].Active = i < wanted.Length;
            if (daises[i].Active) daises[i].Position = wanted[i];
            if (together) daises[i].Scale = new(places.Length * Pitch, 1, 1);
        }
    }

    /// <summary>Gives who is new and can move.</summary>
    CharacterAnimator? Place(HeroInfo member, Vector3 place)
    {
        bool isNew = !figures.TryGetValue(member, out var figure);
        if (isNew) figure = Template.Build(member.Data.Model, view.Stage.characterPos);
        if (figure == null) return null;
        if (isNew)
        {
            figures[member] = figure;
            figure.Position = place;
        }
        figure.Angles = new(0, -TurnInwards * place.X, 0);
        if (!isNew) figure.MoveTo(place, StepSeconds);
        return isNew && figure.Get<Animator>() != null ? figure.Add<CharacterAnimator>() : null;
    }
}
