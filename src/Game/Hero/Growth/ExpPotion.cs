using OrvPlugin.Data.SQLite;
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>
/// Gives a hero experience, at once. What is used for one hero meanwhile goes to the server in one request, when the screen
/// releases what waits.
/// </summary>
public sealed class ExpPotion(SqlReader row) : ItemData(row)
{
    readonly Dictionary<PackItem, Action<bool>> unanswered = []; // of this potion, each with what hears the answer

    /// <summary>
    /// Uses some for the hero in args, but none that it can't take any more. What sends no request of its own doesn't call onDone.
    /// </summary>
    public override void OnUse(int amount, object[] args, Action<bool>? onDone)
    {
        if (args is not [HeroInfo { Level: { IsMaxExp: false } level } hero, ..]) return;
        int missing = Math.Max(1, level.GetExpByLevel(level.MaxLevel) - level.Exp); // the last level is reached, but holds no experience
        amount = Math.Min(amount, (int)MathF.Ceiling(missing / (float)ItemParam));
        var steps = this.StepAhead(-amount) + level.StepAhead(amount * ItemParam);

        if (unanswered.Keys.FirstOrDefault(request => request.SendTimes == 0 && request.P![1].AsInt() == hero.Data.ID) is { } waiting)
        {
            waiting.P![2] = waiting.P[2].AsInt() + amount;
            unanswered[waiting] += steps;
            return;
        }
        var request = new PackItem { M = "Bag", A = "UseExpPotion", P = [ID, hero.Data.ID, amount], NotAutoSend = true, OnDone = onDone };
        request.CallBack = pack => OnAnswer(pack, level);
        unanswered.Add(request, steps);
        Client.DataPack.AddPack(request);
    }

    void OnAnswer(PackItem pack, HeroLevel level)
    {
        unanswered.Remove(pack, out var steps);
        steps!(pack.Success);
        if (!pack.Success) return;
        var reply = ServerReply.Read<ExpPotionReply>(pack.Msg);
        level.SetValue(reply.Level, reply.Exp);
        SetAmount(reply.PotionsLeft);
        Client.EventMgr.Send(new ExpPotionUsed(ID, pack.P![2].AsInt(), pack.P[1].AsInt()));
    }
}
