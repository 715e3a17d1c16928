using System.Globalization;

namespace Realm.Modules;

/// <summary>An artifact's battle power, as <see cref="ArtifactInfo.GetBattlePoint"/> reckons it but for rounding.</summary>
static class ArtifactPower
{
    public static int Of(JObject artifact, GameTables tables)
    {
        var (kind, level) = (tables.Find<Artifact>(artifact["ID"].AsInt())!, artifact["Level"].AsInt());
        var openTalents = artifact["Skill"].AsArray().Where((_, slot) => level >= tables.Number($"Artifact.SkillUnlock_{slot}"));
        double attributes =
            0.244 * At(kind.Life) + 0.323 * (At(kind.PAttack) + At(kind.MAttack)) + 0.125 * (At(kind.PArmor) + At(kind.MArmor));
        return (int)attributes + 65 * level + 100 * openTalents.Sum(talent => tables.Find<ArtifactSkill>(talent.OptInt(0))?.Rating ?? 0);

        double At(string curve)
        {
            double[] parts = Array.ConvertAll(curve.Split('|'), static part => double.Parse(part, CultureInfo.InvariantCulture));
            return parts[0] + parts[1] * level;
        }
    }

    sealed record Artifact(int ID, string Life, string PAttack, string MAttack, string PArmor, string MArmor);
    sealed record ArtifactSkill(int ID, int Rating);
}
