using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>The main screen's way to the world map.</summary>
public sealed class AdventureWorldName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Campaign.GetFunc(CampaignType.Normal);

    public override void Show()
    {
        UIInfo.IsTasking = false;
        AdventureWorldBoard.Show();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowAs("西行", "icons/feature/westward");
        Node.Tag = FocusManager.MainAction; // what there is to do for players whose story is told
    }
}

/// <summary>Walks the player to the guide who knows the way to every chapter.</summary>
public sealed class AdventureName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Campaign.GetFunc();

    public override void Show()
    {
        UIInfo.IsTasking = false;
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Adventure);
    }
}

/// <summary>Walks the player to the keeper of the trials.</summary>
public sealed class PVEName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.FuncMgr.GetFunc("PVE");

    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.PVE);
}
