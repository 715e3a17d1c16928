using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>An item that helps in one fight against a boss. One of each kind that the player holds is used up at every start.</summary>
public sealed class BossBuff(SqlReader row) : ItemData(row)
{
    public SkillInfo Skill { get; private set; } = null!;

    /// <summary>What one costs.</summary>
    public ItemData Currency { get; private set; } = null!;
    public int CurrencyAmount { get; private set; }

    /// <summary>Whether one works in the fight that is on.</summary>
    public bool IsActive { get; set; }

    public bool CanActivate => NowAmount > 0;

    public bool CanBuy(int count) => Currency.NowAmount >= (long)count * CurrencyAmount;

    public void Buy(int count, Action<bool>? onDone)
    {
        if (!CanBuy(count)) onDone?.Invoke(false);
        else Client.DataPack.Ask("WorldBoss", "BuyBuff", [ID, count], onDone, reply =>
        {
            SetAmount(reply[0].AsInt());
            Currency.SetAmount(reply[1].AsInt());
        });
    }

    /// <summary>Reads its row of the table "WorldBossBuff".</summary>
    public BossBuff InitData(SqlReader buffRow)
    {
        Skill = new(buffRow.GetValue<int>("SkillID"));
        Currency = Client.Item[buffRow.GetValue<int>("CurrencyID")] ?? throw new InvalidDataException("Its currency is no item");
        CurrencyAmount = buffRow.GetValue<int>("CurrencyAmount");
        return this;
    }
}
