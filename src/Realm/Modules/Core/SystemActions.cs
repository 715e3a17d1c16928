namespace Realm.Modules;

/// <summary>The clock, values that scripts keep, and gift codes. Signing in is part of <see cref="Sockets.Sessions"/>.</summary>
sealed class SystemActions : ModuleActions
{
    const int MostScripts = 50;

    public JArray TimeStamp() => [Now];

    /// <summary>The test account begins anew. Nobody else gets through to actions whose names begin like this.</summary>
    public void GM_ResetAll()
    {
        My<PublicChatActions>().TakeBack();
        My<GuildActions>().Vanish();
        My<FriendActions>().Vanish();
        Ranking.Forget(Request, Me.ID);
        Me.Clear();
        NewPlayer.Fill(Me, Request);
        new TestPlayer(Me, Request).Fill();
    }

    /// <summary>Keeps a value for a script; the name is "Class.Key".</summary>
    public void SetScriptValue(string name, JToken value)
    {
        int point = name.IndexOf('.');
        Check(point > 0 && !value.IsObject && !value.IsArray, "无效的脚本数据");
        var scripts = Me["ScriptValue"];
        string script = name[..point];
        if (scripts[script].IsNone)
        {
            Check(scripts.Count < MostScripts, "无效的脚本数据");
            scripts.Keep(script, new JObject());
        }
        scripts.OpenObject(script).Keep(name[(point + 1)..], value);
    }

    /// <summary>Redeems a gift code, in capitals or not.</summary>
    public RewardCodeReply UseRewardCode(string code)
    {
        var codes = Tables.All<RewardCode>();
        if (codes.FirstOrDefault(known => known.Code.Equals(code, StringComparison.OrdinalIgnoreCase)) is not { } reward)
            return new(RewardCodeState.NotExist);
        JObject mine = Me["_RewardCode"], all = World["RewardCode"];
        if (mine[reward.Code].IsValid) return new(RewardCodeState.AlreadyUsed);
        if (codes.Any(other => reward.Kind is not null && other.Kind == reward.Kind && mine[other.Code].IsValid))
            return new(RewardCodeState.Limited);
        if (reward.UseLimit > 0 && all[reward.Code].OptInt(0) >= reward.UseLimit) return new(RewardCodeState.UsedOut);
        mine[reward.Code] = Now;
        all[reward.Code] = all[reward.Code].OptInt(0) + 1;
        Bag.Give(reward.Item, reward.Amount);
        return new(RewardCodeState.Success, [new JArray { reward.Item, reward.Amount }], Bag.Rows);
    }

    /// <param name="Kind">A player can use one code of each kind.</param>
    /// <param name="UseLimit">How many players can use it; 0 for all.</param>
    sealed record RewardCode(string Code, string? Kind, int UseLimit, int Item, int Amount);
}
