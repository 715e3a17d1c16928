/*
 * Tells listeners how a mine battle ended; Operation holds a MineOperationType as int.
 */
namespace GameClient;

[Tells(EventEnum.Game_Mine_End)]
public sealed record MineFightEnded(bool IsWon, int Operation) : Happening;
