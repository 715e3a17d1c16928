using Engine;
using GameClient;
using GameUI;

namespace Bench;

/// <summary>The tower's board half way up, scrolled up and down past its filmed keepers.</summary>
sealed class DrawnTowerRow() : DrawnRow("the tower's board", Menu)
{
    const int FramesOneWay = 120, Step = 6;

    protected override void Open(World world)
    {
        Client.ExpTower.InitInfo(new() { ["ExpTower"] = new OrvPlugin.Data.Json.JObject { ["CurrentTower"] = 18 } });
        ExpTowerMainBoard.Show();
    }

    protected override void Play(int frame) =>
        ((ExpTowerMainBoard)UI.Dialog.CurrentScreen!).floors.BarValue += frame / FramesOneWay % 2 == 0 ? Step : -Step;
}
