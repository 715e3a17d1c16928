namespace Realm.Modules;

// The boards of levels and of power, and the titles that go with first places.
sealed partial class PlayerActions
{
    const int BoardSize = 100;

    /// <summary>Gives the player's place and the first players.</summary>
    public JArray GetLeaderBoard()
    {
        NoteLevel();
        return Show(LevelBoard);
    }

    /// <summary>The same by the power of all heroes, which the game tells anew.</summary>
    public JArray GetBattlePowerBoard(int power)
    {
        SyncBattlePower(power);
        return Show(PowerBoard, "BattlePower");
    }

    /// <summary>Takes the title of the player's place from whoever has it; gives item rows.</summary>
    public JArray TitleRob(TitleRobType type, int place)
    {
        int? title = Tables.FindNumber(LeaderInfo.TitleKey(type, place));
        Check(title is not null, "该名次没有称号");
        Check(PlaceOn(type) == place, "您的名次已经变了");
        Check(Bag.AmountOf(title.Value) == 0, "您已拥有该称号");
        var holders = World["TitleHolders"];
        if (holders[title.Value].GetInt() is { } holder && holder != Me.ID)
            Of<PlayerActions>(holder).LoseTitle(title.Value, Me.Profile.ShownName);
        holders[title.Value] = Me.ID;
        Bag.Give(title.Value, 1);
        My<BroadcastActions>().Praise($"登上榜单，夺得了称号“{TitleName(title.Value)}”");
        return [Bag.Rows];
    }

    /// <summary>Advanced levels count on behind the last level.</summary>
    Ranking LevelBoard => OpenRanking("Levels", static resident => resident.Level + resident.AdvancedLevel);
    Ranking PowerBoard => OpenRanking("Powers", static resident => resident.Power);

    void NoteLevel() => LevelBoard.Enter(Me.ID, Me.Profile.Level + Me.Profile.AdvancedLevel);
    JArray Show(Ranking board, string? scoreKey = null) => [board.PlaceOf(Me.ID), board.Leaders(scoreKey, BoardSize)];
    string TitleName(int item) => Tables.Find<Titles.Item>(item)!.Name;

    int PlaceOn(TitleRobType type) => type switch
    {
        TitleRobType.Level => LevelBoard.PlaceOf(Me.ID),
        TitleRobType.Power => PowerBoard.PlaceOf(Me.ID),
        TitleRobType.Campaign => My<CampaignActions>().Stars.PlaceOf(Me.ID),
        TitleRobType.Arena => My<ArenaActions>().Ladder.PlaceOf(Me.ID),
        _ => 0,
    };

    // The mail reaches those too who are away.
    internal void LoseTitle(int title, string taker)
    {
        string news = $"您的称号“{TitleName(title)}”被{taker}夺走了";
        Bag.Take(title, Bag.AmountOf(title));
        Me.Profile.TitleID = 0; // whichever was worn, as the game does it
        My<MailActions>().Send("称号易主", $"{news}。榜还挂在那里，想要回来，走到他前头去就是。", autoDestroy: true);
        Push("Player.TitleRob", [title, news]);
    }

    static class Titles
    {
        public sealed record Item(int ID, string Name);
    }
}
