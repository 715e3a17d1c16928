namespace Realm.Modules;

/// <summary>Artifacts. The main one stands in the player's profile as well, for others to see.</summary>
sealed partial class ArtifactActions : ModuleActions
{
    const int TalentCount = 3;

    [Feature("Artifact")]
    public void SetMain(int artifactID, int index)
    {
        Me["Player"]["Artifact"] = FindUsable(artifactID, index).Json.Copy();
        SyncBattlePower(0); // until the game tells the new one's
    }

    /// <summary>Takes the main artifact's battle power, by which players are ranked, as far as such an artifact can have it.</summary>
    public void SyncBattlePower(int power)
    {
        Check(power >= 0, "数量有误");
        if (Me["Player"]["Artifact"] is not JObject main) return;
        main["BattlePower"] = power = Math.Min(power, ArtifactPower.Of(main, Tables) + 1);
        Board.Enter(Me.ID, power);
    }

    /// <summary>Gives the player's place and the first players, whose profiles hold their artifacts.</summary>
    public JArray GetBattlePowerBoard()
    {
        var board = Board;
        return [board.PlaceOf(Me.ID), board.Leaders()];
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
            while (!data.IsMat && talents.Count < TalentCount) talents.Add(DrawTalent());
            copies[index] = new JObject
            {
                ["ID"] = data.ID, ["Index"] = index, ["Level"] = 0, ["Exp"] = 0, ["MainSkill"] = data.MainSkill ?? 0, ["Skill"] = talents,
            };
            added.Add(copies[index].Copy());
        }
        return [item.ID, added.Count, added];
    }

    Ranking Board => OpenRanking("ArtifactPowers", static resident => resident.Artifact?["BattlePower"].AsInt() ?? 0);

    Owned Find(int artifactID, int index) =>
        Me["Artifact"].Get($"{artifactID}.{index}") is JObject json ? new(json) : throw Refusal.Because("您没有该神器");

    Owned FindUsable(int artifactID, int index)
    {
        var artifact = Find(artifactID, index);
        Check(!Tables.Find<Artifact>(artifactID)!.IsMat, "该神器只能用作材料");
        return artifact;
    }

    ArtifactRating RatingOf(Owned artifact) => Tables.Find<ArtifactRating>(Tables.Find<Artifact>(artifact.ID)!.Rating)!;

    bool IsMain(Owned artifact) => Me["Player"]["Artifact"] is JObject main && new Owned(main).Key == artifact.Key;

    /// <summary>Lets others see what has become of an artifact, if it is the main one.</summary>
    void RenewProfile(Owned artifact)
    {
        if (!IsMain(artifact)) return;
        var copy = artifact.Json.Copy();
        copy["BattlePower"] = Me["Player"]["Artifact"]["BattlePower"].OptInt(0);
        Me["Player"]["Artifact"] = copy;
    }

    sealed class Owned(JObject json) : Record(json)
    {
        public int ID => Get(0);
        public int Index => Get(0);
        public int Level { get => Get(0); set => Set(value); }
        public int Exp { get => Get(0); set => Set(value); }
        public int MainSkill { get => Get(0); set => Set(value); }
        public JArray Talents { get => Json["Skill"].AsArray(); set => Json["Skill"] = value; }
        public string Key => $"{ID}_{Index}";
    }

    sealed record Artifact(int ID, int Rating, bool IsMat, int? MainSkill);
    sealed record ArtifactLevel(int Level, int Exp, int MatAmount, int UpRate);
    sealed record ArtifactRating(
        int Rating, int ExpBase, float ExpConvert, int ResetCostGold, int RecycleCost, int ExchangeCostGem, int InheritCost,
        int ChangeSkillCost);
    sealed record ArtifactSkill(int ID, int Rate);
}
