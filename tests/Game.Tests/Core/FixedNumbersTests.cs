using GameClient;
using GameUI;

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
