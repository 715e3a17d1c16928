/*
 * Declares the happening of a sign, told under two sign-in events.
 */
namespace GameClient;

[Tells(EventEnum.Player_SignIn, EventEnum.Week_SignIn)]
public sealed record SignedIn(bool IsPaid, bool IsDoubled) : Happening;
