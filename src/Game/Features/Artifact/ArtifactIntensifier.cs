namespace GameClient;

public enum ArtifactIntensifyState
{
    TargetIsMat, AlreadyMaxLevel, NoMat, MatAlreadyUse, MatNotUsed, MatCanNotUse, ExpFull, NoGold, OK, Fail,
}

/// <summary>The plan to feed an artifact others. They fill its level and never carry it beyond.</summary>
public sealed class ArtifactIntensifier(ArtifactInfo target)
{
    public List<ArtifactInfo> MatList { get; } = [];

    /// <summary>The level as it would stand afterwards.</summary>
    public ArtifactLevel NowLevel
    {
        get
        {
            var level = new ArtifactLevel();
            level.SetValue(target.Level, GetTotalExp());
            return level;
        }
    }

    /// <summary>Only the experience that fits is paid for.</summary>
    public int TotalGold => Client.System.GetMiscValue<int>("Artifact.GoldConvert") * (NowLevel.Exp - target.Level.Exp);

    /// <summary>The experience beyond the end of the level; below 0 while it wouldn't be full.</summary>
    public int OverFlow => GetTotalExp() - target.Level.NextLevelExp;

    /// <summary>Whether more of the food would be lost than used.</summary>
    public bool IsWasteful => OverFlow * 2 > MatList.Sum(static mat => mat.ExpConvert);

    public int GetTotalExp() => target.Level.Exp + MatList.Sum(static mat => mat.ExpConvert);

    public ArtifactIntensifyState AddMat(ArtifactInfo mat)
    {
        if (OverFlow >= 0) return ArtifactIntensifyState.ExpFull;
        if (MatList.Contains(mat)) return ArtifactIntensifyState.MatAlreadyUse;
        if ((mat.Data, mat.Index) == (target.Data, target.Index)) return ArtifactIntensifyState.MatCanNotUse;
        MatList.Add(mat);
        return ArtifactIntensifyState.OK;
    }

    public ArtifactIntensifyState RemoveMat(ArtifactInfo mat) =>
        MatList.Remove(mat) ? ArtifactIntensifyState.OK : ArtifactIntensifyState.MatNotUsed;

    /// <summary>Takes one after the other until the level is full, and then gives back those that aren't needed for that.</summary>
    public void Fill(List<ArtifactInfo> candidates)
    {
        foreach (var mat in candidates)
            if (AddMat(mat) == ArtifactIntensifyState.ExpFull) break;
        foreach (var mat in candidates.FindAll(MatList.Contains))
            if (mat.ExpConvert <= OverFlow) RemoveMat(mat);
    }

    public ArtifactIntensifyState GetInitState() => target.Data.IsMat ? ArtifactIntensifyState.TargetIsMat
        : target.Level.IsMaxExp ? ArtifactIntensifyState.AlreadyMaxLevel : ArtifactIntensifyState.OK;

    public ArtifactIntensifyState GetIntensifyState() => GetInitState() != ArtifactIntensifyState.OK ? GetInitState()
        : MatList.Count == 0 ? ArtifactIntensifyState.NoMat
        : Client.Me.Gold.Amount < TotalGold ? ArtifactIntensifyState.NoGold : ArtifactIntensifyState.OK;

    public void Intensify(Action<ArtifactIntensifyState>? onDone)
    {
        var state = GetIntensifyState();
        if (state != ArtifactIntensifyState.OK)
        {
            onDone?.Invoke(state);
            return;
        }
        ArtifactInfo[] eaten = [.. MatList];
        Client.DataPack.Ask("Artifact", "Intensify",
            [target.Data.ID, target.Index, JArray.From(eaten, static mat => new JArray { mat.Data.ID, mat.Index })],
            isDone => onDone?.Invoke(isDone ? ArtifactIntensifyState.OK : ArtifactIntensifyState.Fail),
            (ArtifactLevelReply reply) => Digest(eaten, reply));
    }

    void Digest(ArtifactInfo[] eaten, ArtifactLevelReply reply)
    {
        int old = target.Level;
        target.Level.SetValue(reply.Level, reply.Exp);
        Client.Me.Gold.SetAmount(reply.Gold);
        foreach (var mat in eaten) mat.Remove();
        MatList.Clear();
        if (reply.Level != old) Client.EventMgr.Send(new ArtifactIntensified(target.Data.ID, target.Index, old, reply.Level));
    }
}
