using OrvPlugin.Data.SQLite;

namespace GameClient;

public class RewardBox(SqlReader row) : ItemData(row)
{
    public const int MostAtOnce = 999;

    public override void OnUse(int amount, object[] args, Action<bool>? onDone) => Open("UseRewardBox", amount, onDone);

    /// <summary>Shows what was in it.</summary>
    protected void Open(string action, int parameter, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", action, [ID, parameter], onDone, (BoxReply reply) =>
        {
            List<RewardItemInfo> rewards = [.. reply.Found.Select(static item => new RewardItemInfo(item.AsArray()))];
            Client.Bag.ApplyItemAmount(reply.Rows, rewards);
            GetItemDialog.Show(Name, rewards);
            SetAmount(reply.BoxesLeft);
        });
}

/// <summary>A box from which the player takes one thing; the first argument of its use is the place of the choice.</summary>
public sealed class MultiChoiceRewardBox(SqlReader row) : RewardBox(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone)
    {
        if (amount == 1 && args is [int choice, ..] && choice >= 0) Open("UseMultiChoiceRewardBox", choice, onDone);
        else onDone?.Invoke(false);
    }
}
