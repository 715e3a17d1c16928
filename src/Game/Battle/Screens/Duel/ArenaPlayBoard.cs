/*
 * Gives the shared duel board its own layout and a way to open it.
 */
namespace GameUI;

public sealed class ArenaPlayBoard : DuelPlayBoard
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_ArenaPlay, ["UI/Dialog/Arena/ArenaPlayBoard"]) { SortIndex = 0 };

    public static void Show() => UI.Dialog.ShowUI<ArenaPlayBoard>(ThisInfo);
}
