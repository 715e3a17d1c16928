namespace GameClient;

// What it asks the server for. Worn pieces are named by their hero and place, others by their number and index.
public sealed partial class EquipIntensifier
{
    public void Intensify(Action<bool>? onDone)
    {
        if (GetIntensifyState() != EquipIntensifyState.OK)
        {
            onDone?.Invoke(false);
            return;
        }
        EquipInfo[] fed = [.. useEquip];
        var pieces = JArray.From(fed, static piece => new JArray { piece.Data.ID, piece.Index });
        Ask(target.IsBind ? "IntensifyEquip" : "Intensify", [CountItems(), pieces], onDone, values =>
        {
            foreach (var piece in fed) Client.Equip.RemoveInfo(piece);
            TakeExp(ServerReply.Read<IntensifyReply>(values));
        });
    }

    /// <summary>Feeds it items for so many levels and lets it grow to the last of them, at once.</summary>
    public void Raise(IReadOnlyDictionary<ItemData, int> items, int levels, Action<bool>? onDone)
    {
        var goods = JArray.From(items, static item => new JArray { item.Key.ID, item.Value });
        Ask("RaiseEquip", [goods, levels], onDone, values =>
        {
            var reply = ServerReply.Read<RaiseReply>(values);
            target.EnhantLevel = NowInfo.EnhantLevel = reply.Level;
            TakeExp(new(reply.Exp, reply.Gold, reply.Rows));
        });
    }

    /// <summary>Lets the piece grow to the level that its experience has reached.</summary>
    public void Break(Action<bool>? onDone) => AskForStones("Break", target.BreakStones, onDone, level =>
    {
        if (level <= target.Level.MaxLevel) target.EnhantLevel = NowInfo.EnhantLevel = level;
    });

    /// <summary>Raises the quality of a piece that has reached its highest level.</summary>
    public void Upgrade(Action<bool>? onDone) => AskForStones("Upgrade", target.UpgradeStones, onDone, rating =>
    {
        if (rating > target.Data.MaxRating) return;
        foreach (var piece in new[] { target, NowInfo })
        {
            piece.Rating = rating;
            piece.Level.ChangRating(rating);
        }
    });

    void TakeExp(IntensifyReply reply)
    {
        int oldLevel = target.Level;
        target.Level.SetExp(reply.Exp);
        NowInfo.Level.SetValue(target.Level);
        Client.Me.Gold.SetAmount(reply.Gold);
        Client.Bag.ApplyItemAmount(reply.Rows, null);
        StartOver();
        if (target.Level != oldLevel)
            Client.EventMgr.Send(new EquipmentIntensified(target.Data.ID, target.Index, oldLevel, target.Level.Level));
    }

    void AskForStones(string action, ItemAmount? stones, Action<bool>? onDone, Action<int> apply)
    {
        if (stones is null)
        {
            onDone?.Invoke(false);
            return;
        }
        Ask(action, [new JArray { new JArray { stones.Data.ID, stones.Amount } }], onDone, reply =>
        {
            apply(reply[0].AsInt());
            Client.Bag.ApplyItemAmount(reply[1].GetArray(), null); // the stones are gone, whatever became of the piece
        });
    }

    void Ask(string action, JArray parameters, Action<bool>? onDone, Action<JArray> onSuccess)
    {
        JArray name = target.Hero is { } hero ? [hero.Data.ID, target.Data.EqIndex] : [target.Data.ID, target.Index];
        name.AddRange(parameters);
        Client.DataPack.Ask(target.IsBind ? "Hero" : "Equip", action, name, onDone, reply =>
        {
            onSuccess(reply);
            target.Hero?.CalcProperty();
        });
    }

    // Items of one kind that were chosen one after the other go together.
    JArray CountItems()
    {
        var counted = new List<(int Item, int Count)>();
        foreach (var item in usedMat)
            if (counted.Count > 0 && counted[^1].Item == item.ID) counted[^1] = (item.ID, counted[^1].Count + 1);
            else counted.Add((item.ID, 1));
        return JArray.From(counted, static entry => new JArray { entry.Item, entry.Count });
    }
}
