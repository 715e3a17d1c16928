namespace Realm.Modules;

/// <summary>The bonuses that the player's account gives in every battle.</summary>
sealed class BuffActions : ModuleActions
{
    /// <summary>Gives all of them. There is only one kind, that of VIP levels.</summary>
    public JArray UpdateBuff(BuffType type)
    {
        Check(type == BuffType.VIP, "没有这种增益");
        Refresh();
        return [Me.List("Buff").Copy()];
    }

    /// <summary>Takes them from the VIP level: "101|1,102|3" are skills with their levels.</summary>
    internal void Refresh()
    {
        var buffs = Me.List("Buff");
        buffs.Clear();
        if (!HasOpened("Buff.VipBuff")) return;
        foreach (string buff in Tables.Reached<PlayerRows.VIP>(Me.Profile.VipLevel).Buff?.Split(',',
            StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            int[] parts = buff.Numbers<int>();
            buffs.Add(new JObject { ["ID"] = parts[0], ["Level"] = parts[1] });
        }
    }
}
