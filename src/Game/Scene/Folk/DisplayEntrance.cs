namespace GameUI;

/// <summary>What a character in the town leads into. The table "NPC" knows them by these names.</summary>
public enum EntranceType
{
    None, Adventure, Altar, Guild, CDKey, Expedition, Mail, Announcement, Store, Enchant, Treasere, Rank, GuildPVP, Conquest, PVP, PVE,
    Immortal, NpcChart, BossChart, Mine,
}

/// <summary>The door from the town into a feature.</summary>
public sealed class DisplayEntrance : Component, IClickable, IHoverable
{
    public EntranceType type;
    public int NpcId;

    /// <summary>Shown while the pointer is over it, where it is part of a screen.</summary>
    public Node? goSelected;

    /// <summary>The newest of a kind, or null.</summary>
    public static DisplayEntrance? GetEntrance(EntranceType type) => World.Current.Get<Entrances>().Newest.GetValueOrDefault(type);

    /// <summary>Whether a long way there has nothing to show: to a feature's screen, or again to the guide of a chapter.</summary>
    public bool IsFamiliar => EntranceDoors.Has(type) && Closed is null && TownErrand.For(this) is null
        || Npc?.Chapters.Exists(static chapter => chapter.FirstCampaign is { ClearRank: > 0 }) == true;

    /// <summary>Whatever the player has come for goes first.</summary>
    public void Enter()
    {
        if (MapBoard.instance is { } map) map.CloseScreen();
        if (TownErrand.For(this) is { } errand) errand.Begin();
        else DoEnter();
    }

    /// <summary>Opens the feature. Where that is closed or there is none, its character just talks.</summary>
    public void DoEnter()
    {
        var closed = Closed;
        if (closed is null && EntranceDoors.Open(type)) return;
        NpcDialog.Show(Npc, type switch
        {
            EntranceType.Adventure => NpcDialog.NpcType.Adventure,
            EntranceType.BossChart when EntranceDoors.Has(type) => NpcDialog.NpcType.WorldBoss,
            _ => NpcDialog.NpcType.Other,
        });
        if (closed is not null) TextTip.Show(closed.Description);
    }

    public void OnClick(Pointer pointer) => Enter();
    public void OnEnter(Pointer pointer) => goSelected?.Active = true;
    public void OnLeave(Pointer pointer) => goSelected?.Active = false;

    NPCData? Npc => Client.Scene.Npcs.GetValueOrDefault(NpcId);

    /// <summary>Its feature, as long as that is locked.</summary>
    SystemFunc? Closed => EntranceDoors.Has(type) && Npc?.GetFunc() is { Unlocked: false } feature ? feature : null;

    protected override void OnCreate() => goSelected?.Active = false;

    protected override void OnStart() => World.Get<Entrances>().Newest[type] = this;

    protected override void OnDestroy()
    {
        var newest = World.Get<Entrances>().Newest;
        if (ReferenceEquals(newest.GetValueOrDefault(type), this)) newest.Remove(type);
    }

    /// <summary>Those of one world.</summary>
    sealed class Entrances : WorldService
    {
        public readonly Dictionary<EntranceType, DisplayEntrance> Newest = [];
    }
}

/// <summary>
/// A reason to visit somebody other than their feature, such as a task's talk. A class of this kind is found by itself and asked
/// whenever the avatar reaches a character.
/// </summary>
public abstract class TownErrand
{
    static readonly TownErrand[] all =
    [
        .. typeof(TownErrand).Assembly.GetTypes().Where(static kind => kind.IsSubclassOf(typeof(TownErrand)) && !kind.IsAbstract)
            .Select(static kind => (TownErrand)Activator.CreateInstance(kind)!).OrderBy(static errand => errand.Order),
    ];

    /// <summary>Those with lower numbers are asked first.</summary>
    protected virtual int Order => 0;

    internal static TownErrand? For(DisplayEntrance entrance) => Array.Find(all, errand => errand.LeadsTo(entrance));

    /// <summary>Does what is to be done there.</summary>
    public abstract void Begin();

    /// <summary>Whether it has sent the player to this character.</summary>
    protected abstract bool LeadsTo(DisplayEntrance entrance);
}
