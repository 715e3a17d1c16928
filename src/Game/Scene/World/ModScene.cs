using Game;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModScene Scene => Find<ModScene>();
}

/// <summary>The city's regions, the portals between them and who stands where.</summary>
public sealed partial class ModScene : ClientModule
{
    public const int ZhuchengDayTimeSceneId = 6, ZhuchengNightTimeSceneId = 8;

    Routine? mapping;

    public OrderedDictionary<PortalEnum, RegionData> Regions { get; } = [];
    public OrderedDictionary<int, NPCData> Npcs { get; } = [];
    public Dictionary<PortalEnum, string> PortalNames { get; } = [];
    public Dictionary<PortalEnum, int> PortalIcons { get; } = [];

    /// <summary>What is to be found in each region: its portals, then its chapters, then its characters.</summary>
    public Dictionary<PortalEnum, List<BigMapItem>> BigMapItems { get; } = [];

    /// <summary>The normal chapters by the region of their character.</summary>
    public Dictionary<PortalEnum, List<ChapterData>> Chapters { get; } = [];

    /// <summary>The number of the central region's scene at this hour.</summary>
    public int MainSceneID => UISceneName.NumberOf(UISceneName.SCENE_MENU3D);

    /// <summary>The region that is shown; none in a battle or before the game.</summary>
    public PortalEnum CurrentScene => Menu3DSceneController.Ins?.region ?? PortalEnum.None;

    /// <summary>The region in which the player is, or to which they come back.</summary>
    [NotASetting] public PortalEnum CurrentStayScene { get; set; } = PortalEnum.ZhuCheng;

    /// <summary>Whether the player has been in the city since the login.</summary>
    [NotASetting] public bool HasWalked { get; set; }

    /// <summary>The scene of the region in which the player stays.</summary>
    public string StayScene => SceneOf(CurrentStayScene);

    public static string SceneOf(PortalEnum region) =>
        region == PortalEnum.ZhuCheng ? UISceneName.SCENE_MENU3D : UISceneName.NameOf((int)region);

    /// <summary>
    /// Has a region built where the player will arrive, with all who stand there, and its map filmed, while there is still something else
    /// to do.
    /// </summary>
    public void Foresee(PortalEnum region)
    {
        GameUIInterface.Foresee(SceneOf(region));
        mapping?.Stop();
        mapping = Run(Survey(region));
    }

    IEnumerator<Wait> Survey(PortalEnum region)
    {
        yield return Wait.Until(() => Regions.ContainsKey(region));
        TownFigures.Expect(Npcs.Values.Where(npc => npc.SceneID == region).Select(static npc => npc.hero?.Model).OfType<string>());
        for (var map = RegionMap.Of(region); map.IsAwaited; map.Develop()) yield return Wait.Frame;
    }

    /// <summary>Whether the map of the region that is shown is still being filmed.</summary>
    public bool IsMapAwaited => IsMainScene() && RegionMap.Of(CurrentScene).IsAwaited;

    public bool IsMainScene() => CurrentScene != PortalEnum.None;

    /// <summary>The first character who leads there, or null.</summary>
    public NPCData? GetNpcByEntrance(EntranceType type) =>
        type == EntranceType.None ? null : Npcs.Values.FirstOrDefault(npc => npc.EnType == type);

    /// <summary>The next region on the way; none at its end. No way leads round in a ring.</summary>
    public PortalEnum GetNextPortal(PortalEnum current, PortalEnum target)
    {
        return Toward(current, PortalEnum.None);

        PortalEnum Toward(PortalEnum from, PortalEnum behind) => Regions[from].Portals
            .Find(portal => portal.To != behind && (portal.To == target || Toward(portal.To, from) != PortalEnum.None))?.To
                ?? PortalEnum.None;
    }

    /// <summary>The last region before the end of the way.</summary>
    public PortalEnum GetPreviousPortal(PortalEnum current, PortalEnum target) => GetNextPortal(target, current);

    public override void InitData(DbAccess db)
    {
        ReadRegions(db);
        for (var row = db.ReadFullTable("NPC"); row.Read();)
            try { Npcs.Add(row.GetValue<int>("ID"), new(row)); }
            catch (Exception fault) when (fault is ArgumentException or KeyNotFoundException or FormatException)
            {
                Log.Error($"NPC {row.GetValue<int>("ID")} 配置错误: {fault.Message}");
            }
        foreach (var region in Regions.Values)
            BigMapItems[region.ID] = region.Portals.ConvertAll(static portal => new BigMapItem(BigMapItemType.Portal, (int)portal.To));
        foreach (var chapter in Enum.GetValues<CampaignType>().SelectMany(Client.Campaign.GetAllChapters))
            if (chapter.NpcId != 0) AddChapter(chapter);
        foreach (var npc in Npcs.Values) BigMapItems[npc.SceneID].Add(new(BigMapItemType.Npc, npc.NPCID));
    }

    public override void InitEnd()
    {
        var me = Client.Me;
        string?[] own = [me.Figure.Model, me.FollowMount?.Data.Model, me.FollowPet?.Data.Model];
        TownFigures.Expect(own.Concat(Client.Campaign.Team.Heros.Select(static hero => hero?.Data.Model)).OfType<string>());
    }

    public override void ResetInfo()
    {
        ForgetJourneys();
        CurrentStayScene = PortalEnum.ZhuCheng;
        HasWalked = false;
    }

    public override void ResetData()
    {
        Regions.Clear();
        PortalNames.Clear();
        PortalIcons.Clear();
        Npcs.Clear();
        BigMapItems.Clear();
        Chapters.Clear();
    }

    void ReadRegions(DbAccess db)
    {
        for (var row = db.ReadFullTable("Region"); row.Read();)
        {
            var region = new RegionData(row);
            Regions.Add(region.ID, region);
            PortalNames[region.ID] = region.Name;
            PortalIcons[region.ID] = region.Icon;
            Chapters[region.ID] = [];
        }
        for (var row = db.ReadFullTable("Portal"); row.Read();)
        {
            var region = Regions[(PortalEnum)row.GetValue<int>("SceneID")];
            region.Portals.Add(new(row, region));
        }
    }

    void AddChapter(ChapterData chapter)
    {
        if (!Npcs.TryGetValue(chapter.NpcId, out var npc))
        {
            Log.Error($"章节 {chapter.ID}  {chapter.Name}  NPC 配置错误");
            return;
        }
        npc.AddChapter(chapter);
        BigMapItems[npc.SceneID].Add(new(BigMapItemType.Chapter, chapter.ID));
        if (chapter.CampaignType == CampaignType.Normal) Chapters[npc.SceneID].Add(chapter);
    }
}
