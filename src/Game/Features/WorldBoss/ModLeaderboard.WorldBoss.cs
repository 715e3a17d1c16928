namespace GameClient;

public sealed partial class ModLeaderboard
{
    /// <summary>Answers with when the open or last field began, that field, which takes its damage from the reply, and its best.</summary>
    public void GetWorldBossLeaderBoard(Action<bool, long, WorldBossInfo?, List<IPlayerLeader>?> onDone) =>
        Client.DataPack.Ask("WorldBoss", "GetLeaderBoard", null, isDone => { if (!isDone) onDone(false, 0, null, null); }, reply =>
        {
            var field = Client.WorldBoss[reply[0].AsInt()];
            if (field is not null)
                (field.TotalDamage, field.MyDamage, field.Ranking) = (reply[2].AsLong(), reply[3].AsLong(), reply[4].AsInt());
            onDone(true, reply[1].AsLong(), field, [.. BossLeaderPlayer.ReadAll<WorldBossLeaderInfo>(reply[5])]);
        });
}
