using System.Numerics;
using Game;

namespace GameClient;

/// <summary>How the player comes into the region that is being loaded.</summary>
public enum Arrival { Returning, OnFoot, QuickTravel, Reset }

// Journeys: their targets outlive the scenes. Here the next region is chosen, the town camera walks inside one, a portal loads the next,
// and its PortalManager takes the journey up again.
public sealed partial class ModScene
{
    public const PortalEnum DefaultSceneId = PortalEnum.None;
    public const int DefaultNpcId = -1;
    public static readonly Vector3 DefaultPos = new(0, -100000, 0);

    /// <summary>Where the journey leads: to a region, and there to a character or a position.</summary>
    [NotASetting] public PortalEnum TargetSceneId { get; set; } = DefaultSceneId;
    [NotASetting] public int TargetNPCId { get; private set; } = DefaultNpcId;
    [NotASetting] public Vector3 TargetPos { get; private set; } = DefaultPos;

    /// <summary>The region behind the portal that the avatar walks to, and the region that it left last.</summary>
    [NotASetting] public PortalEnum NextSceneId { get; private set; } = DefaultSceneId;
    [NotASetting] public PortalEnum FromScene { get; private set; } = DefaultSceneId;

    [NotASetting] public Arrival Arrival { get; set; }

    /// <summary>Whether the player wants to travel quickly.</summary>
    [NotASetting] public bool UseShoes { get; set; }

    /// <summary>The next pair of shoes isn't used up.</summary>
    [NotASetting] public bool freeUse { get; set; }

    /// <summary>Whether the avatar finds its way by itself just now.</summary>
    [NotASetting] public bool AutoPathing { get; private set; }

    /// <summary>Whether the avatar walks to something that opens when it gets there: a talk, a screen or another region.</summary>
    public bool IsOnErrand => AutoPathing || TargetNPCId != DefaultNpcId || NextSceneId != DefaultSceneId;

    /// <summary>Travels to a position; without a region in the current one. The callback hears whether the journey has begun.</summary>
    public void MoveToPos(PortalEnum targetScene, Vector3 pos, bool useShoes, bool Manual, Action<bool>? onDone) =>
        Travel(new(targetScene, DefaultNpcId, pos, Manual, useShoes), onDone);

    /// <summary>Travels to a character, or with <see cref="DefaultNpcId"/> just into a region.</summary>
    public void MoveToNpc(PortalEnum targetScene, int npcId, bool useShoes, bool Manual) =>
        Travel(new(targetScene, npcId, DefaultPos, Manual || Client.RingTask.AutoPlay, useShoes && !IsShort(npcId)));

    /// <summary>The same at once, and for nothing.</summary>
    public void JumpToNpc(PortalEnum targetScene, int npcId) => Travel(new(targetScene, npcId, DefaultPos, false), pay: PayNothing);

    /// <summary>
    /// Goes to a character whom a task or a level has named. The avatar walks or uses its shoes, but no further than through one portal:
    /// whoever stands beyond is reached at once.
    /// </summary>
    public void Visit(int npcId)
    {
        if (Npcs.GetValueOrDefault(npcId) is { } npc) GoOnErrand(new(npc.SceneID, npcId, DefaultPos, Client.RingTask.AutoPlay));
    }

    /// <summary>The same for a place.</summary>
    public void Visit(PortalEnum region, Vector3 place) => GoOnErrand(new(region, DefaultNpcId, place, false));

    /// <summary>
    /// Goes on to the next place of a round, which is the same every day: the avatar walks some seconds at most, and is in another region
    /// at once. No shoes are worn out unasked.
    /// </summary>
    public void GoOnTo(PortalEnum region, Vector3 place)
    {
        bool isHere = region == CurrentScene;
        if (isHere) MainMenuGameCamera.Ins?.ComeNear(place);
        Travel(new(region, DefaultNpcId, place, false), pay: isHere ? null : PayNothing);
    }

    public void MoveToNpcByGem(PortalEnum targetScene, Action<bool>? onDone, int npcId) =>
        Travel(new(targetScene, npcId, DefaultPos, false), onDone, UseGem);

    /// <summary>Puts the player at the beginning of a region.</summary>
    public void ResetPos(PortalEnum targetScene)
    {
        ResetScene();
        Leave(targetScene, Arrival.Reset);
    }

    /// <summary>Forgets the journey's targets.</summary>
    public void ResetScene()
    {
        TargetSceneId = DefaultSceneId;
        NextSceneId = DefaultSceneId;
        TargetNPCId = DefaultNpcId;
        TargetPos = DefaultPos;
        SetAutoPathing(false);
    }

    /// <summary>
    /// The player has turned to something else, which ends the walk and whatever was to follow it: a talk, a screen, a search.
    /// </summary>
    public void GiveUp()
    {
        bool wasLed = AutoPathing;
        Client.EventMgr.Send(new AvatarSteered(true));
        if (IsOnErrand) StopMoving();
        if (wasLed) TextTip.Show("自动寻路中断");
    }

    /// <summary>The same before something that wants the avatar to stand: a walk to no place in particular might cross a portal.</summary>
    public void StandStill()
    {
        GiveUp();
        StopMoving();
    }

    public void StopMoving()
    {
        ResetScene();
        MainMenuGameCamera.Ins?.Halt();
    }

    /// <summary>The player has chosen something in the town to walk to, or nothing any more.</summary>
    public void SetCurrentNpc(IMainMenuCanBeSelected? npc)
    {
        if (npc?.GetDisplayEntrace() is { } entrance) MoveToNpc(CurrentScene, entrance.NpcId, false, true);
        else ResetScene();
    }

    /// <summary>The avatar has walked into a portal.</summary>
    public void EnterScene(PortalItem portal)
    {
        if (portal.SceneID == TargetSceneId) TargetSceneId = DefaultSceneId;
        Leave(portal.SceneID, Arrival.OnFoot);
    }

    /// <summary>The neighbouring region through whose portal the avatar comes in.</summary>
    public PortalEnum GetFromScene() => GetPreviousPortal(FromScene, CurrentScene);

    /// <summary>Goes on towards the targets, if there are any.</summary>
    public void ContinueJourney(bool isQuick)
    {
        if (MainMenuGameCamera.Ins is not { } town) return;
        if (TargetSceneId != DefaultSceneId && TargetSceneId != CurrentScene)
        {
            NextSceneId = GetNextPortal(CurrentScene, TargetSceneId);
            town.MoveToPortal(NextSceneId);
        }
        else if (TargetNPCId != DefaultNpcId) town.MoveToNpc(TargetNPCId, isQuick);
        else if (TargetPos != DefaultPos) town.MoveToTargetPos(TargetPos, isQuick);
        else ResetScene();
    }

    /// <summary>The avatar is at the end of a way. Portals and characters see to the rest of their journeys themselves.</summary>
    public void EndWalk()
    {
        if (NextSceneId == DefaultSceneId && TargetNPCId == DefaultNpcId) ResetScene();
    }

    public void UseQuickShoe(Action<bool> onDone)
    {
        if (freeUse)
        {
            freeUse = false;
            onDone(true);
        }
        else if (Shoes is { } shoes) shoes.UseItem(1, onDone);
        else
        {
            TextTip.Show("神行靴数量不足");
            onDone(false);
        }
    }

    public void UseGem(Action<bool> onDone) => Client.Me.Gem.UseGem(onDone);

    static BagItemInfo? Shoes => Client.Bag.FindItemByType(ItemType.QuickShoe) is { Amount: > 0 } shoes ? shoes : null;
    static MountInfo? RestedMount => Client.Me.FollowMount is { FreeShoesInfo.NowValue: > 0 } mount ? mount : null;

    readonly record struct Journey(PortalEnum Scene, int NpcId, Vector3 Pos, bool IsManual, bool UsesShoes = false);

    /// <summary>Walks, or pays and is there at once. Nothing is paid for a journey that leads nowhere.</summary>
    /// <param name="pay">What pays for it in place of shoes.</param>
    void Travel(Journey journey, Action<bool>? onDone = null, Action<Action<bool>>? pay = null)
    {
        if (journey.Scene == DefaultSceneId) journey = journey with { Scene = CurrentScene };
        if (!LeadsSomewhere(journey))
        {
            onDone?.Invoke(false);
            return;
        }
        // A press on somebody in the city has told before that it was by hand.
        Client.EventMgr.Send(new AvatarSteered(journey.IsManual && journey.Pos != DefaultPos));
        if (journey.UsesShoes) pay = FindMeansOrWalk();
        if (pay is null)
        {
            Begin(journey, isQuick: false);
            onDone?.Invoke(true);
        }
        else
        {
            StopMoving(); // or the avatar might cross a portal while the payment is under way
            pay(isPaid =>
            {
                if (isPaid) Begin(journey, isQuick: true);
                onDone?.Invoke(isPaid);
            });
        }
    }

    void GoOnErrand(Journey errand)
    {
        if (!IsMainScene()) return;
        bool isFar = errand.Scene != CurrentScene && GetNextPortal(CurrentScene, errand.Scene) != errand.Scene;
        if (isFar) Travel(errand, pay: PayNothing);
        else Travel(errand with { UsesShoes = UseShoes && !IsShort(errand.NpcId) });
    }

    /// <summary>Whether the way to somebody is short without shoes, too.</summary>
    static bool IsShort(int npcId) => IsBeside(npcId)
        || MainMenuGameCamera.Ins?.TryGetSelectedByNpcId(npcId)?.GetDisplayEntrace() is { IsFamiliar: true };

    /// <summary>Whether the avatar stands before somebody, so that there is no way to go.</summary>
    public static bool IsBeside(int npcId) => MainMenuGameCamera.Ins is { } town && town.TryGetSelectedByNpcId(npcId) is { } there
        && town.DistanceTo(there.GetTransform()) < town.DistanceCanChat;

    bool LeadsSomewhere(Journey journey)
    {
        if (!IsMainScene() || Arrival != Arrival.Returning || !Regions.ContainsKey(journey.Scene)) return false; // or still under way
        bool isKnown = journey.NpcId == DefaultNpcId || Npcs.GetValueOrDefault(journey.NpcId)?.SceneID == journey.Scene;
        bool isThere = journey.Scene == CurrentScene && journey.NpcId == DefaultNpcId && journey.Pos == DefaultPos;
        if (!isKnown) Log.Error("Npc 不存在");
        if (isThere) TextTip.Show("正处于目的场景");
        return isKnown && !isThere;
    }

    void Begin(Journey journey, bool isQuick)
    {
        TargetSceneId = journey.Scene;
        NextSceneId = DefaultSceneId;
        TargetNPCId = journey.NpcId;
        TargetPos = journey.Pos;
        SetAutoPathing(!isQuick && !journey.IsManual);
        if (isQuick && journey.Scene != CurrentScene) Leave(journey.Scene, Arrival.QuickTravel);
        else ContinueJourney(isQuick);
    }

    void Leave(PortalEnum region, Arrival arrival)
    {
        FromScene = CurrentStayScene;
        CurrentStayScene = region;
        NextSceneId = DefaultSceneId;
        Arrival = arrival;
        MainMenuGameCamera.Ins?.Halt();
        PortalItem.MoveToScene(region);
    }

    static void PayNothing(Action<bool> onDone) => onDone(true);

    /// <summary>What pays for quick travel. Without the means the player is told, and walks from now on.</summary>
    Action<Action<bool>>? FindMeansOrWalk()
    {
        if (RestedMount is not null || Shoes is not null) return PayQuickTravel;
        TextTip.Show("神行靴数量不足!");
        UseShoes = false;
        return null;
    }

    void PayQuickTravel(Action<bool> onDone)
    {
        if (RestedMount is { } mount) Client.Mount.UseShoes(mount.Data.ID, onDone);
        else UseQuickShoe(onDone);
    }

    void SetAutoPathing(bool isOn)
    {
        if (AutoPathing == isOn) return;
        AutoPathing = isOn;
        Client.EventMgr.Send(new AutoPathingSwitched(isOn));
    }

    void ForgetJourneys()
    {
        UseShoes = freeUse = AutoPathing = false;
        FromScene = DefaultSceneId;
        Arrival = Arrival.Returning;
        ResetScene();
    }
}
