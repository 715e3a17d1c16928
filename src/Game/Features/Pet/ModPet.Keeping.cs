/*
 * Handles hatching, following, naming, releasing and ranking of pets, and the buying of places for
 * them. Requests about one owned pet mostly go through AskFor, the others straight to the server,
 * and local state changes in the success handlers. Hatching runs from StartHatch, which notes the
 * egg and its start time, to FinishHatch, which adds the pet and clears both. The pet's battle
 * score is reported by Sync, and the board is fetched separately.
 */
namespace GameClient;

/// <summary>A line of the board of the strongest pets; the first has the ranking 1.</summary>
public sealed record PetRankingInfo(int Ranking, PlayerInfo playerInfo, PetInfo petInfo) : IPlayerLeader
{
    public PlayerInfo Player => playerInfo;
    public int RankingIndex => Ranking;
    /// <summary>
    /// Groups thousands and still writes a zero: 12345 becomes 12,345 in a culture that groups by
    /// commas, and 0 stays 0.
    /// </summary>
    public string RankingText => $"评分：{petInfo.PetBattlePoint:#,0}";
    public NotifyMark? TitleRobNotify => null;

    /// <summary>
    /// A missing opponent counts as the lowest ranking, so a real line sorts before it.
    /// </summary>
    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}

// The requests by which pets come, follow, are ranked and go.
public sealed partial class ModPet
{
    public void StartHatch(int petEggID, Action<bool>? onDone) => Client.DataPack.Ask("Pet", "StartHatch", [petEggID], onDone, reply =>
    {
        // Without an egg in the reply nothing changes, neither the hatch under way nor the count
        // of eggs.
        if (reply[0] is not JObject egg) return;
        CurrentHatchID = egg["ID"].OptInt(0);
        HatchStartTime = egg["StartTime"].OptLong(0);
        Client.Item[petEggID]!.SetAmount(reply[1].AsInt());
    });

    /// <param name="isImmediately">Pays for the time that is left.</param>
    public void FinishHatch(int petEggID, bool isImmediately, Action<bool, PetInfo?>? onDone)
    {
        // Shared by the two handlers below: the success handler fills it and the answer passes it
        // on, so it stays null when the request fails.
        PetInfo? pet = null;
        Client.DataPack.Ask("Pet", "FinishHatch", [petEggID, isImmediately], isDone => onDone?.Invoke(isDone, pet), (HatchedReply reply) =>
        {
            // The gold that remains, set whether or not the player paid to finish early.
            Client.Me.Gold.SetAmount(reply.Gold);
            AddPet(pet = new(reply.Pet));
            lockPets = reply.KnownKinds;
            // Together with the start time, 0 stands for no egg being hatched.
            CurrentHatchID = 0;
            HatchStartTime = 0;
            HasFirstHatched = true;
        });
    }

    /// <summary>
    /// The follower changes only after the server agrees; nothing in the reply itself is needed.
    /// </summary>
    public void Follow(PetInfo pet, Action<bool>? onDone) => AskFor(pet, "Follow", [], onDone, _ => Client.Me.ChangeFollowPet(pet));

    public void CancelFollow(PetInfo pet, Action<bool>? onDone) =>
        AskFor(pet, "CancelFollow", [], onDone, static _ => Client.Me.ChangeFollowPet(null));

    /// <summary>
    /// Doesn't use AskFor, since this request has the name before the pet's ID and index.
    /// </summary>
    public void ChangeName(string name, PetInfo pet, Action<bool>? onDone) =>
        Client.DataPack.Ask("Pet", "ChangeName", [name, pet.Data.ID, pet.Index], onDone, reply =>
        {
            pet.Data.Name = name;
            // The reply has the gold left first and the number of renamings second.
            pet.ChangeNameCount = reply[1].AsInt();
            Client.Me.Gold.SetAmount(reply[0].AsInt());
            Client.EventMgr.SendEvent(EventEnum.Pet_ChangeName, []);
        });

    public void Release(PetInfo pet, Action<bool>? onDone)
    {
        // Both refusals come before the request. With two pets, the one that doesn't follow may
        // go; after that the count is 1 and the last one stays.
        if (pet.IsFollowing) Refuse("无法释放已跟随宠物", onDone);
        else if (GetPetList().Count <= 1) Refuse("这是最后一只宠物,无法释放", onDone);
        else AskFor(pet, "Release", [], onDone, _ => RemovePet(pet));
    }

    /// <summary>Buys a place for one more pet: 0 pays with gems, 1 with gold.</summary>
    public void BuyGrid(int type, Action<bool>? onDone) => Client.DataPack.Ask("Pet", "BuyGrid", [type], onDone, (PetPlaceReply reply) =>
    {
        // Both counts come from the reply. CurrencyLeft belongs to whichever currency paid, so the
        // type sent also decides where it is written.
        TotalBuyGridCount = reply.Bought;
        GoldBuyGridCount = reply.BoughtForGold;
        (type == 0 ? Client.Me.Gem : Client.Me.Gold).SetAmount(reply.CurrencyLeft);
    });

    /// <summary>Enters the pet that follows the player on the board of the strongest.</summary>
    public void SaveBattlePoint()
    {
        // With no pet following there is nothing to enter, and no report is sent.
        if (Client.Me.FollowPet is { } pet)
            Client.DataPack.Report(new() { M = "Pet", A = "SaveBattlePoint", P = [pet.Data.ID, pet.Index, pet.PetBattlePoint] });
    }

    /// <summary>Answers with the player's own ranking, -1 for none, and the board.</summary>
    public void GetPetLeaderBoard(Action<bool, int, List<PetRankingInfo>> onDone)
    {
        List<PetRankingInfo> board = [];
        Client.DataPack.Ask("Pet", "GetPetLeaderboard", null, Answer, reply =>
        {
            foreach (var entry in reply[0].OptArray())
            {
                var owner = new PlayerInfo();
                owner.InitInfo(entry["Player"].AsObject());
                // The ranking is the place in the reply, counted from 1, so the board keeps the
                // server's order: the third entry gets 3.
                board.Add(new(board.Count + 1, owner, new(entry["Pet"].AsObject())));
            }
        });

        // After a failure the board is empty, so the ranking falls back to -1 and the caller still
        // gets a list, not null.
        void Answer(bool isDone) =>
            onDone(isDone, board.FindLast(static line => line.playerInfo.PlayerID == Client.Me.PlayerID)?.Ranking ?? -1, board);
    }

    public override void Sync() => SaveBattlePoint();
}
