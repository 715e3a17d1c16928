namespace GameClient;

public sealed partial class Client
{
    public static ModHeroComment HeroComment => Find<ModHeroComment>();
}

public enum HeroCommentState { NotHave, OverLimitTimes, OK }

/// <summary>What players write about heroes. It is fetched when it is wanted, for one hero at a time.</summary>
public sealed partial class ModHeroComment : ClientModule
{
    const string Module = "HeroJudge";

    /// <summary>Those of the hero that was asked for last, once they have come: the best liked, then the newest.</summary>
    public List<HeroCommentInfo>? Comments { get; private set; }

    /// <summary>Comments on one hero in a day, and replies to one comment.</summary>
    public int JudgeLimit => Client.System.GetMiscValue<int>("HeroJudge.DailyJudgeCount");
    public int ReplyLimit => Client.System.GetMiscValue<int>("HeroJudge.DailyReplyCount");

    /// <summary>Whether the player has written anything, so that the server's copy of their profile has to follow every change.</summary>
    [NotASetting] public bool CanSyncInfo { get => Settings.User.GetInt("Judge.State") == 1; set => Keep("Judge.State", value ? 1 : -1); }

    /// <summary>Whether the player may comment on a hero, or reply; they are told why not.</summary>
    public HeroCommentState GetCommentState(int heroID) =>
        GetState(heroID, static hero => hero.TodayJudgeTimes, JudgeLimit, "您不满足评论条件", "您当日评论次数已超出上限");

    public HeroCommentState GetReplyState(int heroID, HeroCommentInfo comment) =>
        GetState(heroID, _ => comment.TodayReplyTimes, ReplyLimit, "您不满足回复评论条件", "您当日回复评论次数已超出上限");

    public void GetComment(int heroID, Action<bool>? onDone)
    {
        Comments = null;
        Client.DataPack.Ask(Module, "GetJudge", [heroID], onDone, reply => Comments = ReadList(reply, null));
    }

    public void GetReply(HeroCommentInfo comment, Action<bool>? onDone)
    {
        comment.Replies = null;
        Client.DataPack.Ask(Module, "GetReply", Naming(comment), onDone, reply => comment.Replies = ReadList(reply, comment));
    }

    /// <summary>Comments on a hero; before the first time, the server is given the player's profile.</summary>
    public void Comment(int heroID, string comment, Action<bool>? onDone)
    {
        if (GetCommentState(heroID) != HeroCommentState.OK) onDone?.Invoke(false);
        else if (CanSyncInfo) Judge(heroID, comment, onDone);
        else SendSyncInfoPack(isSynced =>
        {
            if (isSynced) Judge(heroID, comment, BeginSyncing);
            else onDone?.Invoke(false);
        });

        void BeginSyncing(bool isDone)
        {
            if (isDone) CanSyncInfo = true;
            onDone?.Invoke(isDone);
        }
    }

    public void Judge(int heroID, string comment, Action<bool>? onDone)
    {
        if (GetCommentState(heroID) != HeroCommentState.OK) onDone?.Invoke(false);
        else Client.DataPack.Ask(Module, "Judge", [heroID, comment], onDone, reply =>
        {
            Comments = ReadList(reply, null);
            Client.Me.GetMyHero(heroID)!.TodayJudgeTimes++;
            Client.EventMgr.SendEvent(EventEnum.Judge_Send, []);
        });
    }

    public void Reply(HeroCommentInfo comment, string text, Action<bool>? onDone)
    {
        if (GetReplyState(comment.Data.ID, comment) != HeroCommentState.OK) onDone?.Invoke(false);
        else Client.DataPack.Ask(Module, "Reply", [.. Naming(comment), text], onDone, reply =>
        {
            comment.Replies = ReadList(reply, comment);
            comment.TodayReplyTimes++;
            foreach (var copy in CopiesOf(comment)) copy.ReplyCount++;
            Client.EventMgr.SendEvent(EventEnum.Judge_Send, []);
        });
    }

    /// <summary>Asks whether the server knows the player as an author.</summary>
    public void GetState(Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "GetState", null, onDone, static reply => Keep("Comment.State", reply[0].AsBool() ? 1 : -1));

    public void SendSyncInfoPack(Action<bool>? onDone) => Client.DataPack.Ask(Module, "SyncInfo", null, onDone);

    /// <summary>Tells the server in the background of a change in the profile.</summary>
    public void SyncInfo()
    {
        if (CanSyncInfo) ModDataPack.Quietly(() => SendSyncInfoPack(null));
    }

    public void SyncInfoByState() => GetState(isDone =>
    {
        if (isDone) SyncInfo();
    });

    public override void Sync() => SyncInfoByState();

    public override void InitInfo(JObject json) =>
        Hear(SyncInfo, EventEnum.Player_ChangeName, EventEnum.Player_VIPLevelUp, EventEnum.Player_LevelUp);

    public override void ResetInfo() => Comments = null;

    static HeroCommentState GetState(int heroID, Func<HeroInfo, int> timesToday, int limit, string tooWeak, string tooOften)
    {
        var state = Client.Me.GetMyHero(heroID) is not { } hero || hero.Level < HeroCommentRules.LeastLevel
            || hero.Rank < HeroCommentRules.LeastRank ? HeroCommentState.NotHave
            : timesToday(hero) < limit ? HeroCommentState.OK
            : HeroCommentState.OverLimitTimes;
        if (state != HeroCommentState.OK) TextTip.Show(state == HeroCommentState.NotHave ? tooWeak : tooOften);
        return state;
    }

    /// <summary>How requests name a comment.</summary>
    static JArray Naming(HeroCommentInfo comment) => [comment.Data.ID, comment.Player.PlayerID, comment.timestamp];

    static List<HeroCommentInfo> ReadList(JArray reply, HeroCommentInfo? parent) =>
    [
        .. reply[0].AsArray().Select(json => new HeroCommentInfo(json.AsObject()) { Parent = parent, IsTop = true }),
        .. reply[1].AsArray().Select(json => new HeroCommentInfo(json.AsObject()) { Parent = parent }),
    ];

    /// <summary>An entry and its twins: one of the best liked may stand among the newest as well.</summary>
    HeroCommentInfo[] CopiesOf(HeroCommentInfo entry) =>
        [.. ((entry.Parent is { } parent ? parent.Replies : Comments) ?? []).Where(entry.IsSameJudge).Append(entry).Distinct()];

    [OrvPlugin.ScriptHost.NotForScripts]
    static void Keep(string setting, int value)
    {
        if (Settings.User.GetInt(setting) == value) return;
        Settings.User.Set(setting, value);
        Settings.User.Save();
    }
}
