/*
 * Raises artifacts by feeding, breaching, inheriting and changing the skill. Feeding fills
 * experience up to the cap of the current level, and only a breach, which needs that cap reached,
 * lifts the level by one. Each action looks its artifact up with FindUsable, takes the price from
 * the bag, changes the record and then calls RenewProfile. That call has to come last, because the
 * profile holds a copy that is made from the finished record.
 */
namespace Realm.Modules;

// Levels, inheriting and the skill.
sealed partial class ArtifactActions
{
    /// <summary>Feeds it others, [[artifact, index], ...].</summary>
    [Feature("Artifact")]
    public ArtifactLevelReply Intensify(int artifactID, int index, JArray materials)
    {
        var artifact = FindUsable(artifactID, index);
        int room = LevelOf(artifact).Exp - artifact.Exp;
        Check(room > 0, "当前神器需要突破后才能继续铸造");
        Check(materials.Count > 0, "尚未添加任何洗炼材料");
        long offered = 0;
        foreach (var (foodID, foodIndex) in ReadPairs(materials))
        {
            // UseUp removes what it is given, so the target would be gone while its experience is
            // still being raised.
            Check((foodID, foodIndex) != (artifactID, index), "不能用铸造目标作为材料");
            offered += UseUp(Find(foodID, foodIndex));
        }
        // Experience beyond the cap is lost, and gold is reckoned on what was gained: with room
        // for 100 and 250 offered, 100 count and 150 are gone.
        int gained = (int)Math.Min(offered, room);
        Bag.Take(ItemType.Gold, Tables.Number("Artifact.GoldConvert"), gained);
        artifact.Exp += gained;
        RenewProfile(artifact);
        return new(artifact.Level, artifact.Exp, Bag.AmountOf(ItemType.Gold));
    }

    /// <summary>
    /// Experience isn't set back after a success, so the Exp of ArtifactLevel is a running total
    /// over the levels. Material and tickets are spent on a failure too.
    /// </summary>
    [Feature("Artifact")]
    public BreachReply Breach(int artifactID, int index, int[] tickets)
    {
        var artifact = FindUsable(artifactID, index);
        var level = LevelOf(artifact);
        Check(artifact.Exp >= level.Exp, "神器经验未满");
        Check(Tables.Find<ArtifactLevel>(artifact.Level + 1) is not null, "神器已强化至满级，无法继续铸造");
        Check(tickets.Length <= Tables.Number("Artifact.MostTickets"), "数量有误");
        Bag.Take(ItemType.ArtifactBreachMat, level.MatAmount);
        // The roll is 0 to 99: a rate of 30 with tickets worth 20 wins on 0 to 49, and a sum of
        // 100 or more can't fail.
        bool isBreached = Random.Next(100) < level.UpRate + tickets.Sum(UseTicket);
        if (isBreached) artifact.Level++;
        RenewProfile(artifact);
        return new(isBreached, artifact.Level, artifact.Exp, Bag.AmountOf(ItemType.ArtifactBreachMat), Bag.Rows);
    }

    /// <summary>Has two artifacts exchange their levels and talents; gives the player's material and gold.</summary>
    [Feature("Artifact")]
    public JArray Inherit(int originID, int originIndex, int targetID, int targetIndex)
    {
        Owned origin = FindUsable(originID, originIndex), target = FindUsable(targetID, targetIndex);
        Check(origin.Key != target.Key, "请先选择神器");
        int material = Tables.Number("Artifact.InheritItem");
        // One price covers both, that of the dearer rating.
        Bag.Take(material, Math.Max(RatingOf(origin).InheritCost, RatingOf(target).InheritCost));
        Bag.Take(ItemType.Gold, Tables.Number("Artifact.InheritGoldCost"), origin.Level + target.Level);
        (origin.Level, target.Level) = (target.Level, origin.Level);
        (origin.Exp, target.Exp) = (target.Exp, origin.Exp);
        (origin.Talents, target.Talents) = (target.Talents.Copy().AsArray(), origin.Talents.Copy().AsArray());
        foreach (var artifact in new[] { origin, target })
        {
            DropDraws(artifact);
            RenewProfile(artifact);
        }
        return [Bag.AmountOf(material), Bag.AmountOf(ItemType.Gold)];
    }

    /// <summary>Teaches it the skill of another kind of artifact; gives the player's tickets.</summary>
    [Feature("Artifact")]
    public JArray ChangeSkill(int artifactID, int index, int skillID)
    {
        var artifact = FindUsable(artifactID, index);
        Check(skillID != artifact.MainSkill && Tables.All<Artifact>().Any(kind => kind.MainSkill == skillID), "请先选择要更换的技能");
        var tickets = Bag.Take(Tables.Number("Artifact.ChangeSkillItem"), RatingOf(artifact).ChangeSkillCost);
        artifact.MainSkill = skillID;
        RenewProfile(artifact);
        return [tickets[1]];
    }

    ArtifactLevel LevelOf(Owned artifact) => Tables.Reached<ArtifactLevel>(artifact.Level);

    /// <summary>Takes it from the player with all that is noted of it, and gives the experience that it is worth.</summary>
    int UseUp(Owned food)
    {
        Check(!IsMain(food), "激活中的神器不能用作材料");
        Remove(food);
        var rating = RatingOf(food);
        // The cast drops the fraction: a base of 50 and a rate of 0.5 on 101 experience give 100.
        return rating.ExpBase + (int)(rating.ExpConvert * food.Exp);
    }

    void Remove(Owned artifact)
    {
        Me["Artifact"][artifact.ID].AsObject().Remove($"{artifact.Index}");
        DropDraws(artifact);
        // Draws and replaced talents are filed by ID and index, so they must go as well, or a
        // later artifact with the same index would take them over.
        Me[DiscardedSection].Remove(artifact.Key);
    }

    /// <summary>Gives the percentage points that it adds.</summary>
    int UseTicket(int item)
    {
        var ticket = Tables.Find<Item>(item);
        // An unknown item gives null here and is refused like one of the wrong type.
        Check(ticket?.ItemType == ItemType.ArtifactBreachTicket, "该物品不能用于突破");
        Bag.Take(item, 1);
        return ticket.ItemParam!.Value;
    }
}
