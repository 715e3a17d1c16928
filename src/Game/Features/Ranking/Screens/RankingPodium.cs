namespace GameUI;

/// <summary>The first three of a ranking on their steps: players as their heroes, guilds as their masters, or pets.</summary>
public sealed class RankingPodium : Component
{
    const float PetScale = 1.45f, SecondsBetweenMoves = 0.3f;

    readonly Dictionary<int, (string Model, Node Figure)> standing = [];

    public CharacterStateShow view = null!;

    /// <summary>From the first place on; the set has a node "Place1" and so on for each.</summary>
    public List<Label> names = [];

    public void Show(IEnumerable<object> rows)
    {
        foreach (var (place, name) in names.Index())
        {
            object? row = rows.ElementAtOrDefault(place);
            var player = (row as IPlayerLeader)?.Player ?? row as PlayerInfo;
            var guild = row as GuildInfo;
            name.Text = Label.Escape(guild?.Name ?? player?.GetNickName() ?? "虚位以待");
            if (row is PetRankingInfo line) Put(place, line.petInfo.Data.Model, PetScale);
            else Put(place, (guild is null ? player?.Figure : Client.Hero[guild.MasterAvatarID])?.Model, 1);
        }
    }

    void Put(int place, string? model, float scale)
    {
        if (standing.TryGetValue(place, out var present) && present.Model == model) return;
        if (standing.Remove(place)) present.Figure.Destroy();
        if (model is null || Template.Build(model, view.Stage.characterPos.Find($"Place{place + 1}")) is not { } figure) return;
        standing[place] = (model, figure);
        figure.Scale *= scale;
        figure.Add<CharacterAnimator>().PerformAfter(place * SecondsBetweenMoves, place == 0 ? "win" : "greet");
    }
}
