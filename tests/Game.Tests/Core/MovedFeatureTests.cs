using Game.Tests.Ui;
using GameClient;
using Realm.Actions;

namespace Game.Tests.Core;

/// <summary>Some features have moved to later levels. What somebody already had isn't taken back.</summary>
public sealed class MovedFeatureTests
{
    const int OldLevel = 50;

    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhoHadAFeatureBeforeItMovedKeepsIt(bool isVeteran)
    {
        using var stage = new SignedInStage(Account.New);
        Client.DataPack.Ask("EarlyPlayer", "Become", [OldLevel, isVeteran], Assert.True);
        stage.Run();
        stage.Return();
        bool isGranted = false;
        Client.PinnacleArena.RefreshInfo(answer => isGranted = answer);
        stage.Run();
        Assert.Equal((isVeteran, isVeteran), (Client.FuncMgr.GetFunc("PinnacleArena")!.Unlocked, isGranted));
    }
}

sealed class EarlyPlayerActions : ModuleActions
{
    public void Become(int level, bool isVeteran) => (Me.Profile.Level, Me.Profile.HasLateFeatures) = (level, !isVeteran);
}
