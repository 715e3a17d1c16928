/*
 * Tests the conquest from the board to the battle and back: winning and chests, life that carries
 * over between fights, resets, and results that cross with a lost line. Each test starts signed in
 * with trained heroes; March takes the steps that need no screen, and PlayedLevel runs the
 * battles. The client holds a copy of the state that the realm keeps, so several tests drop it
 * with ResetInfo and fetch it again to see what was really saved.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using Game.Tests.State;

namespace Game.Tests.Features;

public sealed class ConquestTests : IDisposable
{
    readonly SignedInStage stage = new();

    /// <summary>
    /// The stage is a field and so is signed in before this runs, which the request to the realm
    /// needs.
    /// </summary>
    public ConquestTests() => March.Train();

    public void Dispose() => stage.Dispose();

    static ConquestBoard Board => UI.Dialog.GetBaseUI<ConquestBoard>(UIType.Menu_Conquest)!;

    [Fact]
    public void FromTheCityAStageIsWonItsChestOpenedOnceAndTheWayLeadsOnAndBack()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        int coins = Client.Me.ConquestCoin.Amount;
        Press("远征");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Conquest, "the board");
        // Before the win the chest only tells what it takes to open it.
        Press("Chest");
        Assert.Contains("通关当前关卡即可获得丰厚奖励", stage.Texts());
        Press("挑 战");
        stage.Run(1);
        PlayedLevel.Enter(() => Press("开始战斗"));
        Assert.Contains("第一层", stage.Texts());
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_ArenaVictory, PlayedLevel.KillEnemies);
        stage.Run(3);
        stage.Escape();
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Conquest && !LoadingBar.IsShowing, "the board again");

        stage.Press("Chest"); // it opens by itself, and only once
        stage.Run(3);
        Assert.Contains("登仙台奖励", stage.Texts());
        Assert.DoesNotContain("没有可领取的奖励", stage.Texts());
        // The first chest adds 60 coins. The press on a chest that is opening by itself must
        // neither pay again nor complain.
        Assert.Equal(coins + 60, Client.Me.ConquestCoin.Amount);
        stage.Escape();
        UntilAt("第二重");
        Press("Prev");
        UntilAt("第一重");
        // A stage that is already done can be looked at, but not fought again.
        Assert.False(Board.butStart.Active);
        Press("Next");
        UntilAt("第二重");
        stage.Escape();
        stage.UntilStandingIn(PortalEnum.ZhuCheng);
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void WoundsAndDeathsOfBothSidesOutlastALostFightAndAreInTheNext()
    {
        March.SetOut();
        March.Enter();
        var (fallen, hurt) = (Game.Hero.HeroList[0]!, Game.Hero.HeroList[1]!);
        int fallenID = fallen.c.heroInfo!.Data.ID;
        stage.Run(0.1f);
        PlayedLevel.Kill(fallen);
        PlayedLevel.Kill(Game.ArenaEnemy.arenaEnemies[0]!);
        // With the leader dead, control has passed to the second hero.
        Assert.True(hurt.isControled);
        SetLife(hurt, 0.25f);
        SetLife(Game.ArenaEnemy.arenaEnemies[1]!, 0.5f);
        stage.Escape();
        Assert.DoesNotContain("重新挑战", stage.Texts());
        stage.Press("放弃战斗");
        stage.Press("确定");
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Defeat);
        Client.Game.CloseMap();

        var team = Client.Conquest.Team;
        // Forgets the client's copy, so that the wounds below can only come from the realm. The
        // team is put back by hand, still with the fallen hero in it.
        Client.Conquest.ResetInfo();
        March.Done(Client.Conquest.RefreshInfo);
        Client.Conquest.SetTeam(team);
        // The start is refused because of the fallen hero, who is then out of the battle team and
        // last in the list to choose from.
        March.Stage.StartGame(Assert.False);
        stage.Run();
        Assert.False(Client.Conquest.GetBattleTeam().IsInTeam(fallenID));
        Assert.Equal(fallenID, new ConquestPreparation().Heroes[^1].Data.ID);
        March.Enter();
        // A dead holder leaves the place empty, so the wounded one is still at index 1. The heroes
        // close up instead: the hurt one now stands at 0.
        Assert.Null(Game.ArenaEnemy.arenaEnemies[0]);
        Assert.Equal(0.25, Game.Hero.HeroList[0]!.characterHealth.LifeFraction, 0.03);
        Assert.Equal(0.5, Game.ArenaEnemy.arenaEnemies[1]!.characterHealth.LifeFraction, 0.03);

        PlayedLevel.Until(static () => March.Stage.CanGetReward, PlayedLevel.KillEnemies);
        // Went in with a quarter of the life, and the potion after the win lifts it to between 0.3
        // and 0.4.
        Assert.InRange(Client.Conquest.Team.Leader!.ConquestLife, 0.3f, 0.4f); // the potion
    }

    [Fact]
    public void AFightThatBreaksOffChangesNothing()
    {
        March.SetOut();
        var team = Client.Conquest.Team;
        March.Enter();
        PlayedLevel.Kill(Game.Hero.HeroList[0]!);
        PlayedLevel.Kill(Game.ArenaEnemy.arenaEnemies[0]!);
        // The map closes without a result, so neither death may have been saved.
        Client.Game.CloseMap(); // as when another window signs in
        Client.Conquest.ResetInfo();
        March.Done(Client.Conquest.RefreshInfo);
        Assert.True(Client.Conquest.IsUntouched);
        Client.Conquest.SetTeam(team);
        March.Enter();
        Assert.Equal((1, 1), (LifeOf(Game.Hero.HeroList[0]!), LifeOf(Game.ArenaEnemy.arenaEnemies[0]!)));

        static float LifeOf(CharacterCom fighter) => fighter.characterHealth.LifeFraction;
    }

    [Fact]
    public void WhereHealersHaveFallenTheLastOneStepsForward()
    {
        stage.Run();
        // Makes healers the weakest by far, so that strength alone would never bring one into the
        // first places.
        foreach (var hero in Client.Me.GetMyHeros()) hero.BattlePoint = hero.Data.Heals ? 1 : 1000;
        var healers = Client.Conquest.GetAvailableHeros(false).FindAll(static hero => hero.Data.Heals);
        // All healers but the last are dead, and that one must be among those who fit into the
        // team.
        foreach (var fallen in healers.SkipLast(1)) Client.Conquest.SetHeroLife(fallen.Data.ID, 0);
        Assert.Contains(healers[^1], new ConquestPreparation().Volunteers.Take(Client.Game.OpenTeamPlaces));
    }

    [Fact]
    public void AHaloThatRaisesLifeHealsNoOldWounds()
    {
        March.SetOut([Fight.Fighter(8027), Fight.Fighter(8001)]);
        Client.Conquest.SetHeroLife(8001, 0.4f);
        March.Enter();
        var wounded = Game.Hero.Party.Single(static hero => hero.c.heroInfo!.Data.ID == 8001).characterHealth;
        // Makes sure that the halo really works, or the next check would prove nothing.
        Assert.True(wounded.HPMax > wounded.originHPMax);
        // The share of life stays, not the missing points: 400 of 1000 becomes 480 of 1200, not
        // 600.
        Assert.Equal(0.4f, wounded.LifeFraction, 0.001f);
    }

    [Fact]
    public void AStageWhoseLastHolderFellInALostFightIsWonAtOnce()
    {
        March.SetOut();
        // Takes the whole life of the enemy side before the battle, which must then end in victory
        // without a blow.
        March.Stage.EnemyPlayer.SetDamage(1);
        March.Enter();
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_ArenaVictory);
        Assert.True(March.Stage.CanGetReward);
    }

    [Fact]
    public void WhoFallsAfterTheLastHolderNoLongerLosesTheStage()
    {
        March.FellTheHolders();
        // Goes through a copy of the party, so that a death may change the party during the loop.
        foreach (var hero in Game.Hero.Party.ToList()) PlayedLevel.Kill(hero);
        // Waits for either ending, so a wrong one fails at the next line instead of running out of
        // time.
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu is UIType.Menu_ArenaVictory or UIType.Menu_Defeat);
        Assert.Equal(UIType.Menu_ArenaVictory, UI.Dialog.CurrentMenu);
    }

    [Fact]
    public void TheLastStageStaysUntilAResetAndResetsRunOut()
    {
        March.SetOut();
        March.ComeTo(Client.Conquest.ConquestCount);
        March.Pass();
        March.GoOn();
        ConquestBoard.Show();
        stage.Run(1);
        Assert.Equal((false, false), (Board.butStart.Active, Board.sprNextButton.Active));
        // Counts down to 0 inclusive, which is one try more than there are resets: with a limit of
        // 2 it runs three times, and the last try is refused.
        for (int left = Client.Conquest.ResetLimit; left >= 0; left--)
        {
            // A reset is only granted when something has happened, so each round needs a fresh
            // wound.
            Wound();
            Press("重置");
            Press("确定");
            UntilAt("第一重");
        }
        stage.Run(1);
        Assert.Contains("重置次数不足", stage.Texts()); // no VIP level has more
        Assert.Equal((0, true), (Client.Conquest.RemainResetTimes, Board.butStart.Active));
    }

    [Fact]
    public void BeforeTheFirstFightNoResetIsUsedUp()
    {
        March.SetOut();
        ConquestBoard.Show();
        Press("重置");
        Assert.Contains("还没打过一场，不必重置", stage.Texts());
        Wound();
        Press("重置");
        Press("确定");
        stage.Until(static () => Client.Conquest.TodayResetTimes == 1, "the reset");
        // The wound of one half is healed by the reset.
        Assert.Equal(1, Client.Conquest.GetHeroLife(8001));
    }

    [Fact]
    public void AWinWhoseResultWentWithTheLineCountsAtTheNextLogin()
    {
        var pet = Kennel.Give(Kennel.Fox);
        // Heroes at the highest level could gain nothing, and the comparison of gains below would
        // lose its worth.
        March.SetOut(Client.Me.GetMyHeros().Where(static hero => !hero.Level.IsMaxLevel), pet);
        var team = Client.Conquest.Team.GetIDList();
        // Tells the realm that the fight has begun, without loading a map, since a win counts only
        // for a fight that it knows of.
        March.Done(onDone => Client.DataPack.Ask("Conquest", "Start", [1, new JArray(team), pet.ToJson()], onDone));
        stage.CutTheLine();
        // Won while the line is cut, so the result has to wait for the next login.
        March.Stage.GameWin(null);
        stage.Return();
        March.Done(Client.Conquest.RefreshInfo);
        Assert.True(March.Stage.CanGetReward);
        Assert.All(team.OfType<int>(), static hero => Assert.Equal(1, Client.Conquest.GetHeroLife(hero)));
        string[] gained = Read();
        stage.Return();
        // The second login must not hand in the same win again, which would show as more
        // experience or progress.
        Assert.Equal(gained, Read());

        static string[] Read() => [.. new RandomHeroes().Describe(), .. new RandomPets().Describe(), .. new RandomTasks().Describe()];
    }

    [Fact]
    public void AWinDuringWhichTheLineIsLostCountsOnce()
    {
        March.SetOut();
        int ends = 0;
        // Counts the endings that the client announces; sending the result again over the new
        // connection must not add a second.
        Client.EventMgr.AddSysListener((DuelEnded _) => ends++);
        March.Done(onDone => Client.DataPack.Ask("Conquest", "Start",
            [1, new JArray(Client.Conquest.Team.GetIDList()), new JObject()], onDone));
        bool isSynced = false;
        Client.EventMgr.AddSysListener(EventEnum.System_Synced, (_, _) => isSynced = true);
        stage.CutTheLine();
        March.Stage.GameWin(null);
        stage.Until(() => isSynced, "the new connection");
        Assert.Equal((1, true), (ends, March.Stage.CanGetReward));
    }

    [Fact]
    public void WhoHasLostEverybodyIsOfferedAResetInsteadOfAnEmptyTeam()
    {
        March.SetOut();
        foreach (var hero in Client.Me.GetMyHeros()) Client.Conquest.SetHeroLife(hero.Data.ID, 0);
        ConquestBoard.Show();
        // With every hero at no life, the challenge leads to the question about a reset, and
        // agreeing uses one up.
        Press("挑 战");
        Press("确定");
        stage.Until(static () => Client.Conquest.TodayResetTimes == 1, "the reset");
        Assert.Equal(1, Client.Conquest.GetHeroLife(8001));
    }

    [Fact]
    public void AMarchThatWentFartherThanTheRoadDoesTodayBeginsAnew()
    {
        // Leaves the realm with a saved road of nine rivals. The refresh in SetOut must then
        // answer with the first stage, not yet won.
        Client.DataPack.Ask("March", "GoTooFar", null, Assert.True);
        March.SetOut();
        Assert.Equal((1, ConquestState.UnPass), (March.Stage.Data.MapID, March.Stage.State));
        // The new road has to be playable too; Pass itself asserts that the realm accepts the win.
        March.Pass();
    }

    [Fact]
    public void WhoHadComeToTheEndGoesOnWhenTheRoadHasBecomeLonger()
    {
        March.SetOut();
        March.Pass();
        // Marks the whole march as finished after just one stage. On the longer road of today that
        // has to lead on to stage 2.
        Client.DataPack.Ask("March", "ComeToTheEnd", null, Assert.True);
        Client.Conquest.ResetInfo();
        March.Done(Client.Conquest.RefreshInfo);
        Assert.Equal((2, ConquestState.UnPass), (March.Stage.Data.MapID, March.Stage.State));
    }

    [Fact]
    public void AFightThatBeganBeforeAResetDoesNotCountAfterIt()
    {
        March.SetOut();
        var team = Client.Conquest.Team;
        // This fight belongs to the march before the reset, so its win is refused afterwards and
        // the first stage stays open.
        Client.DataPack.Ask("Conquest", "Start", [1, new JArray(team.GetIDList()), new JObject()], Assert.True);
        March.Done(Client.Conquest.ResetConquest);
        Client.Conquest.SetTeam(team);
        March.Stage.GameWin(Assert.False);
        stage.Run();
        Assert.Equal(ConquestState.UnPass, March.Stage.State);
    }

    static void Wound()
    {
        // Wounds one hero and redraws the board, which makes the conquest count as begun, so that
        // a reset is worth something.
        Client.Conquest.SetHeroLife(8001, 0.5f);
        Board.ShowCurrent();
    }

    static void SetLife(CharacterCom fighter, float share) => fighter.characterHealth.SetHPSafe(fighter.characterHealth.HPMax * share);

    /// <summary>
    /// The label alone is not enough: the stage must also be active, as the board hides it on the
    /// way to another one.
    /// </summary>
    void UntilAt(string words) => stage.Until(() => Board.goStage.Active && Board.labLevel.Text == words, words);

    void Press(string what)
    {
        // Gives the screen a second to finish opening or moving before the press.
        stage.Run(1);
        stage.Press(what);
    }
}
