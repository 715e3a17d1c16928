using System.Numerics;

namespace Game;

/// <summary>Where those who stroll through the city may stop: neither within a character nor in a portal.</summary>
public static class StandingRoom
{
    const float Waist = 1, HalfABody = 0.5f, Search = 30;
    const int MostTries = 20;

    static readonly List<Collider> found = [];

    /// <summary>Draws places until one is free, and gives up only where everything seems to be taken.</summary>
    public static Vector3 Choose(Func<Vector3> draw)
    {
        var place = Draw();
        for (int tries = 1; tries < MostTries && IsTaken(place); tries++) place = Draw();
        return place;

        // The way to a place within a house ends before its door, where somebody may stand.
        Vector3 Draw()
        {
            var drawn = draw();
            return World.Current.Get<Navigation>().TryFindGround(drawn, Search, out var ground) ? ground : drawn;
        }
    }

    public static bool IsTaken(Vector3 place) =>
        World.Current.Get<Physics>().Overlap(place + Waist * Vector3.UnitY, HalfABody, found, LayerManager.mainMenuCanBeSelected) > 0;
}
