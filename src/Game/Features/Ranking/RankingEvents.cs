/*
 * Announces, as Player_TitleRob, which board's title was taken and at which place.
 */
namespace GameClient;

[Tells(EventEnum.Player_TitleRob)]
public sealed record TitleTaken(TitleRobType Type, int Place) : Happening;
