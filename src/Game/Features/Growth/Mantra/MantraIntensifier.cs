namespace GameClient;

public enum MantraIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, MatNotEnough, ExpFull, NoGem, OK }

/// <summary>A choice of potions to raise a mantra with.</summary>
public sealed class MantraIntensifier : ExpChoice
{
    readonly MantraInfo target;

    public MantraIntensifier(MantraInfo target)
    {
        this.target = target;
        NowInfo = new(target.Hero, target.Data, 0, 0);
        Begin(target.Level);
    }

    /// <summary>The mantra as it would be.</summary>
    public MantraInfo NowInfo { get; }

    /// <summary>The gems that the chosen ones cost.</summary>
    public int TotalGem => GetGemCost();

    /// <summary>Whether the chosen ones bring no level.</summary>
    public bool IsMatNotEnough => NowInfo.Level <= target.Level;

    /// <summary>Whether it can be raised at all, and whether with what is chosen.</summary>
    public MantraIntensifyState GetInitState() =>
        !target.Hero.IsUnlocked ? MantraIntensifyState.Locked : target.IsMaxLevel ? MantraIntensifyState.AlreadyMaxLevel
            : MantraIntensifyState.OK;
    public MantraIntensifyState GetIntensifyState() =>
        GetInitState() != MantraIntensifyState.OK ? GetInitState()
        : UsedMatCount == 0 ? MantraIntensifyState.MatNotUsed
        : Client.Me.Gem.Amount >= TotalGem ? MantraIntensifyState.OK : MantraIntensifyState.NoGem;

    /// <summary>Chooses one, or takes it back.</summary>
    public MantraIntensifyState AddMat(MantraIntensifierMat mat)
    {
        if (GetInitState() != MantraIntensifyState.OK) return GetInitState();
        if (NowInfo.Level.NowLevelExp >= NowInfo.Level.NowLevelMaxExp) return MantraIntensifyState.ExpFull;
        return Take(mat) ? MantraIntensifyState.OK : MantraIntensifyState.MatUsedOut;
    }

    public MantraIntensifyState RemoveMat(MantraIntensifierMat mat) =>
        PutBack(mat) ? MantraIntensifyState.OK : MantraIntensifyState.MatNotUsed;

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
        Client.DataPack.Ask("Hero", "MantraIntensify", [hero, target.Data.ID, Chosen], isDone =>
            onDone?.Invoke(isDone, isDone && old < target.Level), (MantraReply reply) =>
        {
            old = target.Level;
            target.Level.SetExp(reply.Exp);
            Client.Me.Gem.SetAmount(reply.Gem);
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            Begin(target.Level);
            if (target.Level != old)
                Client.EventMgr.Send(new MantraRaised(hero, target.Data.ID, old, target.Level.Level));
        });
    }

    protected override LevelModel Outcome => NowInfo.Level;
}

/// <summary>A kind of potion to choose from.</summary>
public sealed class MantraIntensifierMat : ExpMaterial
{
    readonly MantraIntensifier intensifier;

    public MantraIntensifierMat(MantraIntensifier intensifier, ItemAmount held) : base(held)
    {
        this.intensifier = intensifier;
        AddExp = held.Data.ItemParam;
    }

    public MantraIntensifyState Add() => intensifier.AddMat(this);
    public MantraIntensifyState Remove() => intensifier.RemoveMat(this);
}
