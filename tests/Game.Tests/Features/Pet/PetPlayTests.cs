/*
 * Presses its way through the pet screens and compares what they show with the pets, goods and
 * gold that the client holds. Each test has its own signed-in stage, made in the constructor and
 * disposed after it. Pets come from Kennel.Give and goods from Purse, while Open and Press do most
 * of the handling. Replies and screen changes take effect as the stage runs, so a test runs it
 * between an action and the check that depends on it.
 */
using Game.Tests.Items;
using Game.Tests.State;
using OrvPlugin.UI;

namespace Game.Tests.Features;

/// <summary>Pets are kept and raised by pressing.</summary>
public sealed class PetPlayTests : IDisposable
{
    /// <summary>
    /// The stage is built on this clock, so setting Time forward lets hatching or recovery pass
    /// without running all those seconds.
    /// </summary>
    readonly TestClock clock = new();
    readonly SignedInStage stage;

    public PetPlayTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AmongHeroesAPetKeepsTheFrameOfItsRatingAndHasNoRace()
    {
        var pet = Kennel.Give(Kennel.Fox);
        DamageDialog.Show([new(pet, 1)], []);
        stage.Run(0.5f);
        var face = Studio.Find<HeroFace>(UI.Dialog.Node).First();
        // The rating's number picks the frame sprite, and the race image must stay null.
        Assert.Equal((AtlasManager.GetSprite(AtlasManager.UIAtlasName, $"Frame_FG_Hero_{(int)pet.GetPetRating()}"), null),
            (face.sprFrame.Image, face.sprRace.Image));
    }

    [Fact]
    public void AnEggBecomesAPetThatIsNamedAndFollows()
    {
        Open(PetInfoBoardTab.Map);
        Assert.Contains("未解锁", stage.Texts());
        int egg = Client.Pet.GetEggs()![0].Data.ID;
        // The screen still offers this egg although it is gone, so the hatching below is refused.
        Purse.TakeUnseen(egg);
        Press("孵蛋", "Egg1", "孵化");
        Assert.DoesNotContain("孵化", stage.Texts()); // refused, no egg is chosen any more
        Purse.Set(egg, 1);
        Press("Egg1", "孵化");
        Assert.Contains("首次免费", stage.Texts());
        Press("确定");
        // The egg needs this time to open before the button can close the new pet's board.
        stage.Run(3.5f);
        Press("确定");
        var pet = Client.Pet.GetPetList().Single();
        Assert.True(Client.Pet.HasOwned(pet.Kind) && !pet.IsWild);

        var board = PetInfoBoard.instance!;
        Assert.True(board.goNewcomer.Active);
        // Opening the first tab counts as having seen the newcomer: its mark goes out and the pet
        // becomes the current one.
        stage.Press(board.TogItems[0].Node);
        Assert.Equal((false, pet), (board.goNewcomer.Active, PetInfoBoard.CurrentPetInfo));
        Press("跟随", "改名");
        UI.Dialog.Node.GetBelow<PetRenameDialog>()!.input.Text = "阿福";
        int gold = Client.Me.Gold.Amount;
        Press("确定", "确定");
        // The first renaming costs 1000 gold, and the next one would already cost 1500.
        Assert.Equal(("阿福", gold - 1000, 1500), (Client.Me.FollowPet!.Data.Name, Client.Me.Gold.Amount, Client.Pet.GetRenameCost(pet)));
        Assert.Contains("阿福", stage.Texts());

        stage.Escape();
        Assert.Null(PetInfoBoard.instance);
        int score = 0;
        // Asks for the score on the ranking, which must equal the battle point that the client
        // works out. It stays 0 until the stage has run and the reply is in.
        Client.DataPack.Ask("Neighbor", "ScoreOn", ["PetPowers"], Assert.True, reply => score = reply[0].AsInt());
        stage.Run(0.5f);
        Assert.Equal(pet.PetBattlePoint, score);
    }

    [Fact]
    public void DotsLeadToAPetThatIsReadyToLeaveItsEgg()
    {
        MainUI.Show();
        stage.Run(1);
        var entry = UI.Dialog.Node.AllBelow<PetName>().Single();
        Client.Pet.StartHatch(Client.Pet.GetEggs()![0].Data.ID, Assert.True);
        stage.Run(1.5f);
        // An egg that is still hatching sets no dot; only once the clock has moved by HatchTime
        // may the dot appear.
        Assert.False(entry.Mark!.IsNotify);
        clock.Time = clock.Time.AddSeconds(Client.Pet.HatchTime);
        stage.Run(1.5f);
        Assert.True(entry.Mark.IsNotify);

        Open(PetInfoBoardTab.Map);
        var board = PetInfoBoard.instance!;
        Assert.True(board.goHatched.Active);
        Press("孵蛋");
        Assert.True(board.Node.GetBelow<HatchContent>()!.goHatched.Active);
        Press("领取宠物");
        stage.Run(3.5f);
        Press("确定");
        stage.Run(1.5f);
        // Taking the pet must put out both marks, the one on the board and the one inside the
        // hatching page.
        Assert.Equal((false, false), (board.goHatched.Active, board.Node.GetBelow<HatchContent>()!.goHatched.Active));
    }

    /// <summary>
    /// Foxes first fill every place, so hatching leads to the offer of another one. Once that is
    /// bought and the egg has hatched, pets and places must be equal in number again.
    /// </summary>
    [Fact]
    public void WhoHasNoPlaceForTheHatchedPetIsOfferedOne()
    {
        while (Client.Pet.GetPetList().Count < Client.Pet.TotalGridCount) Kennel.Give(Kennel.Fox);
        Purse.Set(Client.Me.Gem.Data.ID, 1000);
        Open(PetInfoBoardTab.Map);
        Press("孵蛋", "Egg1", "孵化");
        Assert.Contains("扩充栏位", stage.Texts());
        Press("Gems");
        Press("正在孵化中", "确定");
        Assert.Equal(Client.Pet.TotalGridCount, Client.Pet.GetPetList().Count);
    }

    [Theory]
    [InlineData(0, "1/1"), InlineData(9, "1/1"), InlineData(10, "1/2")]
    public void NineEggsFillAPage(int count, string page)
    {
        // Only the first kind of egg is left, with the whole count, so the page depends on the
        // number of eggs and not of kinds: 9 give 1/1 and 10 give 1/2. With 0 the page still reads
        // 1/1, and the hint about the empty nest shows.
        foreach (var (place, egg) in Client.Item.GetItems(ItemType.PetEgg).Index()) Purse.Set(egg.ID, place == 0 ? count : 0);
        Open(PetInfoBoardTab.Map);
        Press("孵蛋");
        Assert.Contains(page, stage.Texts());
        Assert.Equal(count == 0, stage.Texts().Contains("窝还空着，先去寻一枚灵蛋"));
    }

    /// <summary>
    /// Three eggs of the chosen kind are there at first, and the second cell, index 1, is picked.
    /// Two eggs of an earlier kind then come before them, so the same egg must now be marked at
    /// index 1 + 2 = 3.
    /// </summary>
    [Fact]
    public void TheChosenEggHatchesAlsoWhenOthersComeToLieBeforeIt()
    {
        var (first, chosen) = (Client.Item.GetItems(ItemType.PetEgg)[0], Client.Item.GetItems(ItemType.PetEgg)[1]);
        foreach (var egg in Client.Item.GetItems(ItemType.PetEgg)) Purse.Set(egg.ID, egg == chosen ? 3 : 0);
        Open(PetInfoBoardTab.Map);
        Press("孵蛋", "Egg2");
        Purse.Set(first.ID, 2);
        stage.Run();
        Assert.Equal([3], Studio.Find<PetEggItem>(UI.Dialog.Node).Index().Where(static cell => cell.Item.ObjOnClick.Active)
            .Select(static cell => cell.Index));
        Press("孵化");
        Assert.Equal(chosen.ID, Client.Pet.CurrentHatchID);
    }

    [Fact]
    public void ATapOnTheEggBreaksItAndFurtherTapsChangeNothing()
    {
        // Opens the sample that Kennel registers for this board, which also provides the pet.
        ScreenSamples.Of(typeof(GetPetBoard))!();
        stage.Run(0.3f);
        stage.Press("Shell");
        var board = (GetPetBoard)UI.Dialog.CurrentScreen!;
        var altar = board.AltarShow;
        // The tap puts the egg away and shows the figure at once, without waiting for an animation
        // to end.
        Assert.Equal((false, true), (altar.EggAnime.Node.Active, altar.figure.Figure!.Active));
        // This tap on the figure must not close the board; only the button does that.
        stage.Press(altar.figure.Node);
        stage.Run(1);
        Assert.True(board.goNews.Active);
        Assert.Equal(UIType.Dialog_GetPetBoard, UI.Dialog.CurrentDialog);
        stage.Press("确定");
        Assert.NotEqual(UIType.Dialog_GetPetBoard, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void TheBackKeyBreaksTheEggAndThenWaitsForThePetsName()
    {
        Open(PetInfoBoardTab.Basic);
        ScreenSamples.Of(typeof(GetPetBoard))!();
        stage.Run(0.3f);
        stage.Escape();
        // The first press broke the egg. This one comes before the news is shown and must be
        // ignored, while the one half a second later closes the board.
        stage.Escape();
        Assert.Equal(UIType.Dialog_GetPetBoard, UI.Dialog.CurrentDialog);
        stage.Run(0.5f);
        stage.Escape();
        Assert.Equal(UIType.Dialog_PetInfo, UI.Dialog.CurrentStack.Top);
        // The pet board was opened on its basic page, but it shows the hatching page after the new
        // pet's board has closed.
        Assert.True(UI.Dialog.Node.GetBelow<HatchContent>()!.IsWorking);
    }

    [Fact]
    public void APetIsFedTrainedAndRefined()
    {
        var pet = Kennel.Give(Kennel.Fox, level: 30);
        Kennel.Give(Kennel.Tiger, level: 20);
        // All figures are kept before feeding, because the same pet object changes with each
        // fruit.
        var (exp, growth, most, armor, rate) = (pet.Level.Exp, pet.Growth, pet.Life_Max, pet.Data.PArmor_a, pet.Data.AttackRate);
        int power = pet.BattlePoint;
        Open(PetInfoBoardTab.Basic);
        // The first press uses what is chosen when the page opens; after that, each F button
        // chooses another fruit before it is used.
        Press("喂养", "使用", "F2", "使用", "F5", "使用", "F11", "使用");
        Assert.Equal((exp + 500, 107, most + 20), (pet.Level.Exp, pet.PetEnergy.NowValue, pet.Life_Max));
        // Growth is a float, so it is compared with a tolerance.
        Assert.Equal(growth + 0.08f, pet.Growth, 0.001f);
        Assert.InRange(pet.BattlePoint, power + 1, int.MaxValue);
        Press("F6");
        // Holding the button goes on using the fruit, and four seconds must come to exactly ten
        // uses.
        stage.Press("使用", hold: 4);
        Assert.Equal(10, pet.PAttack_UseQualityPotionCount);

        Press("提升", "Q3", "服用");
        Assert.InRange(pet.Data.PArmor_a - armor, 8, 16);
        Press("Material", "Pet_1", "确定", "炼化");
        // Without the tick at Sure, refining is refused with a hint and the material stays.
        Assert.Contains("请勾选炼化!", stage.Texts());
        var (material, team) = (Client.Pet.GetPetList().Single(other => other != pet), new TeamInfo());
        // The material stands in a team and wears something, so that using it up must also clear
        // it from the team and bring up one more question.
        team.LoadPet(material);
        material.EquipmentId = Client.Pet.PetEquipDatas.Keys.First();
        Press("Sure", "炼化", "确定"); // what it wears is asked about
        Assert.Equal((null, 0), (team.PetToJson(), team.ActualCount));
        Assert.InRange(pet.Data.AttackRate - rate, 30, 60);
        Assert.Equal([pet], Client.Pet.GetPetList());
    }

    /// <summary>
    /// Foxes of level 2 leave one place free for a tiger of level 1, which therefore stands behind
    /// them until feeding raises it.
    /// </summary>
    [Fact]
    public void TheListFollowsThePetThatIsCaredForAndElseStaysWhereItWasScrolledTo()
    {
        while (Client.Pet.GetPetList().Count < Client.Pet.TotalGridCount - 1) Kennel.Give(Kennel.Fox, level: 2);
        Open(PetInfoBoardTab.Basic);
        var (list, newcomer) = (PetInfoBoard.instance!.content, Kennel.Give(Kennel.Tiger));
        GetPetBoard.Show(newcomer, Kennel.Egg);
        stage.Run(4);
        Press("确定");
        ShowPage(PetInfoBoardTab.Basic);
        Assert.True(IsInSight());

        Press("喂养", "使用"); // it moves up to the first place
        stage.Escape();
        stage.Run(0.5f);
        Assert.Equal((newcomer, true), (Client.Pet.GetPetList()[0], IsInSight()));

        // Scrolls to the far end, away from the current pet at the top. Changing the page must
        // then leave the list there and not jump back.
        list.Index = list.GetDataLength() - 1;
        stage.Run(0.5f);
        float scrolled = list.BarValue;
        ShowPage(PetInfoBoardTab.Washing);
        Assert.Equal((false, scrolled), (IsInSight(), list.BarValue));

        void ShowPage(PetInfoBoardTab page)
        {
            stage.Press(PetInfoBoard.instance!.TogItems[(int)page].Node);
            stage.Run(0.5f);
        }

        bool IsInSight()
        {
            // The cell's upper edge, measured from the top of the visible panel. With cells of
            // 100, the fourth pet and a BarValue of 250 it is 3 * 100 - 250 = 50, and the pet is
            // in sight if 150 still fits in the panel. One unit of slack on either side absorbs
            // rounding.
            float top = Client.Pet.GetPetList().IndexOf(newcomer) * list.cellHeight - list.BarValue;
            return top > -1 && top + list.cellHeight < list.PanelLength + 1;
        }
    }

    [Fact]
    public void WhoIsRaisedNextIsOfferedNoPetThatWasChosenForTheLast()
    {
        foreach (int kind in new[] { Kennel.Fox, Kennel.Tiger, Kennel.Dragon }) Kennel.Give(kind, level: 30);
        Open(PetInfoBoardTab.Basic);
        // Pet_1 is chosen as material for the first pet, then Switch changes who is raised. The
        // old choice must be dropped, so refining asks for a pet and all three remain.
        Press("喂养", "提升", "Material", "Pet_1", "确定", "Switch", "Pet_2", "确定", "Sure", "炼化");
        Assert.Contains("请选择宠物!", stage.Texts());
        Assert.Equal(3, Client.Pet.GetPetList().Count);
    }

    [Fact]
    public void AWildPetAloneIsNeitherGivenFruitsNorExchanged()
    {
        Kennel.Give(Kennel.Fox, PetStatus.Wild);
        Open(PetInfoBoardTab.Basic);
        CulturePetBoard.Show(isFeed: true);
        stage.Run(1);
        // A wild pet is refused fruit, and as there is no tamed one to change to, Switch is
        // refused as well. Neither press may leave the board.
        foreach (var (button, refusal) in new[] { ("使用", PetInfo.NotTamed), ("Switch", "还没有别的驯服过的宠物") })
        {
            stage.Press("F5");
            stage.Press(button);
            Assert.Contains(refusal, stage.Texts());
            Assert.Equal(UIType.Dialog_CulturePet, UI.Dialog.CurrentDialog);
        }
    }

    /// <summary>
    /// The VIP level rises after the pet was tired, so its recovery has to change pace midway.
    /// PetRestoreTime is read after the rise, and two of those spans pass. Client and server must
    /// then give the same energy, one below the maximum.
    /// </summary>
    [Fact]
    public void ATiredPetRecoversFasterFromANewVipLevelOn()
    {
        Rise(vip: 0);
        var pet = Kennel.Give(Kennel.Fox);
        Rise(vip: 14);
        clock.Time = clock.Time.AddSeconds(2 * Client.Pet.PetRestoreTime);
        int energy = 0;
        Client.DataPack.Ask("Kennel", "EnergyOf", [pet.Data.ID, pet.Index], Assert.True, reply => energy = reply[0].AsInt());
        stage.Run();
        Assert.Equal((energy, pet.Energy_Max - 1), (pet.PetEnergy.NowValue, energy));

        void Rise(int vip)
        {
            Client.DataPack.Ask("RandomPlay", "Rise", [RandomPlayActions.GrownLevel, vip], Assert.True, RandomPlay.RiseTo);
            stage.Run();
        }
    }

    [Fact]
    public void APetWithoutEnergyWinsNoExperience()
    {
        var pet = Kennel.Give(Kennel.Fox);
        var team = new TeamInfo();
        team.SetHero(8001, -1);
        team.SetPet(pet, -1);
        Client.Campaign.SaveTeam(team, Assert.True);
        // One point of energy is left, enough for the first win only. The server changes it, and
        // the client learns of it as the stage runs.
        Client.DataPack.Ask("Kennel", "Exhaust", [pet.Data.ID, pet.Index], Assert.True);
        stage.Run();
        int begun = pet.Level.Exp, first = Win(1001);
        Assert.True(first > begun);
        // Tuple parts are evaluated from left to right, so the second battle is over before the
        // energy is read. Its exp must equal that after the first.
        Assert.Equal((first, 0), (Win(1002), pet.PetEnergy.NowValue));

        int Win(int level)
        {
            Duels.Report(Client.Campaign[level]!.StartGame, isWon: true);
            return pet.Level.Exp;
        }
    }

    [Fact]
    public void WashingTamesAndKeepsTheHalfThatIsLeftOut()
    {
        var pet = Kennel.Give(Kennel.Fox, PetStatus.Wild);
        Open(PetInfoBoardTab.Washing);
        Press("洗 炼");
        // Washing only draws a result; the pet changes when the result is saved.
        Assert.True(pet.IsWild);
        Press("保 存");
        Assert.False(pet.IsWild);

        Assert.Equal("", pet.GetIcon().RatingSuffix); // steps are for heroes

        // Only the aptitudes are washed from here on, so the skills are the half that is left out.
        // The loop below washes again until the growth drawn is better than the pet's own.
        Press("只洗资质", "洗 炼");
        while (!pet.GetWashed()!.IsBetterIn(QualityType.Growth, pet)) Press("继续洗炼");
        Assert.True(UI.Dialog.Node.GetBelow<WashingContent>()!.situationAfter.quality.lines[^1].goBetter.IsActive);
        // Kept to show that the drawn result outlasts the visit to the skill page and the learning
        // there.
        float drawn = pet.GetWashed()!.Life_Max;
        stage.Press(PetInfoBoard.instance!.TogItems[0].Node);
        int skill = Client.Pet.NormalSKillDatas.First(offer => !pet.PetSkillIDs.Contains(offer.PetSkillID)).PetSkillID;
        int[] before = [.. pet.PetSkillIDs];
        Press("技能", "学习技能", $"Skill_{skill}", "学习", "确定");
        // Learning may push out an older skill. Only then does the message name it, so this part
        // is empty when nothing was forgotten.
        string forgotten = string.Concat(before.Except(pet.PetSkillIDs).Select(static id => $"，忘了{Client.Pet.GetSkill(id)!.Name}"));
        Assert.Contains($"学会了{Client.Pet.GetSkill(skill)!.Name}{forgotten}", stage.Texts());
        Assert.True(UI.Dialog.Node.AllBelow<LearnSkillItem>().First(row => row.Info.PetSkillID == skill).ObjLearned.Active);
        stage.Escape();
        Press("洗炼");
        // The result was drawn before the skill was learned, yet it must contain the skill, or
        // saving would take it away again.
        Assert.Contains(skill, pet.GetWashed()!.PetSkillIDs);
        Press("保 存");
        Assert.Equal((drawn, true), (pet.Life_Max, pet.PetSkillIDs.Contains(skill)));
    }

    [Fact]
    public void BothSidesOfAWashingShowTheEnergyThatThePetHasNow()
    {
        var pet = Kennel.Give(Kennel.Fox);
        Open(PetInfoBoardTab.Washing);
        Press("洗 炼");
        // The energy changes after the result was drawn, so a side that showed the value of that
        // moment would fail to read 37.
        pet.PetEnergy.SetValue(37, Client.System.NowTimeStamp);
        stage.Run(1.5f);
        Assert.Equal(2, stage.Texts().Count(static text => text == "37/100"));
    }

    [Fact]
    public void AmuletsAreBoughtComposedAndWornAndARefusalFreesTheDial()
    {
        var pet = Kennel.Give(Kennel.Fox);
        Open(PetInfoBoardTab.Basic);
        Press("Equip", "E4", "穿戴", "合符", "获取途径", "Star", "购买");
        stage.Escape();
        stage.Escape();
        // The bought star counts among the amulets, and none is left in the purse as an item.
        Assert.Equal((4, 2, 0), (pet.EquipmentId, Client.Pet.GetPetAmuletCount(41301), Purse.Of(41301)));

        // 10100 is the gold. It is gone without the screen knowing, so composing is refused and
        // all five amulets remain.
        Purse.TakeUnseen(10100);
        Press("Amulet_0", "Amulet_1", "合成");
        stage.Run(1);
        Assert.Equal(5, Client.Pet.GetAmuletInfos().Count);
        Purse.Set(10100, 1000);
        Press("Rules");
        stage.Escape();
        Press("合成"); // they still lie there
        stage.Run(1);
        Press("确定");
        // Composing uses up two amulets and makes one, 5 - 2 + 1 = 4, and costs the whole 1000
        // gold.
        Assert.Equal((4, 0), (Client.Pet.GetAmuletInfos().Count, Client.Me.Gold.Amount));

        stage.Escape();
        var amulet = Client.Pet.GetAmuletInfos()[0];
        Press("Amulet", "Amulet_0", "佩戴");
        Assert.Contains(amulet.Skills[0].PetSkillID, pet.PetSkillIDs);
        // A worn amulet leaves the list of free ones, and its skill counts among the pet's.
        Assert.DoesNotContain(amulet, Client.Pet.GetAmuletInfos());
    }

    [Theory, InlineData(typeof(PetAmuletBagDialog)), InlineData(typeof(PetAmuletComposingBoard))]
    public void ALongListOfAmuletsStaysWhereItWasScrolledTo(Type screen)
    {
        const int star = 41301;
        Kennel.Give(Kennel.Fox);
        // Twenty stars make the list long enough to be scrolled to 300. They have to be fetched as
        // amulets before the screen opens.
        Client.Item[star]!.QuickBuy(20, Assert.True);
        Client.Pet.GetAmuletInfo(star, Assert.True);
        stage.Run();
        ScreenSamples.Open(Screens.All.First(other => other.Class == screen));
        stage.Run(1);
        var list = ((AmuletChoice)UI.Dialog.CurrentScreen!).Content;
        list.BarValue = 300;
        stage.Run(0.5f);
        // Another screen opens above the list and closes again, and the position must survive
        // that.
        PetAmuletListDialog.Show();
        stage.Run(1);
        stage.Escape();
        stage.Run(1);
        Assert.Equal(300, list.BarValue);
    }

    [Fact]
    public void AnAmuletStaysChosenWhileAnotherIsBought()
    {
        var pet = Kennel.Give(Kennel.Fox);
        Open(PetInfoBoardTab.Basic);
        Press("Amulet", "Amulet_0");
        var chosen = Client.Pet.GetAmuletInfos()[0];
        Press("获取途径", "Star", "购买");
        stage.Escape();
        stage.Escape();
        // ID and Index can come back for another amulet, so the choice has to go by more than
        // these two.
        var fromTheWorkshop = new AmuletInfo { ID = chosen.ID, Index = chosen.Index }; // it takes the number of one that was used up
        Assert.False(UI.Dialog.Node.GetBelow<PetAmuletBagDialog>()!.IsBeingSelected(fromTheWorkshop));
        Press("佩戴");
        Assert.Equal(chosen.Skills, pet.AmuletInfo?.Skills);
        Assert.DoesNotContain(Client.Pet.GetAmuletInfos(), left => left.Identity == chosen.Identity);
    }

    /// <summary>
    /// Either word releases the senior pet. Without one the input is refused, and the fox that
    /// remains can't be released because it is the last.
    /// </summary>
    [Theory, InlineData("删除"), InlineData("ShanChu")]
    public void ASeniorPetGoesOnlyInWritingAndTheLastOneStays(string word)
    {
        Kennel.Give(Kennel.Dragon, level: 2);
        var fox = Kennel.Give(Kennel.Fox);
        Open(PetInfoBoardTab.Basic);
        Press("放生", "确定放生");
        Assert.Contains("输入内容有误！", stage.Texts());
        UI.Dialog.Node.GetBelow<FreePetDialog>()!.input.Text = word;
        Press("确定放生", "放生", "确定");
        Assert.Contains("这是最后一只宠物,无法释放", stage.Texts());
        Assert.Equal([fox], Client.Pet.GetPetList());

        PetInfoBoard.instance!.content.Index = 10;
        stage.Run(0.5f);
        Press("AddGrid", "x 20", "AddGrid", "x 25"); // the lock stays in sight
        // The two places cost 20 and 25 gems and the next would cost 31. The pet list had ten
        // places before.
        Assert.Equal((12, 31), (Client.Pet.TotalGridCount, Client.Pet.GridGemCost));

        Purse.Set(10200, 20_000);
        while (Client.Pet.CanBuyGrid)
        {
            Client.Pet.BuyGrid(0, Assert.True);
            // Each purchase has to come through before CanBuyGrid is asked again.
            stage.Run();
        }
        Open(PetInfoBoardTab.Basic);
        PetInfoBoard.instance.content.Index = 100;
        stage.Run(0.5f);
        Assert.Equal(100, Client.Pet.TotalGridCount);
        // At 100 places nothing more is for sale, so the list has no cell with the lock.
        Assert.DoesNotContain(Studio.Find<PetIconItem>(UI.Dialog.Node), static cell => cell.Node.Name == "AddGrid");
    }

    /// <summary>
    /// The fox is released while it stands in a saved defence team, and another fox is given at
    /// once. The team read back from the server must have no pet, neither the old fox nor the new
    /// one of the same kind.
    /// </summary>
    [Fact]
    public void ANewPetDoesntStandWhereAReleasedOneStood()
    {
        var (tiger, released) = (Kennel.Give(Kennel.Tiger), Kennel.Give(Kennel.Fox));
        var (team, kept) = (new TeamInfo(), new TeamInfo());
        team.LoadHero([Client.Me.GetMyHeros()[0].Data.ID]);
        team.LoadPet(released);
        Client.Arena.SaveDefenceTeam(team, 1, Assert.True);
        Client.Pet.Release(released, Assert.True);
        Kennel.Give(Kennel.Fox);
        Client.DataPack.Ask("Arena", "GetTeam", null, Assert.True, reply => kept.LoadPet(reply[1].OptObject()));
        stage.Run(0.1f);
        Assert.Equal((null, 2), (kept.PetInfo, Client.Pet.GetPetList().Count));
        Assert.Contains(tiger, Client.Pet.GetPetList());
    }

    /// <summary>
    /// Runs a second so that the page is in place before buttons on it are pressed.
    /// </summary>
    void Open(PetInfoBoardTab tab)
    {
        PetInfoBoard.Show(tab);
        stage.Run(1);
    }

    /// <summary>
    /// Presses in the given order, as a later button may be on a screen that an earlier one opens.
    /// A name is either the text on a button or the name of its node.
    /// </summary>
    void Press(params string[] buttons)
    {
        foreach (string button in buttons) stage.Press(button);
    }

    [Fact]
    public void ABoughtAmuletIsThereAlsoWhenTheFirstLookForItIsRefused()
    {
        int asked = 0;
        // Only GetAmuletInfo requests are counted, because the name is tested first, and only the
        // first of them is refused. asked therefore ends at 2 when the client has asked once more.
        _ = new Refusals(pack => pack.A == "GetAmuletInfo" && asked++ == 0);
        PetAmuletListDialog.Show();
        stage.Run(1);
        var dialog = (PetAmuletListDialog)UI.Dialog.CurrentScreen!;
        int kind = dialog.AmuletListItems[0].data!.ID;
        int held = Client.Pet.GetPetAmuletCount(kind);
        dialog.ShowSources(0);
        stage.Run(1);
        stage.Press(stage.Find("Offer").Find("CinnabarButton")!);
        // Leaves time for the refused request to be made again.
        stage.Run(6);
        Assert.Equal((2, held + 1), (asked, Client.Pet.GetPetAmuletCount(kind)));
        // The number stands between tags in the text, so with none held before, the search is for
        // ">1<", which 11 or 21 would not match.
        Assert.Contains(stage.Texts(), text => text.StartsWith("拥有") && text.Contains($">{held + 1}<"));
    }
}
