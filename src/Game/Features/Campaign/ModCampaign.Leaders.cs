namespace GameClient;

// Who has the most stars, and who was the fastest.
public sealed partial class ModCampaign
{
    /// <summary>The player's place when the board was last fetched; 0 for none.</summary>
    [NotASetting] public int Ranking { get; private set; }

    public void GetLeaderBoard(Action<bool, List<CampaignLeaderInfo>?> onDone)
    {
        List<CampaignLeaderInfo>? leaders = null;
        Client.DataPack.Ask("Campaign", "GetLeaderBoard", null, isDone => onDone(isDone, leaders), reply =>
        {
            var mark = Client.Leaderboard.CampaignNotify;
            mark.CleanSub();
            leaders = reply[1].AsArray().ToList(json =>
            {
                var leader = new CampaignLeaderInfo();
                leader.InitInfo(json.AsObject());
                leader.RobNotify!.SetParentNotify(mark);
                return leader;
            });
            Ranking = reply[0].AsInt();
        });
    }

    /// <summary>Fetches the records of these levels in the background.</summary>
    public void GetChapterRecord(List<int> mapIDs, Action<bool>? onDone) =>
        Client.DataPack.AskQuietly("Campaign", "GetCampaignRecord", [new JArray(mapIDs)], onDone, reply =>
        {
            foreach (var record in reply[0].AsArray()) this[record["ID"].AsInt()]?.InitRecord(record.AsObject());
        });
}
