namespace Realm.Modules;

/// <summary>Artifacts. The main one stands in the player's profile as well, for others to see.</summary>
sealed class ArtifactActions : ModuleActions
{
    const int TalentCount = 3;

    [Feature("Artifact")]
    public void SetMain(int artifactID, int index)
    {
        var artifact = Me["Artifact"].Get($"{artifactID}.{index}");
        Check(artifact is JObject, "您没有该法宝");
        Check(!Tables.Find<Artifact>(artifactID)!.IsMat, "该法宝只能用作材料");
        Me["Player"]["Artifact"] = artifact.Copy();
    }

    /// <summary>Takes the main artifact's battle power, by which players are ranked.</summary>
    public void SyncBattlePower(int power)
    {
        Check(power >= 0, "数量有误");
        if (Me["Player"]["Artifact"] is JObject main) main["BattlePower"] = power;
    }

    /// <summary>Gives the player new artifacts with talents drawn by their rates.</summary>
    [Receives(ItemType.RewardArtifact)]
    internal JArray Receive(Item item, int amount)
    {
        var data = Tables.Find<Artifact>(item.ItemParam!.Value)!;
        var copies = Me["Artifact"].OpenObject(data.ID);
        var added = new JArray();
        for (; amount > 0; amount--)
        {
            int index = copies.FreeIndex();
            var talents = new JArray();
            while (!data.IsMat && talents.Count < TalentCount)
                talents.Add(Draw(Tables.All<ArtifactSkill>(), static talent => talent.Rate).ID);
            copies[index] = new JObject
            {
                ["ID"] = data.ID, ["Index"] = index, ["Level"] = 0, ["Exp"] = 0, ["MainSkill"] = data.MainSkill ?? 0, ["Skill"] = talents,
            };
            added.Add(copies[index].Copy());
        }
        return [item.ID, added.Count, added];
    }

    sealed record Artifact(int ID, bool IsMat, int? MainSkill);
    sealed record ArtifactSkill(int ID, int Rate);
}
