namespace Realm.Modules;

// How strong the player's heroes are, for others to see.
sealed partial class PlayerActions
{
    // Far more than equipment, talents and all the rest ever add to a hero's own attributes, and what comes without them.
    const int MostTimes = 10, MostBesides = 10_000, MostByRating = 1000, LevelsByRating = 5;

    /// <summary>The game reckons it; here it is kept within what such heroes can reach.</summary>
    public void SyncBattlePower(int power)
    {
        long most = Heroes.Known.Sum(MostPower);
        Me.Profile.BattlePower = (int)Math.Clamp(power, 0, most);
        PowerBoard.Enter(Me.ID, Me.Profile.BattlePower);
    }

    long MostPower(OwnedHero hero)
    {
        var data = Tables.Find<PlayerRows.Hero>(hero.ID)!;
        float attack = At(data.PAttack) + At(data.MAttack), defense = At(data.Life) + At(data.PArmor) + At(data.MArmor);
        return (long)(BattlePower.Of(defense, attack) * MostTimes) + MostBesides + MostByRating * hero.Rating;

        float At(string curve)
        {
            float[] parts = curve.Numbers<float>();
            return parts[0] + parts[1] * (hero.Level - 1 + LevelsByRating * hero.Rating) * (1 + parts[2] * (hero.Rank - 1));
        }
    }
}
