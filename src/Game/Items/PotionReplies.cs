namespace GameClient;

/// <summary>After a hero or a pet has drunk.</summary>
public sealed record ExpPotionReply(int Exp, int PotionsLeft, int Level) : ServerReply;

/// <summary>After a potion that brings some of what comes back by itself, such as stamina.</summary>
/// <param name="RestoreStart">Since when it comes back.</param>
public sealed record PotionReply(int Value, long RestoreStart, int PotionsLeft) : ServerReply;

/// <summary>After buying some of the same.</summary>
public sealed record RefillReply(int TodayBuyTimes, int Gem, int Value, long RestoreStart) : ServerReply;
