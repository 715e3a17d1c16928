/*
 * Gives typed rows of the game tables from which residents, their heroes and their companions are
 * worked out.
 */
namespace Realm.Modules;

/// <summary>What residents need of the game data.</summary>
static class ResidentRows
{
    public sealed record Resident(int ID, string Nickname, int Role, int Level, float Zeal);

    /// <summary>
    /// Rows must stand in order of level from 1, since Resident also reads them by position. Days
    /// is what a level takes at a Zeal of 1; a Zeal of 2 halves it.
    /// </summary>
    public sealed record Pace(int Level, double Days, int Rank, int Rating, int EquipStep, int EquipRating, int Intensify, int Talent,
        int Pet);

    public sealed record Hero(int ID, int CareerID, int InitRank, int? SoulStoneID, string Build, int HeroType)
    {
        /// <summary>
        /// The lowest bit decides: 3 is female, 2 is not.
        /// </summary>
        public bool IsFemale => (HeroType & 1) != 0;
    }

    public sealed record SystemFunc(string FuncName, int? RequireGoal_1);
    public sealed record MountData(int ID, string Name, int Rarity, int BaseStar, int MaxBreakTime);
    public sealed record ArtifactLevel(int Level, int Exp);
    public sealed record ArtifactSkill(int ID);
    public sealed record Artifact(int ID, bool IsMat, int? MainSkill);
}
