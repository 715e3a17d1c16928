/*
 * Checks the guide, the advice after a defeat, the help book and the frequent questions, on the
 * main screen of a new account. The constructor shows that screen, and the tests then press
 * buttons by their text and read the rows found under the dialog node. The advice is mostly asked
 * for directly: a test sets up levels, stones and potions, calls WaysToGrow.Suggest with a team
 * and perhaps the lost level, and looks at the order of the names. Two tests compare the game's
 * own texts and names with its features.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Features;

public sealed class GuideTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    /// <summary>
    /// Runs before each test, so each begins with the main screen already open.
    /// </summary>
    public GuideTests()
    {
        MainUI.Show();
        stage.Run(0.5f);
    }

    public void Dispose() => stage.Dispose();

    static List<T> Shown<T>() where T : Component => Studio.Find<T>(UI.Dialog.Node);

    [Fact]
    public void TheGuideLeadsToWhatIsOpenAndKeepsItsPlace()
    {
        stage.Press("攻略");
        var list = Shown<LoopListContent>().Single();
        // The fourth way in the list is still closed to a new player: it names the level it needs
        // and hides its button.
        var altar = (GuideListItem)list.GetItem(3)!;
        Assert.Equal(("达到2级后开启", false), (altar.labLocked.Text, altar.goToButton.Node.Active));
        list.BarValue = 90;
        stage.Run();
        stage.Press("查看");
        Assert.Equal(UIType.Dialog_Stamina, UI.Dialog.CurrentDialog);
        // The first Escape closes the stamina dialog and the second the list, so the list really
        // is opened anew and has to remember its place.
        stage.Escape();
        stage.Escape();
        stage.Press("攻略");
        Assert.Equal(90, Shown<LoopListContent>().Single().BarValue, 1f);
    }

    [Fact]
    public void AfterADefeatComesFirstWhatCanBeRaised()
    {
        var (team, hero) = (new TeamInfo(), Client.Me.GetMyHeros()[0]);
        team.SetHero(hero, -1);
        // One potion is enough for levelling to be possible, so only the hero's own level decides
        // below.
        Client.Item.GetItems(ItemType.ExpPotion)[0].SetAmount(1);
        hero.Level.SetLevel(hero.Level.MaxLevel);
        // What comes first can differ from call to call, so it asks 100 times whether a way is
        // ever first.
        bool IsEverFirst(string way) => Enumerable.Range(0, 100).Any(_ => WaysToGrow.Suggest(team, null)[0].Name == way);

        // A hero the player doesn't own can't be raised by them. With their own hero at the
        // highest level, the borrowed one of level 1 must not bring levelling to the front, though
        // it stays in the list.
        int lent = Client.Hero.GetAllHeros(0, true).First(static data => data.MyInfo is null).ID;
        team.SetHero(new HeroInfo(lent, 1, 1, 1), -1);
        Assert.False(IsEverFirst("英雄升级"));
        Assert.Contains(WaysToGrow.Suggest(team, null), static way => way.Name == "英雄升级");
        hero.Level.SetLevel(1);
        Assert.True(IsEverFirst("英雄升级"));
        // Playing on and refilling stamina raise no hero, so they never lead while something can
        // be raised.
        Assert.False(IsEverFirst("推进副本") || IsEverFirst("补充体力"));
    }

    [Fact]
    public void AdviceNamesFirstWhatLagsMostBehindTheLevelThatWasLost()
    {
        var (team, hero, level) = (new TeamInfo(), Client.Me.GetMyHeros()[0], Client.Campaign[7009]!.Data);
        team.SetHero(hero, -1);
        Client.Me.Level.SetLevel(60);
        Client.Item.GetItems(ItemType.ExpPotion)[0].SetAmount(1);
        // With a lost level given the first two names are expected in a fixed order.
        string[] Advice() => [.. WaysToGrow.Suggest(team, level).Take(2).Select(static way => way.Name)];

        // Only one level behind the strongest enemy, the hero lags more in skills and rank, so
        // those come first.
        hero.Level.SetLevel(level.LevelData.Enemies.Max(static enemy => enemy.Level) - 1);
        Assert.Equal(["技能升级", "元神进阶"], Advice());
        // With the skills at their highest and the level down at 3, levelling leads instead.
        hero.MaxAllSkills();
        hero.Level.SetLevel(3);
        Assert.Equal(["英雄升级", "打通经脉"], Advice());
    }

    /// <summary>
    /// A skill rises only as far as its mantra's level, and its first level adds nothing new. So
    /// without stones potions alone are no help, and at mantra level 1 stones alone aren't either;
    /// at level 2 they can pay for the skill's second level, which does add something.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 99, false), InlineData(0, 99, 99, true)]
    [InlineData(1, 99, 0, false), InlineData(2, 99, 0, true)] // heroes have the values of a skill's first level before they learn it
    public void MantrasAreAdvisedWhereASkillCanRiseThatAddsMore(int level, int soulStones, int potions, bool isAdvised)
    {
        var (team, hero) = (new TeamInfo(), Client.Me.GetMyHeros()[0]);
        team.SetHero(hero, -1);
        Client.Me.Level.SetLevel(60);
        hero.Mantras.Values.First().Level.SetLevel(level);
        // The hero's own stones are taken away so that only the common ones given by the case
        // count.
        hero.Data.SoulStone!.SetAmount(0);
        Client.Me.CommonSoulStone.SetAmount(soulStones);
        Client.Item.GetItems(ItemType.ExpPotion)[0].SetAmount(potions);
        var ways = WaysToGrow.Suggest(team, null).ConvertAll(static way => way.Name);
        // The advice counts as given when it stands before playing on through the levels.
        Assert.Equal(isAdvised, ways.IndexOf("参悟真言") < ways.IndexOf("推进副本")); // which anybody can
    }

    [Fact]
    public void AdviceForHeroesLeadsToTheFirstOfTheTeamWhomItRaises()
    {
        var (way, team) = (Client.Guide.GuideList.Find(static way => way.Name == "打通经脉")!, Client.Campaign.Team);
        // Put in a list first, because AddHero changes MyInfo, by which the query chooses.
        foreach (var stranger in Client.Hero.GetAllHeros(0, true).Where(static hero => hero.MyInfo is null).Take(2).ToList())
        {
            Client.Me.AddHero(stranger.ID);
            team.SetHero(stranger.ID, -1);
        }
        // With no stones at all nobody can be raised, and the way falls back to the leader. One
        // stone for the last member then makes it lead there, past those it wouldn't help.
        Client.Me.CommonSoulStone.SetAmount(0);
        foreach (var member in team.Heros.OfType<HeroInfo>()) member.Data.SoulStone!.SetAmount(0);
        Assert.Equal($"{team.Leader!.Data.ID}|3", way.GotoViewArgs);
        var last = team.Heros.OfType<HeroInfo>().Last();
        last.Data.SoulStone!.SetAmount(1);
        Assert.Equal($"{last.Data.ID}|3", way.GotoViewArgs);

        var beaten = new TeamInfo(); // elsewhere, such as in the arena
        // ArgsFor looks at the team it is given, so the last member of the campaign's team, who
        // could be raised, plays no part.
        beaten.SetHero(team.Leader!.Data.ID, -1);
        Assert.Equal($"{team.Leader!.Data.ID}|3", way.ArgsFor(beaten));
    }

    [Fact]
    public void TheSmithBeginsWithWhatCanBeMadeAndTheTeamLacks()
    {
        Client.Me.Level.SetLevel(30);
        var hero = Client.Me.GetMyHeros()[0];
        hero.Level.SetLevel(30);
        Client.Campaign.Team.SetHero(hero, -1);
        // Gold and materials are set to exactly what these boots cost, so that there is something
        // the hero lacks, can wear and can have made.
        var boots = Client.Equip.GetDataList().Last(kind => kind.EqIndex == 5 && hero.CanDressedEquip(kind));
        Client.Me.Gold.SetAmount(boots.GoldCost!.Value);
        foreach (var material in boots.SubItems) material.Data.SetAmount(material.Amount);
        EquipBoard.Show();
        stage.Run(1);
        // Nothing was chosen by hand, so the board itself must have opened on a piece that can be
        // made.
        Assert.True(Shown<SynthesisInfo>().Single().data!.CanBeSynthesis);
    }

    [Fact]
    public void WhoLostWithoutAHealerOrWithAFreePlaceIsToldToTakeSomebodyAlong()
    {
        var (healers, others) = (Client.Hero.GetAllHeros(0, true).FindAll(static hero => hero.Heals),
            Client.Hero.GetAllHeros(0, true).FindAll(static hero => !hero.Heals));
        // Everybody used below has to belong to the player before being put in a team by ID.
        foreach (var hero in others.Take(5).Append(healers[0]).Where(static hero => hero.MyInfo is null)) Client.Me.AddHero(hero.ID);
        var team = new TeamInfo();
        // Three without a healer lack one; the healer as the fourth settles it.
        foreach (var hero in others.Take(3)) team.SetHero(hero.ID, -1);
        AssertLacksSomebody(true);
        team.SetHero(healers[0].ID, -1);
        AssertLacksSomebody(false);

        // At this level another place opens, so the same four are too few until a fifth joins.
        Client.Me.Level.SetLevel(Client.Game.LastTeamPosUnlockLevel);
        AssertLacksSomebody(true);
        team.SetHero(others[3].ID, -1);
        AssertLacksSomebody(false);
        // Owning a pet while its place is empty counts as lacking somebody too.
        var pet = Kennel.Give(Kennel.Fox);
        AssertLacksSomebody(true);
        team.SetPet(pet, -1);
        AssertLacksSomebody(false);

        Client.Game.Mode = GameMode.Glory; // six heroes and no pet
        team = new TeamInfo { HerosLimit = 0 };
        // Five without a healer leave the sixth place free.
        foreach (var hero in others.Take(5)) team.SetHero(hero.ID, -1);
        AssertLacksSomebody(true);
        foreach (var settled in new[] { GameMode.Conquest, GameMode.GuildAcross }) // others may have fallen, or not be let in
        {
            Client.Game.Mode = settled;
            AssertLacksSomebody(false);
        }
        Client.Game.Mode = GameMode.Glory;
        // Six with a healer are complete, although the pet the player owns isn't with them.
        team.SetHero(healers[0].ID, -1);
        AssertLacksSomebody(false);

        // The advice must stand first, or, when nobody is lacking, anything else must.
        void AssertLacksSomebody(bool isSo) => Assert.Equal(isSo, WaysToGrow.Suggest(team, null)[0].Name == "带齐人手");
    }

    [Fact]
    public void TheHelpBookUnfoldsOneAnswerAtATime()
    {
        // An answer counts as unfolded as soon as it has some height.
        static bool[] Unfolded() => [.. Shown<QuestionHelperItem>().Select(static row => row.tweenLayoutElement.value > 0)];

        stage.Press("帮助");
        Assert.Equal([true, false, false, false, false], Unfolded());
        // The first press opens the third answer and folds the first, which was open from the
        // start; the second press folds it again and leaves none open.
        foreach (bool isOpen in new[] { true, false })
        {
            stage.Press(Client.Helper.GetSpecifyContent(0, 2)!.mTitle);
            Assert.Equal([false, false, isOpen, false, false], Unfolded());
        }
        ((QuestionHelperDialog)UI.Dialog.CurrentScreen!).SetContentList(2); // its rows are still coming at the next choice
        ((QuestionHelperDialog)UI.Dialog.CurrentScreen!).SetContentList(4);
        // Only this topic's rows may be there, in order, with none left over from the two choices
        // just before.
        stage.Press("体力");
        Assert.Equal(Client.Helper[1]!.mContentList.Select(static entry => entry.mTitle),
            Shown<QuestionHelperItem>().Select(static row => row.Title.Text));
        stage.Escape();
        Assert.True(MainUI.IsBare);
    }

    /// <summary>
    /// The three texts are a topic without its entries, JSON that breaks off, and an object where a
    /// list belongs. Each must give an empty book rather than stop the game.
    /// </summary>
    [Theory, Logs("[Helper]")]
    [InlineData("[{\"dirName\": \"无题\"}]"), InlineData("[{"), InlineData("{}")]
    public void ADamagedHelpBookIsEmpty(string text)
    {
        string folder = Directory.CreateTempSubdirectory("help").FullName;
        // The assignment inside the call gives the file and the helper's path the same name.
        File.WriteAllText(Path.Combine(folder, Client.Helper.Path = "Damaged.json"), text);
        Resources.AddFolder(folder);
        // The old book is dropped before the damaged one is read, and the folder may go only after
        // InitData has read it.
        Client.Helper.ResetData();
        Client.Helper.InitData(null!);
        Directory.Delete(folder, true);
        Resources.Refresh();
        stage.Press("帮助");
        Assert.Contains("暂无内容", stage.Texts());
    }

    [Fact]
    public void TheHelpBookIsWrittenAsItIsRead()
    {
        // Writes a book with one topic and one entry and reads it back; an index past the last
        // entry gives null.
        var book = new QuestionHelperData([]);
        book.AddDirData(0, "灯", []);
        book.mDirList[0].AddHelperContent(0, "亮吗", "亮");
        var read = QuestionHelperData.Parse(book.ToJson().ToString()).mDirList.Single();
        Assert.Equal(("灯", new QuestionHelperContent(0, "亮吗", "亮"), null), (read.mDirName, read[0], read[1]));
    }

    [Fact]
    public void AFrequentQuestionMakesRoomForItsAnswer()
    {
        stage.Press("问答");
        var rows = Shown<UserQuestionItem>();
        Assert.Equal(Client.Guide.UserQuestionInfos.Count, rows.Count);
        // Positions fall downwards, so the row below an opened answer must lie more than 20 lower,
        // and exactly where it was once the answer is folded again.
        float folded = rows[2].Node.Position.Y;
        stage.Press(rows[1].title.Node);
        Assert.True(rows[1].info.IsWorking && rows[2].Node.Position.Y < folded - 20);
        stage.Press(rows[1].title.Node);
        Assert.Equal(folded, rows[2].Node.Position.Y);
        stage.Escape();
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void AnswersAreBrokenBeforeLettersButNotBeforePunctuation()
    {
        static int[] Lines(string text) => [.. UserQuestionItem.SetTextFormat(text).Split('\n').Select(static line => line.Length)];

        // A line holds 37 characters, so 80 make 37 + 37 + 6. In the second text the full stop
        // would begin a new line, so it stays as the 38th and only the letter after it moves down.
        Assert.Equal([37, 37, 6], Lines(new('灯', 80)));
        Assert.Equal([38, 1], Lines(new string('灯', 37) + "。火"));
    }

    [Fact]
    public void AdviceNamesTheLevelsAtWhichFeaturesReallyOpen()
    {
        var answers = Client.Helper.GetAllDirList().SelectMany(static topic => topic.mContentList).Select(static entry => entry.mContent);
        // Finds each place in the answers and tips that says at which level something opens: the
        // first group is the level, the second the feature's name.
        var claims = Regex.Matches(string.Join('\n', answers.Concat(Client.Guide.Tips.Select(static tip => tip.Text))), @"(\d+)级开启(\w+)");
        // Several rows may share a display name, so a claim is right if any of them has its level.
        // A name the table doesn't know gives an empty group and fails.
        var levels = Tables.ShippedTables.All["SystemFunc"].ToLookup(static row => row["DisplayName"], static row =>
            $"{row["RequireGoal_1"]}");
        // Without this the next check would pass if the pattern matched nothing.
        Assert.NotEmpty(claims);
        Assert.All(claims, claim => Assert.Contains(claim.Groups[1].Value, levels[claim.Groups[2].Value]));
        Assert.All(Client.Guide.GuideList, static way => Assert.NotNull(way.Func));
    }
}
