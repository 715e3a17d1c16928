/*
 * Follows the red dots of a player in a RandomPlay and expects that what each invites to is
 * granted. Invitations pairs each mark with the action a player would take there, with Tasks and
 * OfHero supplying parts of the list. The test follows the first lit dot, settles and builds the
 * list anew, because one action can light or put out other dots. Refusals are gathered by kind, so
 * that one run names them all.
 */
namespace Game.Tests.State;

/// <summary>A red dot promises that something can be done now, and that it is of use.</summary>
public sealed class RedDotTests
{
    /// <summary>
    /// This also ends the loop: a dot that stays lit after a refusal is followed four times and
    /// then passed over.
    /// </summary>
    const int Enough = 4; // dots of each kind that are followed

    [Theory]
    [InlineData(Beginning.Grown), InlineData(Beginning.Everything)]
    public void WhatARedDotInvitesToIsGranted(Beginning beginning)
    {
        // No features are given, so nothing is done at random; the play only supplies a player who
        // is signed in.
        using var play = new RandomPlay(1, beginning);
        GiveMaterials();
        play.Settle();
        play.NoticeTime(); // some dots wait for a look at the clock
        var followed = new Dictionary<string, int>();
        var refused = new List<string>();
        while (Invitations.FirstOrDefault(dot => dot.IsLit && followed.GetValueOrDefault(dot.Kind) < Enough) is { } dot)
        {
            followed[dot.Kind] = followed.GetValueOrDefault(dot.Kind) + 1;
            // Stays false when the action never calls back, so a dot that leads to nothing counts
            // as refused too.
            bool isGranted = false;
            dot.Follow(answer => isGranted = answer);
            play.Settle();
            if (!isGranted) refused.Add(dot.Kind);
        }
        // At least five different kinds must have been lit, or the test would pass with hardly a
        // dot to follow.
        Assert.True(followed.Count > 4, $"only {string.Join(", ", followed.Keys)} are lit");
        Assert.True(refused.Count == 0, $"refused: {string.Join(", ", refused)}");
    }

    // Also for equipment that is far above the player's heroes.
    static void GiveMaterials()
    {
        // Kinds share materials, and DistinctBy asks for each just once. The amounts reach the bag
        // only with the replies, which is why the caller settles before it looks at dots.
        foreach (var material in Client.Equip.GetDataList().SelectMany(static kind => kind.SubItems).DistinctBy(static item => item.Data))
            Client.DataPack.Ask("RandomPlay", "Give", [material.Data.ID, material.Data.MaxAmount], Assert.True, reply =>
                Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
    }

    /// <summary>
    /// IsLit is fixed when an entry is made, so each read of this property works out all marks
    /// again. Order matters, since the first lit dot is taken and only four of a kind are followed:
    /// equipment is reversed to try the end of its list. AsEnumerable chooses the Reverse that
    /// leaves the client's own list as it is.
    /// </summary>
    static IEnumerable<Invitation> Invitations =>
    [
        .. Client.Me.GetMyHeros().SelectMany(static hero => OfHero(hero)),
        .. from kind in Client.Hero.GetAllHeros(0, true) select new Invitation("hero", kind.NotifyMark, kind.Unlock),
        .. from kind in Client.Equip.GetDataList().AsEnumerable().Reverse()
           select new Invitation("making", kind.NotifyMark, onDone => MakeAndWear(kind, onDone)),
        .. from task in Tasks select new Invitation("task", task.NotifyMark, onDone => task.GetReward((isDone, _) => onDone(isDone))),
        .. from altar in Client.Altar.GetAllAltars().Values
           select new Invitation("altar", altar.NotifyMark, onDone => altar.FreeCall((isDone, _) => onDone(isDone))),
        .. from friend in Client.Friend.GetFriendList() select new Invitation("friend", friend.NotifyMark, friend.GetSta),
        new("signing in", Client.SignIn.NotifyMark, SignInOrMakeUpADay),
        new("money tree", Client.MoneyTree.MoneyTreeNotifyMark, PrayAndShake),
    ];

    /// <summary>
    /// All of these share the kind "task", so the first four lit ones are followed, daily tasks
    /// before the others.
    /// </summary>
    static IEnumerable<TaskInfo> Tasks =>
    [
        .. Client.DailyTask.GetTask(DailyTaskType.None), .. Client.DailyTask.GetLivenessTask(), .. Client.WeekTask.GetTask(),
        .. Client.WeekTask.GetLivenessTask(), .. Client.Task.GetTask(TaskMode.AchieveTask), .. Client.Task.GetTask(TaskMode.NormalTask),
        .. Client.Activity.All.SelectMany(static activity => activity.GetTaskList()),
    ];

    /// <summary>
    /// Empty equipment places are null and dropped by OfType. A hero without a soul badge gives a
    /// null mark, which is never lit, so the badge's action isn't called for them.
    /// </summary>
    static IEnumerable<Invitation> OfHero(HeroInfo hero) =>
    [
        .. from skill in hero.Skills select new Invitation("skill", skill.NotifyMark, skill.Upgrade),
        .. from talent in hero.Talents select new Invitation("talent", talent.NotifyMark, talent.Upgrade),
        .. from stone in hero.SpiritStones select new Invitation("spirit stone", stone.NotifyMark, stone.Equip),
        .. from history in hero.Historys.OfType<HistoryInfo>()
           select new Invitation("history", history.GetState() == HistoryState.WaitActivate, history.ActiveHistory),
        .. from piece in hero.Equips.OfType<EquipInfo>()
           where hero.GetEquipState(piece.Data.EqIndex) == EquipState.CanUpgrade
           select new Invitation("anvil", piece.CanGrow, onDone => TakeStep(piece, onDone)),
        new("stars", hero.Rank.NotifyMark, onDone => hero.Rank.UpgradeRank((isDone, _, _) => onDone(isDone))),
        new("rating", hero.Rating.NotifyMark, onDone => hero.Rating.UpgradeRating((isDone, _, _) => onDone(isDone))),
        new("badge", hero.SoulBadge?.NotifyMark, onDone => hero.SoulBadge!.Upgrade(onDone)),
    ];

    // Feeding a piece, breaking it through or raising its quality: what the anvil shows then.
    static void TakeStep(EquipInfo piece, Action<bool> onDone)
    {
        var anvil = piece.GetIntensifier();
        // With a MaxLevel of 40, an EnhantLevel of 40 raises the quality, 20 at Level 30 breaks
        // through, and 20 at Level 20 feeds. The top is asked for first, because 40 at Level 40
        // would otherwise be fed.
        if (piece.EnhantLevel >= piece.Level.MaxLevel) anvil.Upgrade(onDone);
        else if (piece.EnhantLevel < piece.Level) anvil.Break(onDone);
        else
        {
            anvil.AddMat(anvil.MatList.OfType<IntensifierMat>().MinBy(static sand => sand.Data.ItemParam));
            anvil.Intensify(onDone);
        }
    }

    static void MakeAndWear(EquipData kind, Action<bool> onDone) => kind.Fuse(null, (_, made) =>
    {
        // The wearer needs the level and the career, and a lesser piece in that place, where an
        // empty one counts as 0. For a kind of HeroLevel 30, a hero of level 35 wearing a 20 will
        // do, but not one wearing a 30.
        var wearer = Client.Me.GetMyHeros().Find(hero => hero.Level >= kind.HeroLevel && kind.GetCareerID().Contains(hero.Data.Career!.ID)
            && (hero.Equips[kind.EqIndex]?.Data.HeroLevel ?? 0) < kind.HeroLevel);
        // Making alone isn't enough: a piece that nobody can put to use counts as refused.
        if (made is null || wearer is null) onDone(false);
        else made.Set(wearer, onDone);
    });

    static void SignInOrMakeUpADay(Action<bool> onDone)
    {
        var signIn = Client.SignIn;
        // One mark stands for both actions, so today's comes first and a missed day only
        // otherwise. First throws if no day can be made up, which fails the test at once.
        if (signIn.TodaySignInData is { IsDue: true }) signIn.SignIn((isDone, _, _) => onDone(isDone));
        else signIn.RemedySignIn(signIn.SignInList!.Values.First(day => signIn.CanRemedySign(day.Day)), (isDone, _, _) => onDone(isDone));
    }

    static void PrayAndShake(Action<bool> onDone)
    {
        // Only the answer to the shaking is reported; the prayer is sent ahead of it without
        // waiting.
        if (Client.MoneyTree.Info.AlreadyPrayCount == 0) Client.MoneyTree.Pray(null);
        Client.MoneyTree.ShakeMoneyTreeFree(1, onDone);
    }

    sealed record Invitation(string Kind, bool IsLit, Action<Action<bool>> Follow)
    {
        public Invitation(string kind, NotifyMark? mark, Action<Action<bool>> follow) : this(kind, mark is { IsNotify: true }, follow) { }
    }
}
