/*
 * Plays artifacts and amulets at random by giving the items that yield them and changing the main
 * artifact, while Describe writes out levels, skills and power, so that a difference between game
 * and realm shows after a new login.
 */
using GameClient;

namespace Game.Tests.State;

/// <summary>Artifacts, and the amulets and eggs of pets.</summary>
sealed class RandomArtifacts : RandomFeature
{
    public override Action[] Requests => [Find, FindAmulet, SetMain, SetMain, AskWrongly];

    /// <summary>
    /// An empty talent slot stays as a gap between two commas, so a talent that moves to another
    /// slot changes the line.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Client.Artifact.GetInfoSortByLevel(0).Select(info =>
            $"artifact {info.Data.ID}-{info.Index}: level {info.Level} with {info.Level.Exp}, skill {info.MainSkill.Data.ID}"
                + $", talents {string.Join(',', info.Skills.Select(talent => talent?.ID))}, power {info.GetBattlePoint()}, "
                + $"main {info.IsMain}"),
        .. Client.Pet.GetAmuletInfos().Select(amulet =>
            $"amulet {amulet.Identity}: {string.Join(',', amulet.Skills.Select(skill => skill.PetSkillID))}"),
        $"eggs {Client.Pet.GetEggs()?.Count}, the free one {Client.Pet.hasGotFreeEgg}",
    ];

    /// <summary>
    /// Gives 0 to 2, so an empty gift is tried as well.
    /// </summary>
    void Find() => Give(Any(Client.Item.GetItems(ItemType.RewardArtifact))!.ID, Random.Next(3));
    void FindAmulet() => Give(Any(Client.Item.GetItems(ItemType.RewardAmulet))!.ID, Random.Next(3));
    /// <summary>
    /// Does nothing as long as the player has no artifact to choose.
    /// </summary>
    void SetMain() => Any(Client.Artifact.GetInfoSortByMat(true))?.SetMain(null);

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Artifact", "SetMain", 1001, 999),
        () => Refused("Artifact", "SetMain", -1, 1),
        () => Refused("Artifact", "SyncBattlePower", -1),
        () => Refused("Pet", "GetFreeEgg"),
    ])!();
}
