using System.Globalization;
using OrvPlugin.Data.SQLite;

namespace GameClient;

// Items that are something else than they look: what a reply says of them changes the player, not the bag.

/// <summary>Experience: [number, experience, level, stamina, since when it restores].</summary>
public sealed class RewardPlayerExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        Client.Me.Level.SetValue(arr[2].AsInt(), arr[1].AsInt());
        Client.Me.Stamina.SetValue(arr[3].AsInt(), arr[4].AsLong());
        if (arr.Count > 6) Client.Me.Level.setAdvancedValue(arr[5].AsInt(), arr[6].AsInt());
    }
}

/// <summary>Stamina: [number, stamina, since when it restores].</summary>
public sealed class RewardStamina(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => Client.Me.Stamina.SetValue(arr[1].AsInt(), arr[2].AsLong());
}

/// <summary>Equipment: [number, not used, how many].</summary>
public sealed class RewardEquip(SqlReader row) : ItemData(row)
{
    public EquipData? Equip => Client.Equip[ItemParam];

    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        if (Equip is { } equip)
            for (int i = arr[2].AsInt(); i > 0; i--) Client.Equip.AddInfo(new(equip, Rating, 0, 0));
        else Log.Error($"RewardEquip::Sync() equip {ItemParam} not exist !");
    }

    public override string GetDescription() => Equip is { } equip ? $"{equip.MinAttr.Attr}{equip.MinAttr.Buff}" : Description;
}

/// <summary>Artifacts: [number, not used, artifacts].</summary>
public sealed class RewardArtifact(SqlReader row) : ItemData(row)
{
    public ArtifactData? Artifact => Client.Artifact[ItemParam];

    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        if (Artifact is null) Log.Error($"RewardArtifact::Sync() artifact {ItemParam} not exsit !");
        else foreach (var json in arr[2].OptArray()) Client.Artifact.AddInfo(new(json.AsObject(), json["Index"].AsInt()));
    }

    public override string GetDescription()
    {
        if (Artifact is not { } artifact || artifact.IsMat) return Artifact?.Description ?? Description;
        var attr = artifact.BaseAttr;
        var lines = new[]
        {
            ("生命值", attr.Life), ("物理攻击", attr.PAttack), ("法术攻击", attr.MAttack), ("物理护甲", attr.PArmor), ("法术护甲", attr.MArmor)
        };
        return string.Join('\n', lines.Select(static line => $"{line.Item1}+{line.Item2.ToString("0.#", CultureInfo.InvariantCulture)}"));
    }
}

/// <summary>Amulets: [number, not used, amulets].</summary>
public sealed class RewardAmulet(SqlReader row) : ItemData(row)
{
    public override int Held => Client.Pet.GetPetAmuletCount(ID);

    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        foreach (var json in arr[2].OptArray()) Client.Pet.AddAmuletInfo(new(json.AsObject(), json["Index"].AsInt()));
    }
}

/// <summary>Experience for the player's guild: [number, experience, level].</summary>
public sealed class RewardGuildExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items)
    {
        if (!arr[1].IsNull) Client.Me.Guild?.Level.SetValue(arr[2].AsInt(), arr[1].AsInt());
    }
}

/// <summary>Experience for the god order: [number, all of this season].</summary>
public sealed class RewardGodOrderExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => Client.GodOrder.SetExp(arr[1].AsInt());
}

/// <summary>VIP levels or their experience: [number, paid gems, level].</summary>
public class RewardVIPExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => Client.Me.VIPLevel.SetValue(arr[2].AsInt(), arr[1].AsInt());
}

public sealed class RewardVIPLevel(SqlReader row) : RewardVIPExp(row);

/// <summary>More days for one of the player's cards: [number, not used, its new end].</summary>
public abstract class RewardCard(SqlReader row) : ItemData(row)
{
    protected abstract SpecialCard Card { get; }
    public override void Sync(JArray arr, List<RewardItemInfo> items) => Card.SetDeadLine(arr[2].AsLong());
}

public sealed class RewardMonthCard(SqlReader row) : RewardCard(row) { protected override SpecialCard Card => Client.Me.MonthCard; }
public sealed class RewardExtremeCard(SqlReader row) : RewardCard(row) { protected override SpecialCard Card => Client.Me.ExtremeCard; }
public sealed class RewardStaminaCard(SqlReader row) : RewardCard(row) { protected override SpecialCard Card => Client.Me.StaminaCard; }
