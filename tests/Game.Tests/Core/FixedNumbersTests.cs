namespace Game.Tests.Core;

public sealed class FixedNumbersTests
{
    // Servers, scripts and saved data know these numbers.
    [Fact]
    public void NumbersOfEventsAndScreensStay()
    {
        Assert.Equal((12, 154, 268),
            ((int)EventEnum.System_NewFuncUnlocked, (int)EventEnum.Guild_OnMemberLeave, (int)EventEnum.PaySuccess));
        Assert.Equal((19, 210, 359), ((int)UIType.Load_Login, (int)UIType.Dialog_ExclusiveEquipUpgrade, (int)UIType.dialog_QRCode));
    }

    // Their numbers are kept for whoever knows them, but nothing is left behind them.
    static readonly UIType[] withoutScreen =
    [
        UIType.None,
        // A mode that never opened.
        UIType.Menu_MeleePVPRoom, UIType.Menu_MeleePVPTeam, UIType.Dialog_MeleePVPBoard, UIType.Dialog_PVPRule, UIType.Dialog_MeleePVPLog,
        // Those that others have taken the place of: the main screen, the hero's pages, the task's tip, ...
        UIType.Menu_Adventure, UIType.Dialog_MailList, UIType.Dialog_MoneyTree, UIType.Dialog_HeroListDialog, UIType.Dialog_SetMainSkill,
        UIType.Dialog_AddHeroExp, UIType.Menu_Synthesis, UIType.Menu_ArenaEnter, UIType.Dialog_PinnacleArenaDamage,
        UIType.Dialog_DamageRankingBoard, UIType.Dialog_PetPropReceive, UIType.Dialog_CityPlayerInfo, UIType.Dialog_ChangeDecalaration,
        UIType.Tip_RingTaskCollection, UIType.Tip_LoginInTip, UIType.Load_WaveFX,
    ];

    [Fact]
    public void EveryOtherIdentifierHasItsScreen()
    {
        Screens.Add(typeof(MiniGame.LittleGameBoard).Assembly);
        var screens = Screens.All.Select(static screen => screen.Info.Type).ToHashSet();
        Assert.Equal(withoutScreen.Order(), Enum.GetValues<UIType>().Where(type => !screens.Contains(type)).Order());
    }

    [Fact]
    public void TheFirstScreenOfATypeStaysRegistered()
    {
        const UIType unused = (UIType)9999; // the game's own screens may be registered by now
        var first = new BaseUIInfo(unused, ["UI/Dialog/Sell"]);
        var second = new BaseUIInfo(unused, ["UI/Dialog/Other"], 0, true, false);
        Assert.Same(first, BaseUIInfo.Get(unused));
        Assert.Equal((-1, 0, true), (first.SortIndex, second.SortIndex, second.IsChangeStack));
    }
}
