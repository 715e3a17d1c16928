/*
 * Adds up an artifact's battle power from its attributes at the present level, the level itself
 * and the ratings of its open talents.
 */
namespace Realm.Modules;

/// <summary>An artifact's battle power, as <see cref="ArtifactInfo.GetBattlePoint"/> reckons it but for rounding.</summary>
static class ArtifactPower
{
    public static int Of(JObject artifact, GameTables tables)
    {
        var kind = tables.Find<Artifact>(artifact["ID"].AsInt())!;
        int level = artifact["Level"].AsInt();
        // Talents are matched to their unlock levels by position, so the order of "Skill" matters;
        // reaching the level exactly is enough.
        var openTalents = artifact["Skill"].AsArray().Where((_, slot) => level >= tables.Number($"Artifact.SkillUnlock_{slot}"));
        float attributes = BattlePower.OfArtifact(At(kind.Life), At(kind.PAttack) + At(kind.MAttack), At(kind.PArmor) + At(kind.MArmor));
        return (int)attributes + BattlePower.ArtifactLevel * level
            + BattlePower.ArtifactTalentRating * openTalents.Sum(talent => tables.Find<ArtifactSkill>(talent.OptInt(0))?.Rating ?? 0);

        float At(string curve)
        {
            float[] parts = curve.Numbers<float>();
            // A curve holds a base and a growth per level: 100 and 5 give 150 at level 10.
            return parts[0] + parts[1] * level;
        }
    }

    sealed record Artifact(int ID, string Life, string PAttack, string MAttack, string PArmor, string MArmor);
    sealed record ArtifactSkill(int ID, int Rating);
}
