using OrvPlugin.Data.SQLite;

namespace MergeBlock;

/// <summary>What the player owns: coins, props, the piggy bank and the right to the endless game.</summary>
public sealed partial class ModGameData : ClientModule
{
    const int StageDeposit = 50;

    /// <summary>The table MergeBlockSpecialValue.</summary>
    public Dictionary<string, int> specialValues { get; } = [];

    public int TotalCoin { get => Count("TotalCoin", specialValues["StartCoins"]); set => Host.Save["TotalCoin"] = value; }
    public int TotalSaw { get => Count("SawNum"); set => Host.Save["SawNum"] = value; }
    public int TotalRestTime { get => Count("TotalResetTime"); set => Host.Save["TotalResetTime"] = value; }
    public int PiggyBankNum { get => Count("PiggyBankNum"); set => Host.Save["PiggyBankNum"] = value; }
    public bool EndlessOpen => Host.Save["EndlessOpen"].OptBool(false);

    /// <summary>The coins that screens show; it lags behind while coins fly.</summary>
    public int ShowCoin { get; set; }

    public int SpinCoins => specialValues["SpinCoins"];

    public override void Init(DbAccess db)
    {
        for (var row = db.ReadFullTable("MergeBlockSpecialValue"); row.Read();)
            specialValues.Add(row.GetValue<string>("Key"), row.GetValue<int>("Value"));
    }

    public override void LoadData()
    {
        ShowCoin = TotalCoin;
        ResetRankList();
        AskForBestScore();
    }

    public override void NewDay() => ResetRankList();

    /// <summary>Tells nobody: whoever shows the coins arriving raises <see cref="EventManager.CoinChanged"/>.</summary>
    public void AddCoin(int value) => TotalCoin += value;

    public bool CostCoin(int value)
    {
        if (TotalCoin < value) return false;
        Sound.Play(MusicEnum.Pay);
        TotalCoin -= value;
        EventManager.CoinChanged.Trigger(false);
        return true;
    }

    /// <summary>Takes the price of stopping the wheel, without sound or event.</summary>
    public bool GetStopSpin()
    {
        if (TotalCoin < SpinCoins) return false;
        TotalCoin -= SpinCoins;
        return true;
    }

    /// <summary>How many saws or clocks there are.</summary>
    public int Stock(ItemType prop) => prop == ItemType.Saw ? TotalSaw : TotalRestTime;

    /// <summary>Spends a saw or a clock, if there is one.</summary>
    public bool Use(ItemType prop)
    {
        if (Stock(prop) < 1) return false;
        Add(prop, -1);
        return true;
    }

    /// <summary>Adds coins, saws or clocks; other items change nothing here.</summary>
    public void AcquireReward(ItemAmount reward) => Add(reward.Data.Type, reward.Amount);

    public void OpenEndless() => Host.Save["EndlessOpen"] = true;

    public bool CheckBankRedPoint() => PiggyBankNum >= specialValues["BasisBankNum"];

    public bool BankIsFull(int value) => value >= specialValues["MaxBankNum"];

    /// <summary>Puts in as much as fits, and tells what is in the bank then.</summary>
    public int SaveBank(int value) => PiggyBankNum = Math.Min(PiggyBankNum + value, specialValues["MaxBankNum"]);

    /// <summary>Puts in what the bank gets for a stage or a goal, and tells how much of that fitted.</summary>
    public int Deposit()
    {
        int before = PiggyBankNum;
        return SaveBank(StageDeposit) - before;
    }

    /// <summary>The piggy bank is paid for: its coins are the player's.</summary>
    public void BreakBank()
    {
        (TotalCoin, PiggyBankNum) = (TotalCoin + PiggyBankNum, 0);
        EventManager.CoinChanged.Trigger();
    }

    static int Count(string key, int atFirst = 0) => Math.Max(Host.Save[key].OptInt(atFirst), 0);

    void Add(ItemType type, int amount)
    {
        if (type == ItemType.Saw) TotalSaw += amount;
        else if (type == ItemType.ResetTime) TotalRestTime += amount;
        else if (type == ItemType.Coin) TotalCoin += amount;
        EventManager.RefreshPropCount.Trigger();
    }
}
