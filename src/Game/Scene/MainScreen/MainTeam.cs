namespace GameUI;

/// <summary>Stands the heroes of the campaign's team on some places of a scene.</summary>
public sealed class MainTeam : Component
{
    /// <summary>The places, and for each what is shown while nobody stands there.</summary>
    public Node[] CharacterPos = [], Rays = [];

    readonly Dictionary<int, (int ID, Node Figure)> characters = [];

    public void ShowCharacters()
    {
        for (int place = 0; place < CharacterPos.Length; place++)
        {
            var hero = Client.Campaign.Team.Heros.ElementAtOrDefault(place)?.Data;
            Rays[place].Active = hero is null;
            if (characters.TryGetValue(place, out var shown) && shown.ID == hero?.ID) shown.Figure.Active = true;
            else Replace(place, hero);
        }
    }

    public void HidCharacters()
    {
        foreach (var ray in Rays) ray.Active = false;
        foreach (var (_, figure) in characters.Values) figure.Active = false;
    }

    void Replace(int place, HeroData? hero)
    {
        if (characters.Remove(place, out var old)) old.Figure.Destroy();
        if (hero is null || Game.UIInterface.ShowUIHero(hero.Prefab, true) is not { Node: var figure }) return;
        figure.SetParent(CharacterPos[place]);
        (figure.Position, figure.Angles) = (default, default);
        characters[place] = (hero.ID, figure);
    }
}
