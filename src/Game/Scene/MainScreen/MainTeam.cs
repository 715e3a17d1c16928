/*
 * Gives each place the figure of the team's hero with the same index, or its ray if there is none.
 * ShowCharacters runs at the start and on UI_EnterMenu; it wakes a stand whose hero is unchanged
 * and leaves the rest to Replace. HidCharacters only switches stands off, so they can be reused.
 */
using Game;

namespace GameUI;

/// <summary>Stands the heroes of the campaign's team on some places of the town.</summary>
public sealed class MainTeam : Component
{
    /// <summary>The places, and for each what is shown while nobody stands there.</summary>
    public Node[] CharacterPos = [], Rays = [];

    /// <summary>
    /// By index in CharacterPos; the ID tells whether the stand still fits.
    /// </summary>
    readonly Dictionary<int, (int ID, Node Stand)> characters = [];

    public void ShowCharacters()
    {
        for (int place = 0; place < CharacterPos.Length; place++)
        {
            var hero = Client.Campaign.Team.Heros.ElementAtOrDefault(place)?.Data;
            Rays[place].Active = hero is null;
            // Without a hero the ID is null and equals no number, so Replace clears the place.
            if (characters.TryGetValue(place, out var shown) && shown.ID == hero?.ID) shown.Stand.Active = true;
            else Replace(place, hero);
        }
    }

    public void HidCharacters()
    {
        foreach (var ray in Rays) ray.Active = false;
        foreach (var (_, stand) in characters.Values) stand.Active = false;
    }

    protected override void OnStart()
    {
        if (!Client.IsInited) return; // somebody just looks at the place
        this.Hear(ShowCharacters, EventEnum.UI_EnterMenu);
        ShowCharacters();
    }

    void Replace(int place, HeroData? hero)
    {
        // If no figure comes, the place stays unrecorded and the next ShowCharacters tries again.
        if (characters.Remove(place, out var old)) old.Stand.Destroy();
        if (hero is null || UIInterface.ShowUIHero(hero.Prefab, true) is not { Node: var figure }) return;
        var stand = new Node(hero.Prefab, CharacterPos[place]);
        figure.SetParent(stand);
        figure.Position = default;
        figure.Angles = default;
        LayerManager.SetLayerRecursion(stand, (GameLayer)CharacterPos[place].Layer);
        TownFigures.DrawCoarsely(figure);
        TownFigures.RestOutOfSight(stand, figure);
        characters[place] = (hero.ID, stand);
    }
}
