/*
 * Builds the lists of head frames and titles from the game data and keeps on the device which of
 * them were looked at. The two list getters fill their dictionary when it is empty: Fill adds the
 * entries, Read lays the saved marks over them, and Save writes the file again. The module's
 * InitEnd calls both getters; the lookups by icon or achievement search what is already there and
 * don't fill anything. Avatars are worked out anew at each call, without a file.
 */
using OrvPlugin.Cache;

namespace GameClient;

// All frames, titles and avatars, and which of them the player has looked at.
public sealed partial class ModPlayer
{
    const string FrameFile = "Readable/HeadFrame", TitleFile = "Readable/HeadTitle";

    public OrderedDictionary<int, PlayerHeadFrameInfo> FrameDic { get; } = [];
    public OrderedDictionary<int, PlayerHeadTitleInfo> TitleDic { get; } = [];

    public List<PlayerHeadFrameInfo> GetHeadFrameList()
    {
        // The order of the sources decides which entry stays when an icon, item and achievement
        // share a number: the default frame, then items, then achievements.
        if (FrameDic.Count == 0) Fill(FrameDic, FrameFile,
        [
            new(DefaultFrame),
            .. WithIcon(ItemType.PlayerHeadFrame).Select(static item => new PlayerHeadFrameInfo(item)),
            .. from honor in Client.Achieve.GetContent(false) where honor.Frame.ID != 0 select new PlayerHeadFrameInfo(honor),
        ]);
        return [.. FrameDic.Values];
    }

    public List<PlayerHeadTitleInfo> GetHeadTitleList()
    {
        if (TitleDic.Count == 0)
        {
            // This order also gives the places by which saved entries without a number are
            // matched.
            var titles = WithIcon(ItemType.PlayerHeadTitleRob).Concat(WithIcon(ItemType.PlayerHeadTitle));
            Fill(TitleDic, TitleFile, titles.Select(static item => new PlayerHeadTitleInfo(item)));
        }
        return [.. TitleDic.Values];
    }

    /// <summary>Keeps on this device which ones were looked at.</summary>
    public void SaveFrameIndex() => Save(FrameDic, FrameFile);
    public void SaveTitleIndex() => Save(TitleDic, TitleFile);

    /// <summary>The frame with this icon, or null.</summary>
    public PlayerHeadFrameInfo? GetPlayerHeadFrameInfo(int iconID) => FrameDic.Values.FirstOrDefault(frame => frame.Icon.ID == iconID);

    /// <summary>The frame that a player wears, or null when the game data don't know it.</summary>
    public PlayerHeadFrameInfo? GetWornFrame(PlayerInfo player) =>
        player.FrameID > 0 ? GetPlayerHeadFrameInfo(player.FrameID)
        : player.AchieveFrameID == -1 ? GetPlayerHeadFrameInfo(DefaultFrame)
        : FrameDic.Values.FirstOrDefault(frame => frame.AchieveData?.ID == player.AchieveFrameID);

    /// <summary>Marks one as new.</summary>
    public void GetHeadFrame(int headIcon)
    {
        // The key is the frame's ID, so an item frame is found by its item's number, not by its
        // icon. An unknown number changes nothing.
        if (FrameDic.TryGetValue(headIcon, out var frame)) frame.Readed = false;
    }

    public void GetHeadTitle(int headIcon)
    {
        if (TitleDic.TryGetValue(headIcon, out var title)) title.Readed = false;
    }

    /// <summary>
    /// The pictures of all heroes, those that the player may use first; <see cref="SpriteData.IsValid"/> tells them apart.
    /// </summary>
    public List<SpriteData> GetAvailableAvatars()
    {
        List<SpriteData> mine = [], others = [];
        foreach (var hero in Client.Hero.GetAllHeros(0, true))
        {
            var picture = hero.Icon.Content;
            // Number 0 is a picture that the game data don't know.
            if (picture.ID == 0) continue;
            picture.IsValid = hero.MyInfo is not null;
            (picture.IsValid ? mine : others).Add(picture);
        }
        return [.. mine.Concat(others).Distinct()];
    }

    static IEnumerable<ItemData> WithIcon(ItemType kind) => Client.Item.GetItems(kind).Where(static item => item.Icon.Content.ID != 0);

    static void Fill<T>(OrderedDictionary<int, T> all, string file, IEnumerable<T> found) where T : HeadDecoration
    {
        foreach (var one in found)
            if (all.TryAdd(one.ID, one)) one.NotifyEnabled = true;
            else Log.Error($"Two frames or titles have the number {one.ID}");
        // The saved marks have to be read before saving, or the fresh state would overwrite them.
        // Saving afterwards adds new entries to the file and drops those that the game data no
        // longer have.
        Read(all, file);
        Save(all, file);
    }

    static void Read<T>(OrderedDictionary<int, T> all, string file) where T : HeadDecoration
    {
        if (!CacheFile.Read(file, out string? text)) return;
        try
        {
            int place = 0; // older files name no numbers
            foreach (var entry in JToken.Parse(text!)!.AsArray())
            {
                // A number that is no longer known gives null and is skipped. Without a number the
                // place counts: the third entry has place 2 and marks the third frame or title.
                var one = entry["ID"].GetInt() is { } id ? all.GetValueOrDefault(id) : all.Values.ElementAtOrDefault(place);
                one?.Remember(entry["IsRead"].OptBool(false));
                place++;
            }
        }
        catch (Exception fault) { Log.Exception($"{file} can't be read", fault); }
    }

    static void Save<T>(OrderedDictionary<int, T> all, string file) where T : HeadDecoration =>
        CacheFile.Save(file,
            new JArray(all.Values.Select(static one => new JObject { ["ID"] = one.ID, ["IsRead"] = one.Readed })).ToString());
}
