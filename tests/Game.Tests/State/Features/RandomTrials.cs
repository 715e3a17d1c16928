/*
 * Plays trials at random: fights won or lost, sweeps, and requests that have to be refused. Win
 * and Lose both go through Fight, which saves a team, starts a level, lets the caller end it and
 * closes the map. Fight works out from the client's state whether the realm should agree, and
 * asserts just that. Prepare supplies the heroes and a pet for the teams, and Describe lists
 * stars, daily counts, drops, pet energy and stamina.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomTrials : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        Give(ItemType.SweepTicket, 300);
        GiveHeroes();
        int egg = Client.Item.FindItemByType(ItemType.PetEgg)!.ID;
        Give(egg, 1);
        // The hatching is finished in the answer to its start, as there is nothing to finish
        // before. It gives Fight a pet to choose.
        Client.Pet.StartHatch(egg, _ => Client.Pet.FinishHatch(egg, true, null));
    }

    public override Action[] Requests => [Rest, SpendStamina, Win, Win, Lose, Sweep, Sweep, Sleep, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        .. Levels.Where(static level => level.ClearRank > 0).Select(static level => $"trial {level.Data.MapID}: {level.ClearRank} stars"),
        .. Chapters.Select(static chapter => $"trials {chapter.ID}: {chapter.TodayPlayedTimes} today at {chapter.TrailDropProb}, "
            + $"{chapter.HasDropToday}, team {string.Join(",", Client.Trial.GetTeam(chapter.ID)!.GetIDList().OfType<int>())}"),
        .. Chapters.SelectMany(static chapter => chapter.GetDisplayDropItems()).Distinct()
            .Select(static item => $"trials' item {item.ID}: {item.NowAmount}"),
        .. Client.Pet.GetPetList().Select(static pet => $"trials' pet {pet.Identity}: energy {pet.PetEnergy.NowValue}"),
        $"after trials: gold {Client.Me.Gold.Amount}, experience {Client.Me.Level.Exp}, stamina {Client.Me.Stamina.NowValue}",
    ];

    static IEnumerable<TrialChapter> Chapters => Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters);
    static IEnumerable<TrialInfo> Levels => Chapters.SelectMany(static chapter => chapter.Trials.Values);

    void Rest() => Give(ItemType.RewardStamina, 60);
    void Lose() => Fight(static level => level.GameFail(Assert.True));

    void Sweep()
    {
        // Calls the inherited Sweep, which takes a level and draws the runs, and not this method
        // again. Until a level has been cleared nothing is sent.
        if (Any(Levels.Where(static level => level.ClearRank > 0)) is { } level) Sweep(level);
    }

    void Sleep()
    {
        // One call in six moves the clock. From noon it comes to 8:00 on the next day, from 2:00
        // only to 22:00 on the same one.
        if (Random.Next(6) == 0) Play.Clock.Time += TimeSpan.FromHours(20);
    }

    void Win() => Fight(level =>
    {
        // The enemies are beaten and a rank of 1 to 3 is set before GameWin, so that both are in
        // place when the win is declared.
        CampaignShortcuts.BeatEverybody();
        Client.Game.GameInfo.ClearRank = Random.Next(1, 4);
        level.GameWin(Assert.True);
    });

    void Fight(Action<TrialInfo> end)
    {
        var level = Any(Levels.Where(static level => level.Unlocked))!;
        var (chapter, team) = (level.Data.Chapter, new TeamInfo());
        // Shuffles the heroes that the level admits and takes 1 to 4 of them, or fewer if there
        // are not so many.
        foreach (var hero in level.GetAvailableHeros().OrderBy(_ => Random.Next()).Take(Random.Next(1, 5))) team.SetHero(hero, -1);
        if (Random.Next(2) == 0) team.SetPet(Any(Client.Pet.GetPetList()), -1);
        // Both are worked out before anything is sent, since starting may change what they are
        // read from. Saving a team needs only the open feature; starting also needs a level and a
        // chapter that can be entered today.
        bool isOpen = Client.Trial.GetFunc(chapter.TrialType)!.Unlocked, mayEnter = isOpen && level.CanEnter && chapter.TodayCanEnter;
        level.SaveTeam(team, isSaved => Assert.Equal(isOpen, isSaved));
        Play.Settle();
        level.StartGame(isStarted => Assert.Equal(mayEnter, isStarted));
        Play.Settle();
        // A refused start leaves no battle to end and no map to close.
        if (!mayEnter) return;
        end(level);
        Play.Settle();
        Client.Game.CloseMap();
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Trial", "SetTeam", 413, new JArray { 8001 }, new JNull()),
        () => Refused("Trial", "SetTeam", 1, new JArray { 8001 }, new JNull()),
        () => Refused("Trial", "Start", 1003, new JNull()),
        () => Refused("Trial", "GameWin", 1003, 3, 0, new JArray(), false),
        () => Refused("Trial", "Sweep", 431001, 6, 0, new JArray()),
        () => Refused("Trial", "Sweep", 431001, -1, 0, new JArray()),
        () => Refused("Trial", "Sweep", 431001, 1, 1_000_000, new JArray()),
        () => Refused("Trial", "GemSweep", 431001, 1, 0, new JArray { new JArray { 10200, 1 } }),
    ])!();
}
