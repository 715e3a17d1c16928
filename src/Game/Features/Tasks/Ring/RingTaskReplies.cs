/*
 * Carries what a claimed reward brings back: counters, item rows, next ring.
 */
namespace GameClient;

public sealed record RingRewardReply(int TodayCount, int WeekCount, JArray Rows, JObject NextRing) : ServerReply;
