namespace GameClient;

/// <summary>The equipment in the bag and all heroes whom it would suit.</summary>
public static class Wardrobe
{
    /// <summary>Whether somebody would be better off with something that nobody wears.</summary>
    public static bool HasMore => Client.Me.GetMyHeros().Exists(static hero =>
        Enumerable.Range(0, HeroInfo.EquipCount).Any(place => hero.GetRecommondEquip(place) is not null));

    /// <summary>
    /// Puts it on them, on the strongest first, so that what these leave goes to the next. Tells how many heroes changed how many pieces.
    /// </summary>
    public static void DressAll(Action<int, int> onDone)
    {
        var heroes = new Queue<HeroInfo>(Client.Me.GetMyHeros().OrderByDescending(static hero => hero.BattlePoint));
        int dressed = 0;
        int pieces = 0;
        Continue();

        void Continue()
        {
            if (!heroes.TryDequeue(out var hero)) onDone(dressed, pieces);
            else hero.DressUp((isBest, changed) =>
            {
                if (changed > 0) dressed++;
                pieces += changed;
                if (isBest) Continue();
                else onDone(dressed, pieces); // the realm doesn't answer, or has refused
            });
        }
    }
}
