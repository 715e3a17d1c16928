/*
 * Describes the stages of the conquest: ConquestData is the fixed table row, ConquestInfo the
 * player's progress on it and the rival who holds it. StartGame opens a fight, GameWin or GameFail
 * reports its end, and GetReward opens the chest of a stage that was won. Start and reward are
 * asked for directly, while results go through ModConquest, which keeps an undelivered one to send
 * again. Once constructed, a stage changes its State only in the success callbacks, from UnPass to
 * Passed to Rewarded.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// The server's number is cast straight to this, so the order of the names must stay.
/// </summary>
public enum ConquestState { UnPass, Passed, Rewarded }

/// <summary>A row of the table "Conquest".</summary>
public sealed class ConquestData : DuelData
{
    public ConquestData(SqlReader row) : base(row)
    {
        MapName = row.GetValue<string>("Name");
        ChestName = row.GetValue<string>("ChestName");
        ChestPrefab = row.GetValue<string>("ChestPrefab");
        RewardGold = row.GetValue<int>("Gold");
        ConquestCoin = row.GetValue<int>("ConquestCoin");
        Extras = row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 1);
    }

    public string ChestName { get; }
    public string ChestPrefab { get; }
    public int RewardGold { get; }
    public int ConquestCoin { get; }

    /// <summary>What the chest holds besides gold and coins.</summary>
    public List<ItemAmount> Extras { get; }

    /// <summary>From 1; the figure with which the chest's name ends. The way to a greater chest is longer.</summary>
    public int ChestGrade
    {
        get
        {
            // Only the last character counts: a name ending in 3 gives 3, while one ending in 0 or
            // a letter, or an empty one, falls back to 1.
            int figure = ChestPrefab.LastOrDefault() - '0';
            return figure is >= 1 and <= 9 ? figure : 1;
        }
    }

    public List<ItemAmount> Rewards => [new(Client.Me.Gold.Data, RewardGold), new(Client.Me.ConquestCoin.Data, ConquestCoin), .. Extras];
}

/// <summary>A stage of the conquest, with the player who holds it.</summary>
public sealed class ConquestInfo : DuelInfo
{
    /// <summary>
    /// The table must be loaded before a stage is built, since its row is looked up here.
    /// </summary>
    public ConquestInfo(JObject json) : base(Client.Conquest.GetConquestData(json["ID"].AsInt())!)
    {
        State = (ConquestState)json["State"].AsInt();
        EnemyPlayer.InitInfo(json["EnemyInfo"].AsObject());
    }

    public new ConquestData Data => (ConquestData)base.Data;
    public ConquestState State { get; private set; }
    public ConquestEnemy EnemyPlayer { get; } = new();

    public bool CanGetReward => State == ConquestState.Passed;
    public bool IsFirst => Data.MapID == 1;
    /// <summary>
    /// Compares an ID with the number of rows, which relies on IDs that run from 1 without gaps: of
    /// 20 rows, stage 20 is the last.
    /// </summary>
    public bool IsLast => Data.MapID == Client.Conquest.ConquestCount;

    public override PlayerInfo Rival => EnemyPlayer;
    public override IReadOnlyList<TeamInfo> RivalTeams => [EnemyPlayer.Team];
    public override bool CanAutoFight => true;

    static TeamInfo Team => Client.Conquest.Team;

    /// <summary>
    /// Without a pet an empty object is sent, so the parameters after it keep their places.
    /// </summary>
    static JObject OwnPet => Team.PetInfo is not { } pet ? new()
        : new() { ["ID"] = pet.Data.ID, ["Index"] = pet.Index, ["Damage"] = Client.Conquest.GetPetDamage(pet.Identity) };

    JObject EnemyPet => EnemyPlayer.Team.PetInfo is not { } pet ? new()
        : new() { ["ID"] = pet.Data.ID, ["Index"] = pet.Index, ["Damage"] = EnemyPlayer.GetPetDamage(pet.Identity) };

    public override void StartGame(Action<bool>? onDone)
    {
        // Without a leader the callback hears false at once and nothing is sent.
        if (Team.Leader is null) onDone?.Invoke(false);
        else Ask("Start", [new JArray(Team.GetIDList()), OwnPet], onDone, _ =>
            Enter(Data, GameMode.Conquest, Team, EventEnum.Game_Conquest_Start));
    }

    public override void GameWin(Action<bool>? onDone)
    {
        // Copied now, because the team may be changed before the reply comes, and the reply's
        // entries are matched to the fighters by place.
        List<HeroInfo?> fighters = [.. Team.Heros];
        Report("Win", [OwnPet], onDone, reply =>
        {
            State = ConquestState.Passed;
            // Places whose entry isn't an array are skipped; the others hold two numbers for the
            // level.
            foreach (var (fighter, told) in fighters.Zip(reply[0].AsArray()))
                if (told is JArray) AsTheyAreNow(fighter)?.Level.SetValue(told[0].AsInt(), told[1].AsInt());
            // The whole rival team, pet included, has now lost all its life.
            EnemyPlayer.SetDamage(1);
            Client.EventMgr.Send(new DuelEnded(true) { What = EventEnum.Game_Conquest_End });
            Client.EventMgr.SendEvent(EventEnum.Task_ChallengeConquest, []);
        });
    }

    /// <summary>
    /// Sends the rivals' wounds as well, which a win doesn't need; the pet's share stands both at
    /// the end of the list and in its own object.
    /// </summary>
    public override void GameFail(Action<bool>? onDone) =>
        Report("Fail", [JArray.From(EnemyPlayer.Damage, static share => share), OwnPet, EnemyPet], onDone, static _ =>
            Client.EventMgr.Send(new DuelEnded(false) { What = EventEnum.Game_Conquest_End }));

    /// <summary>Opens the chest; the callback hears what it held.</summary>
    public void GetReward(Action<bool, List<RewardItemInfo>> onDone)
    {
        List<RewardItemInfo> rewards = [];
        // Both callbacks share the variable rewards: the reply replaces the empty list, and onDone
        // reads it afterwards, so the success callback has to run first.
        if (!CanGetReward) onDone(false, rewards);
        else Ask("GetReward", [], isDone => onDone(isDone, rewards), reply =>
        {
            State = ConquestState.Rewarded;
            rewards = reply[0].OptArray().ToList(static pair => new RewardItemInfo(pair.AsArray()));
            Client.Bag.ApplyItemAmount(reply[1].AsArray(), rewards);
            // Sent as not won, so listeners hear that the stage has changed but opening the chest
            // doesn't count as another win.
            Client.EventMgr.Send(new DuelEnded(false) { What = EventEnum.Game_Conquest_End });
        });
    }

    // The player may have signed in anew before the result arrived.
    static HeroInfo? AsTheyAreNow(HeroInfo? fighter) => fighter is PetInfo pet
        ? Client.Pet.GetPetInfo(pet.Data.ID, pet.Index)
        : Client.Me.GetMyHero(fighter?.Data.ID ?? 0);

    void Ask(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask("Conquest", action, [Data.MapID, .. parameters], onDone, onSuccess);

    void Report(string action, JToken[] others, Action<bool>? onDone, Action<JArray> onSuccess)
    {
        // The stage and the team's damage lead every result; a win adds the own pet, a defeat the
        // rivals' shares and both pets.
        JArray result = [Data.MapID, Client.Conquest.GetTeamDamage(), .. others];
        // The player's ID goes along because an undelivered result is sent again only while the
        // same player is signed in.
        Client.Conquest.Report(new(Client.Me.PlayerID, action, result, onSuccess), onDone);
    }
}
