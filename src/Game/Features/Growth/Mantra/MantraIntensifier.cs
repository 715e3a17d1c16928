namespace GameClient;

public enum MantraIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, MatNotEnough, ExpFull, NoGem, OK }

/// <summary>A choice of potions to raise a mantra with.</summary>
public sealed class MantraIntensifier(MantraInfo target)
{
    readonly OrderedDictionary<int, int> usedMat = []; // items with how many are chosen
    int totalExp = target.Level.Exp;

    /// <summary>The mantra as it would be.</summary>
    public MantraInfo NowInfo { get; } = new(target.Hero, target.Data, target.Level.Level, target.Level.Exp);

    /// <summary>The gems that the chosen ones cost.</summary>
    public int TotalGem { get; private set; }

    /// <summary>Whether the chosen ones bring no level.</summary>
    public bool IsMatNotEnough => NowInfo.Level <= target.Level;

    /// <summary>Whether it can be raised at all, and whether with what is chosen.</summary>
    public MantraIntensifyState GetInitState() =>
        !target.Hero.IsUnlocked ? MantraIntensifyState.Locked : target.IsMaxLevel ? MantraIntensifyState.AlreadyMaxLevel
            : MantraIntensifyState.OK;
    public MantraIntensifyState GetIntensifyState() =>
        GetInitState() is var state and not MantraIntensifyState.OK ? state
        : usedMat.Values.All(static used => used == 0) ? MantraIntensifyState.MatNotUsed
        : Client.Me.Gem.Amount >= TotalGem ? MantraIntensifyState.OK : MantraIntensifyState.NoGem;

    /// <summary>Chooses one, or takes it back.</summary>
    public MantraIntensifyState AddMat(MantraIntensifierMat mat)
    {
        if (GetInitState() is var state and not MantraIntensifyState.OK) return state;
        if (NowInfo.Level.NowLevelExp >= NowInfo.Level.NowLevelMaxExp) return MantraIntensifyState.ExpFull;
        if (mat.Amount < 1) return MantraIntensifyState.MatUsedOut;
        Use(mat, 1);
        return MantraIntensifyState.OK;
    }

    public MantraIntensifyState RemoveMat(MantraIntensifierMat mat)
    {
        if (mat.UsedAmount == 0) return MantraIntensifyState.MatNotUsed;
        Use(mat, -1);
        return MantraIntensifyState.OK;
    }

    public int GetGemCost()
    {
        int gems = 0;
        for (int level = target.Level; level < NowInfo.Level; level++) gems += Client.Mantra.GetLevelData(level)?.GemCost ?? 0;
        return gems;
    }

    /// <summary>Raises the mantra; hears whether that succeeded, and whether it brought a level.</summary>
    public void Intensify(Action<bool, bool>? onDone)
    {
        if (GetIntensifyState() != MantraIntensifyState.OK)
        {
            onDone?.Invoke(false, false);
            return;
        }
        int hero = target.Hero.Data.ID, old = target.Level;
        var chosen = new JArray(usedMat.Where(static mat => mat.Value > 0).Select(static mat => new JArray { mat.Key, mat.Value }));
        Client.DataPack.Ask("Hero", "MantraIntensify", [hero, target.Data.ID, chosen], isDone =>
            onDone?.Invoke(isDone, isDone && old < target.Level), reply =>
        {
            old = target.Level;
            target.Level.SetExp(reply[0].AsInt());
            Client.Me.Gem.SetAmount(reply[1].AsInt());
            Client.Bag.ApplyItemAmount(reply[2].GetArray(), null);
            Begin();
            if (target.Level != old)
                Client.EventMgr.SendEvent(EventEnum.Hero_UpgradeMantra, [hero, target.Data.ID, old, target.Level.Level]);
        });
    }

    void Use(MantraIntensifierMat mat, int amount)
    {
        mat.Amount -= amount;
        usedMat[mat.Data.ID] = mat.UsedAmount;
        totalExp += amount * mat.AddExp;
        NowInfo.Level.SetExp(totalExp);
        TotalGem = GetGemCost();
    }

    void Begin()
    {
        usedMat.Clear();
        NowInfo.Level.SetValue(target.Level);
        (totalExp, TotalGem) = (target.Level.Exp, 0);
    }
}

/// <summary>A kind of potion to choose from; its amount is what is left.</summary>
public sealed class MantraIntensifierMat(MantraIntensifier intensifier, ItemAmount held) : ItemAmount(held)
{
    /// <summary>The experience that one gives.</summary>
    public int AddExp { get; } = held.Data.ItemParam;
    public int TotalAmount { get; } = held.Amount;
    public int UsedAmount => TotalAmount - Amount;

    public MantraIntensifyState Add() => intensifier.AddMat(this);
    public MantraIntensifyState Remove() => intensifier.RemoveMat(this);
}
