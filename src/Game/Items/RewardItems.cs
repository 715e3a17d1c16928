using OrvPlugin.Data.SQLite;

namespace GameClient;

// Items that are something else than they look: what a reply says of them changes the player, not the bag.

/// <summary>Experience: [number, experience, level, stamina, since when it restores].</summary>
public sealed class RewardPlayerExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
}

/// <summary>Stamina: [number, stamina, since when it restores].</summary>
public sealed class RewardStamina(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => Client.Me.Stamina.SetValue(arr[1].AsInt(), arr[2].AsLong());
}

/// <summary>A hero: [number, how many, soul stones]. Those that the player has already are shown as soul stones.</summary>
public sealed class RewardHero(SqlReader row) : ItemData(row)
{
    public HeroData? Hero => Client.Hero[ItemParam];
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
    public override void OnUIGet(RewardItemInfo info) => throw new NotImplementedException();
}

/// <summary>A mount: [number, how many, what it turns into].</summary>
public sealed class RewardMount(SqlReader row) : ItemData(row)
{
    public MountData? Mount => Client.Mount.MountDatas.GetValueOrDefault(ItemParam);
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
    public override void OnUIGet(RewardItemInfo info) => throw new NotImplementedException();
}

/// <summary>Equipment: [number, not used, how many].</summary>
public sealed class RewardEquip(SqlReader row) : ItemData(row)
{
    public EquipData? Equip => Client.Equip[ItemParam];
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
    public override string GetDescription() => throw new NotImplementedException();
}

/// <summary>Artifacts: [number, not used, artifacts].</summary>
public sealed class RewardArtifact(SqlReader row) : ItemData(row)
{
    public ArtifactData? Artifact => Client.Artifact[ItemParam];
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
    public override string GetDescription() => throw new NotImplementedException();
}

/// <summary>Amulets: [number, not used, amulets].</summary>
public sealed class RewardAmulet(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
}

/// <summary>Experience for the player's guild: [number, experience, level].</summary>
public sealed class RewardGuildExp(SqlReader row) : ItemData(row)
{
    public override void Sync(JArray arr, List<RewardItemInfo> items) => throw new NotImplementedException();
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

/// <summary>A box of rewards.</summary>
public sealed class RewardBox(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) => throw new NotImplementedException();
}
