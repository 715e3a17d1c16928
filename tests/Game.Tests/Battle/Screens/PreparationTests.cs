/*
 * Opens the board on which a team is put together, picks heroes and pets as a player would, and
 * compares the team with the icons on its places. Open shows the board for an OtherMode, a
 * preparation whose pets, time limit, least level and volunteers are set by the test. Its Confirm
 * merely stores the callback, so the test decides when and how a confirmation ends. Press and
 * RowOf work on the rows that are showing, and the Board property is null once the board has
 * closed.
 */
using Game.Tests.Features;

namespace Game.Tests.Battle;

public sealed class PreparationTests : IDisposable
{
    readonly SignedInStage stage = new();

    static FightPrepareBoard Board => FightPrepareBoard.instance!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// At the unlock level five heroes fit; one level below it the fifth place is still closed, and
    /// the refusal names that reason.
    /// </summary>
    [Theory]
    [InlineData(0, 5, "当前队伍已满!")]
    [InlineData(-1, 4, "级才能解锁第五个英雄位哦")]
    public void HeroesJoinUntilThePlacesAreTakenAndAPetJoinsAllTheSame(int levelsAboveUnlock, int places, string refusal)
    {
        var pet = new PetInfo(new() { ["ID"] = Client.Pet.PetDatas.Keys.First(), ["PetStatus"] = 0 });
        var kind = Open(new(FightPrepareClass.ArenaDefence) { Pet = [pet] });
        Client.Me.Level.Level = Client.Game.LastTeamPosUnlockLevel + levelsAboveUnlock;
        // One hero more than there are places, so the last press is the one refused.
        foreach (var hero in kind.Heroes.Take(places + 1)) Press(hero);
        Assert.Contains(stage.Texts(), text => text.EndsWith(refusal));
        Assert.Equal(places, Board.TeamInfo.ActualCount);

        // Opens the list of pets, as Press finds a pet only by a row that is showing.
        stage.Press("Place5");
        stage.Run(1);
        Press(pet);
        stage.Press("Place0");
        Assert.Equal((places, pet), (Board.TeamInfo.ActualCount, Board.CurSelectedPet));
        AssertIconsMirrorTheTeam();
        // Written without regard to the machine's culture, so that the thousands are always parted
        // by a comma.
        Assert.Contains(FormattableString.Invariant($"战力 {Board.TeamInfo.TotalBattlePoint:N0}"), stage.Texts());
    }

    [Fact]
    public void ADoubleClickTakesAHeroInAndQuickOnesTakeSeveralAndALaterOneSendsThemAway()
    {
        var heroes = Open(new(FightPrepareClass.ArenaDefence)).Heroes.Take(3).ToList();
        var hand = new QuickHand(stage.Run);
        // The first hero is clicked twice in a row and must stay in; the two that follow as
        // quickly join as well.
        foreach (var hero in heroes.Prepend(heroes[0])) Click(hero);
        Assert.Equal(heroes.ToHashSet(), Board.TeamInfo.Heros.OfType<HeroInfo>().ToHashSet());
        // After this pause a click counts as a new one and sends its hero away.
        hand.Play(30);
        Click(heroes[2]);
        Assert.Equal(heroes[..2].ToHashSet(), Board.TeamInfo.Heros.OfType<HeroInfo>().ToHashSet());

        void Click(HeroInfo hero)
        {
            hand.Click(RowOf(hero).Rect!.OnScreen.Center);
            hand.Play(3);
        }
    }

    [Fact]
    public void WhoeverHasPotionsForTheTeamIsLedToThemAndBack()
    {
        const string offer = "喂丹药";
        var potion = Client.Item.GetItems(ItemType.ExpPotion)[0];
        // With all kinds at zero, the offer can depend only on the potion given below.
        foreach (var kind in Client.Item.GetItems(ItemType.ExpPotion)) kind.SetAmount(0);
        var hero = Client.Me.GetMyHeros().Find(static hero => !hero.Level.IsMaxLevel)!;
        // Rounds up, so that the potions are just enough for one level: if 250 are missing and
        // each gives 100, (250 + 99) / 100 is 3.
        potion.SetAmount((hero.Level.NextLevelExp - hero.Level.Exp + potion.ItemParam - 1) / potion.ItemParam);
        int before = hero.Level.Level;
        Open(new(FightPrepareClass.ArenaDefence));
        Assert.DoesNotContain(offer, stage.Texts());
        Press(hero);
        stage.Press(offer);
        // All of them are used, so the offer has to be gone when the board comes back.
        potion.OnUse(potion.NowAmount, [hero], null);
        stage.Escape();
        stage.Run(1);
        Assert.True(hero.Level.Level > before);
        Assert.Contains($"{hero.Level.Level}", Board.moveParent.AllBelow<Label>().Select(static label => label.Text));
        Assert.DoesNotContain(offer, stage.Texts());
    }

    [Fact]
    public void WhoeverIsFedUpToTheAskedLevelMayComeAlong()
    {
        var young = Client.Me.GetMyHeros()[0];
        int asked = Client.Me.GetMyHeros().Max(static hero => hero.Level.Level);
        // One level short of what is asked, so the hero is missing from the list when the board
        // opens.
        young.Level.SetLevel(asked - 1);
        var kind = Open(new(FightPrepareClass.Conquest) { LeastLevel = asked, IsWithoutPets = true });
        var old = kind.Heroes[0];
        Press(old);
        // The level rises while a dialog covers the board; coming back from it has to bring the
        // new row.
        HeroLvUpDialog.Show();
        young.Level.SetLevel(asked);
        stage.Escape();
        stage.Run(1);
        Press(young);
        Assert.Equal((true, true), (Board.TeamInfo.IsInTeam(old.Data.ID), Board.TeamInfo.IsInTeam(young.Data.ID)));
        Assert.True(Board.goPetLock.IsActive); // for a pet there is still no place
        AssertIconsMirrorTheTeam();
    }

    [Fact]
    public void FreePlacesAreAskedAboutAndASecondPressWaitsForTheFirst()
    {
        var kind = Open(new(FightPrepareClass.ArenaDefence));
        Press(kind.Heroes[0]);
        stage.Press("保存修改");
        // Leaving the question is no answer, so nothing may have been confirmed.
        stage.Escape();
        Assert.Empty(kind.Answers);

        stage.Press("保存修改");
        stage.Press("不再提示");
        stage.Press("继续");
        // The first confirmation is still unanswered, so this press must not start another.
        stage.Press("保存修改");
        // A failure leaves the board open and lets the player try again.
        Assert.Single(kind.Answers)(false);
        stage.Press("保存修改");
        // The second confirmation came without a question, as that was switched off above. Its
        // success closes the board.
        kind.Answers[1](true);
        Assert.Null(FightPrepareBoard.instance);
    }

    [Fact]
    public void OnlyATeamThatDoesNotArrangeItselfIsDragged()
    {
        var kind = Open(new(FightPrepareClass.WorldBoss));
        var (first, second) = (kind.Heroes[0], kind.Heroes[1]);
        Drag(RowOf(first), 3);
        Drag(RowOf(second), 1);
        // Dragged onto a taken place, the two heroes change places: first goes from 3 to 1, second
        // from 1 to 3.
        Drag(Board.commonSelectPos[3].Node, 1);
        Assert.Equal([null, first, null, second, null, null], Board.TeamInfo.Heros);
        // At level 1 the place 4 is not open, so the drag there must change nothing.
        Client.Me.Level.Level = 1;
        Drag(Board.commonSelectPos[3].Node, 4);
        Assert.Null(Board.TeamInfo.GetHero(4));
        AssertIconsMirrorTheTeam();

        stage.Escape();
        // This kind arranges its team itself, so a drag is refused with a message and the list
        // stays usable.
        Open(new(FightPrepareClass.Mine));
        Drag(RowOf(first), 0);
        Assert.Contains("当前处于自动排列状态，不可拖动", stage.Texts());
        Assert.Equal((0, true), (Board.TeamInfo.ActualCount, Board.rect.Usable));
        AssertIconsMirrorTheTeam();
    }

    [Fact]
    public void TheFallenStayBehindAndTheTimeRunsOut()
    {
        var fallen = Client.Me.GetMyHeros()[0];
        Client.Conquest.SetHeroLife(fallen.Data.ID, 0);
        Open(new(FightPrepareClass.Conquest) { Seconds = 4 });
        Press(fallen);
        Assert.Contains("该英雄已阵亡，请选择其他英雄！", stage.Texts());
        Assert.Equal(0, Board.TeamInfo.ActualCount);
        stage.Run(2.2f);
        Assert.Contains("超出准备时间，自动退出！", stage.Texts());
        Assert.Null(FightPrepareBoard.instance);
    }

    [Fact]
    public void AQuestionGoesWithTheBoardWhoseTimeRunsOut()
    {
        var kind = Open(new(FightPrepareClass.ArenaDefence) { Seconds = 4 });
        Press(kind.Heroes[0]);
        stage.Press("保存修改");
        Assert.Contains("继续", stage.Texts());
        // Together with the second that Open takes, this is more than the limit of 4.
        stage.Run(4);
        Assert.Null(FightPrepareBoard.instance);
        Assert.DoesNotContain("继续", stage.Texts());
    }

    [Fact]
    public void AWayToTheShopChangesNeitherTheTeamNorTheTimeLeft()
    {
        var kind = Open(new(FightPrepareClass.ArenaDefence) { Seconds = 8 });
        Press(kind.Heroes[0]);
        StoreBoard.Show();
        stage.Run(3);
        stage.Escape();
        stage.Run(1);
        Press(kind.Heroes[1]);
        Assert.Equal(2, Board.TeamInfo.ActualCount);
        // At least 1 + 3 + 1 + 4 = 9 seconds have passed of the 8 allowed. Had the clock stood
        // still in the shop or begun anew after it, the board would still be open.
        stage.Run(4);
        Assert.Null(FightPrepareBoard.instance);
    }

    [Fact]
    public void TheStrongestFillATeamThatWasNeverSetAndTakeNoPlaceBack()
    {
        var pet = new PetInfo(new() { ["ID"] = Client.Pet.PetDatas.Keys.First(), ["PetStatus"] = 0 });
        var kind = Open(new(FightPrepareClass.GuildAcross) { Pet = [pet], HasVolunteers = true });
        // Works out the expected team apart from the board: heroes by strength, parted into guards
        // and others.
        var ranked = kind.Heroes.OrderByDescending(static hero => hero.BattlePoint).ToLookup(GuildFights.IsGuard);
        // No more guards than the front may hold; the five strongest are then chosen from these
        // and all the others.
        var guards = ranked[true].Take(Client.Game.FrontHeroLimit(FightPrepareClass.GuildAcross)).ToList();
        var expected = guards.Concat(ranked[false]).OrderByDescending(static hero => hero.BattlePoint).Take(5);
        // Compared by sorted ID, because where each one stands is up to the arrangement.
        Assert.Equal([.. expected.Select(static hero => hero.Data.ID).Order()],
            Board.TeamInfo.Heros.Where(static hero => hero is { IsPet: false }).Select(static hero => hero!.Data.ID).Order());
        Assert.Equal(pet, Board.CurSelectedPet);
        AssertIconsMirrorTheTeam();

        // The team closes up after each one leaves, so pressing the first place five times sends
        // all five away.
        foreach (int _ in Enumerable.Range(0, 5)) stage.Press("Place0");
        // Coming back from the shop must not call the volunteers again, so the pet is left alone.
        StoreBoard.Show();
        stage.Run(1);
        stage.Escape();
        stage.Run(1);
        Assert.Equal([pet], Board.TeamInfo.Heros.OfType<HeroInfo>());
    }

    [Fact]
    public void HoweverWeakSomebodyWhoHealsStepsForwardWithTheStrongest()
    {
        // Healers get less than 100 points and all others more than 1000, so by strength alone no
        // healer would be chosen.
        foreach (var hero in Client.Me.GetMyHeros()) hero.BattlePoint = hero.Data.Heals ? hero.Data.ID % 100 : 1000 + hero.Data.ID;
        Open(new(FightPrepareClass.ArenaDefence) { HasVolunteers = true });
        Assert.Equal([8025, 8026, 8028, 8029, 8030], Board.TeamInfo.Heros.OfType<HeroInfo>().Select(static hero => hero.Data.ID).Order());
    }

    [Theory, InlineData(FightPrepareClass.MainTaskFight), InlineData(FightPrepareClass.ExpTower)]
    public void ATeamOfOldIsJoinedByWhoeverHasComeSince(FightPrepareClass fight)
    {
        var first = Client.Me.GetMyHeros()[0];
        // The same team of one is saved for both kinds of fight, so each row finds it as its old
        // team.
        var old = new TeamInfo();
        old.SetHero(first, -1);
        Client.TaskCampaign.SaveTeam(old);
        Client.ExpTower.SaveTeam(old);
        FightPrepareBoard.Show(fight == FightPrepareClass.ExpTower
            ? new ExpTowerPreparation(Client.ExpTower.TowerLevels.Values.First(), useCard: false)
            : new TaskFightPreparation());
        stage.Run(1);
        Assert.Contains(first, Board.TeamInfo.Heros);
        Assert.Equal(Client.Game.OpenTeamPlaces, Board.TeamInfo.ActualCount);
        if (fight == FightPrepareClass.MainTaskFight) // beside them there is room for all but one of the road's team
            Assert.Equal(Board.TeamInfo.ActualCount - 1, Board.TeamInfo.Heros.Count(hero => hero != first && hero is { IsPet: false }
                && Client.Campaign.Team.Heros.Contains(hero)));
    }

    /// <summary>
    /// Throws unless exactly one row shows this hero, so the right list must be open.
    /// </summary>
    static Node RowOf(HeroInfo hero) => Studio.Find<FightHeroItem>(Board.Node).Single(row => row.Info.heroInfo == hero).Node;

    /// <summary>
    /// For each place, finds the icon whose centre lies on it. No icon gives null, which matches an
    /// empty place in the team, and two icons on one place make it throw.
    /// </summary>
    static void AssertIconsMirrorTheTeam() => Assert.Equal(
        Board.TeamInfo.Heros,
        Board.commonSelectPos.Select(static place => Studio.Find<HeroIconFlyItem>(Board.Node)
            .SingleOrDefault(icon => place.Node.Rect!.OnScreen.Contains(icon.Node.Rect!.OnScreen.Center))?.data.heroInfo));

    OtherMode Open(OtherMode kind)
    {
        FightPrepareBoard.Show(kind);
        // This second already counts towards the preparation's time limit.
        stage.Run(1);
        return kind;
    }

    void Press(HeroInfo hero) => stage.Press(RowOf(hero));

    void Drag(Node from, int place)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(from.Rect!.OnScreen.Center);
        // Frames are run between moving, pressing and letting go, so that each is handled at the
        // place where it happens.
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(0.6f);
        input.FeedPointer(Board.commonSelectPos[place].Node.Rect!.OnScreen.Center);
        stage.Run();
        input.Feed(PointerButton.Left, false);
        stage.Run(1);
    }

    sealed class OtherMode(FightPrepareClass kind) : Preparation
    {
        public List<PetInfo>? Pet;
        /// <summary>
        /// Null is passed on as it is and means no limit.
        /// </summary>
        public float? Seconds;
        public int LeastLevel;
        public bool HasVolunteers, IsWithoutPets;

        /// <summary>One for each confirmation; the test says how it went.</summary>
        public List<Action<bool>> Answers { get; } = [];

        public override FightPrepareClass Class => kind;
        /// <summary>
        /// Filtered on every call, so a hero who reaches the level while the board is open is found
        /// the next time it asks.
        /// </summary>
        public override List<HeroInfo> Heroes => base.Heroes.FindAll(hero => hero.Level >= LeastLevel);
        public override List<PetInfo> Pets => Pet ?? [];
        public override bool TakesPets => !IsWithoutPets;
        public override int UsableHeroes => Heroes.Count;
        public override float? TimeLimit => Seconds;

        /// <summary>
        /// Only the world boss leaves the arrangement to the player, which is what dragging needs.
        /// </summary>
        public override TeamInfo MakeTeam() => new() { AutoArrange = kind != FightPrepareClass.WorldBoss };
        public override IEnumerable<HeroInfo> Volunteers => HasVolunteers ? base.Volunteers : [];

        /// <summary>
        /// Nothing is called back here, so the confirmation stays pending until the test invokes
        /// the stored action.
        /// </summary>
        public override void Confirm(TeamInfo team, Action<bool> onDone) => Answers.Add(onDone);
    }
}
