namespace GameClient;

/// <summary>
/// What each thing that makes heroes stronger counts in battle power. The realm reckons with the same numbers how strong its residents are.
/// </summary>
public static class BattlePower
{
    public const int Rating = 700, SkillLevel = 5, TalentLevel = 10, HistoryItem = 10;
    public const float GearScore = 3.2f;
    public const int ArtifactLevel = 65, ArtifactTalentRating = 100;

    public static float Of(in PrimaryAttr attr) => Of(attr.Life + attr.PArmor + attr.MArmor, attr.PAttack + attr.MAttack);

    /// <param name="defense">Life and both armors.</param>
    /// <param name="attack">Both attacks.</param>
    public static float Of(float defense, float attack) => (defense + attack * 13.3f) * 0.125f;

    /// <summary>Of what an artifact adds to each hero.</summary>
    public static float OfArtifact(float life, float attack, float armor) => 0.244f * life + 0.323f * attack + 0.125f * armor;
}
