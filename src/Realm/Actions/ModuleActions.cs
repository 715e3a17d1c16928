using System.Diagnostics.CodeAnalysis;
using Realm.Modules;

namespace Realm.Actions;

/// <summary>
/// Base of the classes that answer the game's requests. The class <c>MailActions</c> answers those of the module "Mail",
/// and each of its public methods is the action of that name; methods that aren't public serve other modules.
/// What a method changes counts when it returns; when it throws, nothing has happened.
/// </summary>
abstract class ModuleActions
{
    internal Request Request { get; set; } = null!;

    /// <summary>The player who asks.</summary>
    internal Player Me { get; set; } = null!;

    /// <summary>Gives and takes: <c>Bag.Take(ItemType.Gold, 500)</c>. <c>Bag.Rows</c> then tells the game.</summary>
    protected Bag Bag => Request.BagOf(Me);

    protected Heroes Heroes => new(Me, Tables);

    /// <summary>What belongs to all players, such as guilds and rankings.</summary>
    protected Document World => Request.Open(0);

    /// <summary>The server's time in seconds.</summary>
    protected long Now => Request.Now;

    /// <summary>The date of the game day, which begins hours after midnight.</summary>
    protected DateTime GameDay => Request.Realm.Calendar.DateOf(Now);

    protected Random Random => Request.Realm.Random;

    protected GameTables Tables => Request.Realm.Tables;

    /// <summary>Another module of the same player: <c>My&lt;MailActions&gt;().Send(...)</c>.</summary>
    protected T My<T>() where T : ModuleActions, new() => new() { Request = Request, Me = Me };

    /// <summary>A module of another player, whose rules decide what may happen there.</summary>
    protected T Of<T>(int playerID) where T : ModuleActions, new() =>
        new() { Request = Request, Me = Request.OpenPlayer(playerID) ?? throw Refusal.Because("玩家不存在") };

    /// <summary>The same for somebody whom the request names by the "ID" of their profile; it can't be the player.</summary>
    protected T Other<T>(string playerID) where T : ModuleActions, new()
    {
        Check(int.TryParse(playerID, out int id) && playerID == $"{id}", "玩家不存在");
        Check(id != Me.ID, "不能对自己这样做");
        return Of<T>(id);
    }

    /// <summary>The players that the realm plays itself.</summary>
    protected Residents Residents => new(Request);

    protected bool IsResident(int playerID) => Request.Realm.IsResident(playerID);

    /// <summary>Whether somebody plays right now; residents never do.</summary>
    protected bool IsOnline(int playerID) => Request.Realm.Sessions.Online.Contains(playerID);

    /// <summary>When somebody last played. Residents look in every day, each at an hour of its own.</summary>
    protected long LastSeen(int playerID) => Residents.Find(playerID) is { } resident
        ? Now - (Now + (long)(resident.Luck("Hour") * GameCalendar.Day)) % GameCalendar.Day
        : Request.LookAt(playerID).LastSeen;

    /// <summary>What a player shows to others, as <see cref="PlayerInfo.InitInfo(JObject)"/> reads it; a copy to add to.</summary>
    protected JObject ProfileOf(int playerID) => Request.ProfileOf(playerID);
    protected JObject ProfileOf(string playerID) => ProfileOf(int.Parse(playerID));

    /// <summary>
    /// The same with "Online" and "LoginTime", for lists that tell who is here. Residents are for a while each day, and whenever they do
    /// something for players or a guild; else they would be said to be away by the side of those whom they help.
    /// </summary>
    protected JObject PresenceOf(int playerID)
    {
        const int Visit = 40 * 60, Stay = 10 * 60;
        const int Round = GameCalendar.Day + Visit; // a little later each day, or a fixed hour would always bring the same ones
        var shown = ProfileOf(playerID);
        long left = LastSeen(playerID);
        var resident = Residents.Find(playerID);
        if (resident is not null)
        {
            long came = Now - (Now + (long)(resident.Luck("Visit") * Round)) % Round;
            long active = Math.Max(left, Residents.NoticedAt(playerID));
            left = Math.Max(came + Visit, active + Stay);
        }
        bool isHere = resident is not null ? Now < left : IsOnline(playerID);
        shown["Online"] = isHere;
        shown["LoginTime"] = isHere ? Now : left;
        return shown;
    }

    /// <summary>Anybody's name, as logs and pushes carry it.</summary>
    internal string NameOf(int playerID) => Residents.Find(playerID)?.Nickname ?? Request.LookAt(playerID).Profile.Name;

    /// <summary>The ranking of this name; residents stand in it with the scores that the function gives them.</summary>
    protected Ranking OpenRanking(string name, Func<Resident, long>? ofResident = null) => new(Request, name, ofResident);

    /// <summary>Tells this module's player something, such as "Mail.OnNewMail", if they play right now.</summary>
    protected void Push(string name, JArray parameters) => Request.Pushes.Add((Me.ID, name, parameters));

    /// <summary>Tells everybody who plays right now.</summary>
    protected void PushToAll(string name, JArray parameters) => Request.Pushes.Add((0, name, parameters));

    /// <summary>Counts what can be done only so often a day, or refuses; gives the new count.</summary>
    protected int CountToday(string counter, int limit, int times = 1, string info = "今日次数已用完")
    {
        long count = (long)Me.Today[counter].OptInt(0) + times;
        Check(count <= limit, info);
        Me.Today[counter] = (int)count;
        return (int)count;
    }

    /// <summary>One of them by lot; a weight says how often it is drawn beside the others.</summary>
    protected T Draw<T>(T[] rows, Func<T, int> weight) => Random.Draw(rows, weight);

    /// <summary>The same for whoever wants something new: what they have had only comes where there is nothing else.</summary>
    protected T DrawAnother<T>(T[] rows, Func<T, int> weight, Func<T, bool> isOld)
    {
        var others = Array.FindAll(rows, row => !isOld(row));
        return Draw(others.Length > 0 ? others : rows, weight);
    }

    /// <summary>Reads [[item, amount], ...] as the game sends it; refuses amounts of none and less.</summary>
    protected static Goods[] ReadGoods(JArray list) =>
        Array.ConvertAll(ReadPairs(list), static pair => pair.B > 0 ? new Goods(pair.A, pair.B) : throw Refusal.Because("数量有误"));

    /// <summary>Reads [[number, number], ...].</summary>
    protected static (int A, int B)[] ReadPairs(JArray list) =>
        list.ToArray(item => item is JArray { Count: 2 } pair && pair[0] is JInt && pair[1] is JInt
            ? (pair[0].AsInt(), pair[1].AsInt()) : throw Refusal.WrongRequest("Expected pairs of numbers"));

    /// <summary>The row of a table whose turn it is in a round, when its rows take turns.</summary>
    protected T TurnOf<T>(int round, Func<T, int> idOf) where T : class =>
        new Turns(World["Turns"].OpenObject(typeof(T).Name)).Of(round, Tables.All<T>(), idOf);

    /// <summary>What <see cref="FeatureAttribute"/> does, for actions whose feature depends on what they are told.</summary>
    protected void CheckFeature(string name) => new FeatureAttribute(name).Check(Me, Request);

    /// <summary>Whether this module's player has opened a feature.</summary>
    protected bool HasOpened(string feature) => new FeatureAttribute(feature).IsOpen(Me, Request);

    /// <summary>Refuses the request when a rule isn't met; the player reads the text.</summary>
    protected static void Check([DoesNotReturnIf(false)] bool isMet, string info) => Refusal.Unless(isMet, info);
}
