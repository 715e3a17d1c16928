namespace GameClient;

public sealed partial class Client
{
    public static ModBuff Buff => Find<ModBuff>();
}

/// <summary>Where a bonus of the whole account comes from.</summary>
public enum BuffType { VIP }

/// <summary>The bonuses that the player's account gives in every battle.</summary>
public sealed class ModBuff : ClientModule
{
    [NotASetting] public List<BuffInfo> MyBuffs { get; set; } = [];

    /// <summary>Reads a list of {"ID", "Level"}.</summary>
    public List<BuffInfo> GetBuffList(JArray? json) => json is null ? [] : json.ToList(static buff => new BuffInfo(buff.AsObject()));

    /// <summary>The feature that gives bonuses for VIP levels.</summary>
    public SystemFunc? GetVipBuffFunc() => Client.FuncMgr.GetFunc("Buff.VipBuff");

    /// <summary>Asks for them anew, as after a new VIP level.</summary>
    public void UpdateBuff(BuffType type, Action<bool>? onDone) =>
        Client.DataPack.AskQuietly("Buff", "UpdateBuff", [(int)type], onDone, reply =>
        {
            MyBuffs = GetBuffList(reply[0].GetArray());
            Client.EventMgr.SendEvent(EventEnum.Buff_Update, []);
        });

    public override void InitInfo(JObject json)
    {
        MyBuffs = GetBuffList(json["Buff"].GetArray());
        Hear<FeatureOpened>(OnNewFunc);
    }

    public override void ResetInfo() => MyBuffs = [];

    // A new VIP level asks by itself, but late player levels open them as well.
    void OnNewFunc(FeatureOpened opened)
    {
        if (opened.Feature == GetVipBuffFunc() && MyBuffs.Count == 0) UpdateBuff(BuffType.VIP, null);
    }
}
