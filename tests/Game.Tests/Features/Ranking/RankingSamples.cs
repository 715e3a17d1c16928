/*
 * Fills the ranking boards for samples and pictures. Damages asks the realm for residents and
 * turns them into rows, which the two samples show as a list and as the card of its first row.
 * Rankings signs in, photographs four kinds of ranking, then calls the same two samples.
 */
using OrvPlugin.Tests;

namespace Game.Tests.Features;

static class RankingSamples
{
    /// <summary>Residents as a guild's board of damage would list them.</summary>
    public static List<TeamCampaignLeaderInfo> Damages()
    {
        List<TeamCampaignLeaderInfo> rows = [];
        Client.DataPack.AskQuietly("Neighbor", "Rivals", [8], Assert.True, reply =>
        {
            // The place is the number of rows so far plus one, and the damage is divided by it, so
            // the rows fall in order: 9,876,543,210 for the first, 4,938,271,605 for the second.
            foreach (JObject rival in reply[0].AsArray())
            {
                (rival["Ranking"], rival["Damage"]) = (rows.Count + 1, 9_876_543_210L / (rows.Count + 1));
                rows.Add(new());
                rows[^1].InitInfo(rival);
            }
        });
        // The reply comes later, so the world is stepped until there are rows. Returning at once
        // would give an empty list.
        Engine.World.Current.StepUntil(() => rows.Count > 0, static () => "nobody answers");
        return rows;
    }

    [SampleOf(typeof(CommonRankingBoard))]
    static void Damage() => CommonRankingBoard.Show("伤害排名", ListItemName.DamageRankingItem, Damages());

    [SampleOf(typeof(DamageRankingPlayerInfoDialog))]
    static void DamageDealer() => DamageRankingPlayerInfoDialog.Show(Damages()[0]);

    [Sheet]
    static void Rankings(Studio studio)
    {
        studio.SignIn();
        Client.Bag.RemoveItem(32213); // the tester has every title
        Client.DataPack.Ask("Neighbor", "Score", ["CampaignStars", 288], null);
        foreach (var type in new[]
        {
            UIRankingType.Campaign, UIRankingType.Pet, UIRankingType.Artifact, UIRankingType.AdvancedLevelRanking
        })
        {
            RankingBoard.Show(type);
            studio.Run(3);
            studio.Shoot();
        }
        UI.Dialog.CloseUI();
        foreach (var show in new Action[] { Damage, DamageDealer })
        {
            show();
            studio.Run(2);
            studio.Shoot();
        }
    }
}
