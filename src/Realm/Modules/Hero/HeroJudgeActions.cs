/*
 * Keeps a list of comments for each hero in World, and a list of replies inside each comment.
 * CommentsOn finds a hero's list and fills an empty one from the game data; Find then picks an
 * entry by its author and time together. Judge and Reply check the player's hero, count the
 * attempt for the day, let Write add the entry, and answer with the lists as they now are. Entry
 * only wraps the stored JSON, so setting its properties changes what is stored. Replies have the
 * same shape as comments, so Write and Lists serve both.
 */
using OrvPlugin.Security;

namespace Realm.Modules;

/// <summary>Comments on heroes, and replies to them. Lists are given as [the best liked, the newest].</summary>
sealed partial class HeroJudgeActions : ModuleActions
{
    /// <summary>
    /// Hot is how many of the best liked are shown apart, Kept how long a list may grow. Kept must
    /// stay above Hot, or DropOldest might find nothing that it may drop.
    /// </summary>
    const int Hot = 3, Kept = 50, Zone = 1;

    /// <summary>Who has written: players, who are shown as they are now, and travellers with their profiles.</summary>
    JObject Authors => World["JudgeAuthors"];

    public JArray GetJudge(int heroID) => Lists(heroID, CommentsOn(heroID));

    public JArray GetReply(int heroID, string author, long time) => Lists(heroID, Find(CommentsOn(heroID), author, time).Replies);

    public JArray Judge(int heroID, string text)
    {
        Check(MayWriteOn(heroID), "您不满足评论条件");
        Count("Judge", $"{heroID}", "HeroJudge.DailyJudgeCount", "您当日评论次数已超出上限");
        Write(CommentsOn(heroID), text);
        return GetJudge(heroID);
    }

    public JArray Reply(int heroID, string author, long time, string text)
    {
        // Finding the comment comes before Count, so a reply to one that is gone doesn't use up a
        // reply of the day.
        var comment = Find(CommentsOn(heroID), author, time);
        Check(MayWriteOn(heroID), "您不满足回复评论条件");
        Count("Reply", $"{heroID}_{author}_{time}", "HeroJudge.DailyReplyCount", "您当日回复评论次数已超出上限");
        Write(comment.Replies, text);
        return Lists(heroID, comment.Replies);
    }

    /// <summary>Gives whether the player is known as an author.</summary>
    public JArray GetState() => [Authors[Me.Profile.ID].IsValid];

    /// <summary>Notes the player as an author.</summary>
    public void SyncInfo() => Authors.OpenObject(Me.Profile.ID);

    /// <summary>
    /// The pattern is also false for null, so no separate test for a missing hero is needed.
    /// </summary>
    bool MayWriteOn(int heroID) => Heroes[heroID] is { Level: >= HeroCommentRules.LeastLevel, Rank: >= HeroCommentRules.LeastRank };

    /// <summary>
    /// Refuses once the day's number is reached: with a limit of 5, a count of 4 passes and becomes
    /// 5, and the next call is refused. Judge counts for each hero, Reply for each single comment.
    /// </summary>
    void Count(string group, string what, string limit, string tooOften)
    {
        var counters = Me.Today.OpenObject(group);
        int times = counters[what].OptInt(0);
        Check(times < Tables.Number(limit), tooOften);
        counters[what] = times + 1;
    }

    void Write(JArray list, string text)
    {
        // Trimmed first, so that spaces around the text neither count towards its length nor pass
        // for content.
        text = text.Trim();
        Check(!Letters.ShowNothing(text), "发送内容不能为空！");
        Check(text.Length <= HeroCommentRules.LongestText, $"内容不能超过{HeroCommentRules.LongestText}个字");
        Check(!text.Any(Letters.IsDisturbing), "内容中含有无法显示的字符");
        SyncInfo();
        // Taking the largest also keeps the list in order of time, which DropOldest and Lists rely
        // on. If the last entry has 1000 and the clock still says 1000, the new one gets 1001.
        long time = Entries(list).Select(static entry => entry.Time + 1).Append(Now).Max(); // it names the entry, so no two share one
        list.Add(new Entry(new()) { Author = Me.Profile.ID, Time = time, Msg = DFAUtil.FilterWords(text, out _) }.Json);
        if (list.Count > Kept) DropOldest(list);
    }

    static void DropOldest(JArray list)
    {
        // The hottest are spared however old they are; the first of the others goes, as the list
        // runs from oldest to newest.
        var hot = Hottest(list).Select(static entry => entry.Time).ToArray();
        list.RemoveAt(Array.FindIndex(Entries(list), entry => !hot.Contains(entry.Time)));
    }

    /// <summary>The comments on a hero, the oldest first. Travellers have left theirs before any player came.</summary>
    JArray CommentsOn(int heroID)
    {
        Check(Tables.Find<HeroRows.Hero>(heroID) is { SoulStoneID: not null }, "没有这样的英雄");
        var comments = World.List($"Judge{heroID}");
        // Filled only while empty. DropOldest runs only on lists longer than Kept, so it can't
        // empty one and bring the travellers back.
        if (comments.Count > 0) return comments;
        foreach (var row in Tables.All<HeroComment>().Where(row => row.HeroID == heroID))
        {
            // Row 7 becomes author "traveller7" with time 7. The name must not parse as a number,
            // because ProfileOfAuthor takes numbers for players and looks up anything else in
            // Authors.
            var entry = new Entry(new()) { Author = $"traveller{row.ID}", Time = row.ID, Msg = row.Text };
            entry.Praise["Count"] = row.Praise;
            Authors[entry.Author] = new JObject
            {
                ["ID"] = entry.Author, ["Nickname"] = row.Nickname, ["Level"] = row.Level, ["AvatarID"] = row.AvatarID, ["Robot"] = true,
            };
            comments.Add(entry.Json);
        }
        return comments;
    }

    /// <summary>
    /// Entries are compared by time, since each call of Entries makes new wrappers that are never
    /// the same objects. With times 1, 2, 3 and praises 5, 0, 2, the first list shows 1, 3 and the
    /// second shows 2.
    /// </summary>
    JArray Lists(int heroID, JArray list)
    {
        var hot = Hottest(list);
        var others = Entries(list).Where(entry => !hot.Any(best => best.Time == entry.Time)).Reverse();
        return [new JArray(hot.Select(entry => Shown(heroID, entry))), new JArray(others.Select(entry => Shown(heroID, entry)))];
    }

    JObject Shown(int heroID, Entry entry) => new()
    {
        ["Player"] = ProfileOfAuthor(entry.Author), ["Msg"] = entry.Msg, ["Time"] = entry.Time, ["HeroID"] = heroID, ["ZoneID"] = Zone,
        ["ReplyCount"] = entry.Json["Replies"].OptArray().Count,
        ["Praise"] = ShownVotes(entry.Json["Praise"].OptObject()), ["StepOn"] = ShownVotes(entry.Json["StepOn"].OptObject()),
    };

    JToken ProfileOfAuthor(string id) => int.TryParse(id, out int player) ? ProfileOf(player) : Authors[id].Copy();

    static Entry[] Entries(JArray list) => list.ToArray(static json => new Entry(json.AsObject()));

    /// <summary>
    /// Entries without praise are left out, so there may be fewer than Hot. The sort is stable: of
    /// two with equal praise the older comes first.
    /// </summary>
    static Entry[] Hottest(JArray list) =>
        [.. Entries(list).Where(static entry => entry.Praises > 0).OrderByDescending(static entry => entry.Praises).Take(Hot)];

    /// <summary>
    /// An entry that a player still sees may have been dropped since, so not finding it is a
    /// refusal and not an error.
    /// </summary>
    static Entry Find(JArray list, string author, long time) =>
        Array.Find(Entries(list), entry => entry.Author == author && entry.Time == time) ?? throw Refusal.Because("该评论已不存在");

    /// <summary>A comment or a reply.</summary>
    sealed class Entry(JObject json) : Record(json)
    {
        public string Author { get => Get(""); set => Set(value); }
        public long Time { get => Get(0L); set => Set(value); }
        public string Msg { get => Get(""); set => Set(value); }
        public JArray Replies => List();

        /// <summary>{"Count", "Free"}: all votes, and how many free ones each player has given.</summary>
        public JObject Praise => Group();
        public JObject StepOn => Group();

        public int Praises => Json.Get("Praise.Count").OptInt(0);
    }

    sealed record HeroComment(int ID, int HeroID, string Nickname, int Level, int AvatarID, int Praise, string Text);
}
