/*
 * Derives a resident's pet, artifact and mount from its level, its progress since each feature
 * opened and its fixed luck, so a resident built anew for the same day gets the same ones. Each
 * getter first asks HasOpened, then its builder draws a kind from the game tables and scales it by
 * ProgressIn. Pet and artifact are made once and kept, while the mount is built at each reading.
 */
using static Realm.Modules.ResidentRows;

namespace Realm.Modules;

// Its pet, artifact and mount as documents hold them; null until it has the level. Whoever keeps one copies it.
sealed partial class Resident
{
    const int MostPetSkills = 5;

    public OwnedPet? Pet => field ??= HasOpened("Pet") ? RaisePet() : null;

    /// <summary>With its "BattlePower".</summary>
    public JObject? Artifact => field ??= HasOpened("Artifact") ? ForgeArtifact() : null;

    public JObject? Mount => HasOpened("Mount") ? TameMount() : null;

    OwnedPet RaisePet()
    {
        double progress = ProgressIn("Pet");
        var kind = Pick(tables.All<PetRows.Pet>(), "PetKind");
        int level = Math.Max(1, tables.Find<Pace>(Level)!.Pet);
        var common = Array.FindAll(tables.All<PetRows.PetSkill>(), static skill => skill.IsCommon);
        // Progress 0.5 gives (int)2.5 = 2 drawn skills. Each turn has its own luck, so earlier
        // draws stay the same when progress adds more.
        var learned = Enumerable.Range(0, (int)(progress * MostPetSkills)).Select(turn => Pick(common, "PetSkill", turn).PetSkillID);
        // The kind's own skills come first and Union drops doubles, so there may be fewer than
        // MostPetSkills.
        var pet = new OwnedPet(new())
        {
            ID = kind.ID, Index = 1, Level = level, Exp = tables.Find<PetRows.PetLevel>(level - 1)?.Exp ?? 0,
            PetSex = Pick([0, 1], "PetSex"), PetStatus = Luck("Mutation") < 0.2 ? PetStatus.Mutation : PetStatus.Normal,
            Energy = tables.Number("Pet.Energy"), Skill = [.. kind.Skill_ID.OfType<int>().Union(learned).Take(MostPetSkills)],
        };
        for (var type = QualityType.Life; type <= QualityType.Growth; type++)
        {
            // With a range of 100 to 300, progress 0.5 and luck 0.5 the share is 0.35 + 0.15 =
            // 0.5, so the maximum is 200 and the value 200 * 0.85 = 170.
            var range = kind.RangeOf(type).Numbers<double>();
            int digits = type == QualityType.Growth ? 2 : 0;
            pet[type].MaxValue = Math.Round(double.Lerp(range[0], range[^1], 0.7 * progress + 0.3 * Luck("Aptitude", (int)type)), digits);
            pet[type].Value = Math.Round(pet[type].MaxValue * (0.7 + 0.3 * progress), digits);
        }
        return pet;
    }

    JObject ForgeArtifact()
    {
        double progress = ProgressIn("Artifact");
        var kind = Pick(Array.FindAll(tables.All<Artifact>(), static artifact => !artifact.IsMat), "ArtifactKind");
        // Counts from 0: of 21 rows, progress 0.5 gives 10, and only full progress gives 20.
        int level = (int)(progress * (tables.All<ResidentRows.ArtifactLevel>().Length - 1));
        var talents = Enumerable.Range(0, ArtifactInfo.SKILL_COUNT).Select(slot => Pick(tables.All<ArtifactSkill>(), "Talent", slot));
        var artifact = new JObject
        {
            ["ID"] = kind.ID, ["Index"] = 1, ["Level"] = level, ["Exp"] = tables.Find<ResidentRows.ArtifactLevel>(level - 1)?.Exp ?? 0,
            ["MainSkill"] = kind.MainSkill ?? 0, ["Skill"] = JArray.From(talents, static talent => talent.ID),
        };
        // Comes last because it is reckoned from the finished object.
        artifact["BattlePower"] = ArtifactPower.Of(artifact, tables);
        return artifact;
    }

    JObject TameMount()
    {
        // Goes by the row's starting level, not today's, so the kind stays as the resident grows:
        // 50 lets in rarities up to 3. At least one mount must pass, or Pick has nothing to index.
        var kind = Pick(Array.FindAll(tables.All<ResidentRows.MountData>(), mount => mount.Rarity <= 1 + row.Level / 25), "MountKind");
        return new()
        {
            ["ID"] = kind.ID, ["Name"] = kind.Name, ["Star"] = kind.BaseStar + (int)(ProgressIn("Mount") * kind.MaxBreakTime),
            ["Sex"] = Pick([0, 1], "MountSex"), ["FreeShoes"] = new JObject { ["Value"] = 0, ["RestoreStart"] = 0 },
        };
    }
}
