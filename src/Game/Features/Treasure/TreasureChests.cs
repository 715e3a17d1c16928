using System.Numerics;

namespace Game;

/// <summary>Keeps the chests of a region standing during their hours.</summary>
public sealed class SpawnTreasureChest : Component
{
    const float StartDelay = 1;
    static readonly EventEnum[] changes = [EventEnum.BoxEventStart, EventEnum.BoxEventEnd, EventEnum.Player_LevelUp];

    public Template chest = null!;

    public List<TreasureBoxObj> BoxObjs { get; } = [];

    protected override void OnStart()
    {
        if (!Client.IsInited) return; // somebody just looks at the place
        foreach (var change in changes) Client.EventMgr.AddListener(change, Initialize);
        Client.EventMgr.AddListener(EventEnum.System_OverDay, BeginDay);
        After(StartDelay, () => BeginDay(EventEnum.None, []));
    }

    protected override void OnDestroy()
    {
        foreach (var change in changes) Client.EventMgr?.RemoveListener(change, Initialize);
        Client.EventMgr?.RemoveListener(EventEnum.System_OverDay, BeginDay);
    }

    // A day may also have begun while the player was in a battle.
    void BeginDay(EventEnum eventType, object[] args)
    {
        if (!Client.IsInited) return;
        if (Client.Treasure.GetFunc() is not { Unlocked: false }) Client.Treasure.GetBoxPos(null);
        PlaceChests();
    }

    void Initialize(EventEnum eventType, object[] args)
    {
        if (Client.Treasure.EventBoxes.Count == 0) BeginDay(eventType, args);
        else PlaceChests();
    }

    // One that is being opened stays until it has shown what it holds.
    void PlaceChests()
    {
        foreach (var box in BoxObjs.Where(static box => box is { IsDestroyed: false, IsOpened: false })) box.Node.Destroy();
        BoxObjs.RemoveAll(static box => box.IsDestroyed || !box.IsOpened);
        foreach (var place in Client.Treasure.ChestsIn(Client.Scene.CurrentScene).Except(BoxObjs.ConvertAll(static box => box.Pos)))
        {
            BoxObjs.Add(chest.Build(Node, node => node.Position = place.Position).Get<TreasureBoxObj>()!);
            BoxObjs[^1].Pos = place;
        }
    }
}

/// <summary>A chest in the city. It opens when the avatar steps up to it.</summary>
public sealed class TreasureBoxObj : Component
{
    const float OpeningSeconds = 0.6f, OpenAngle = -110;

    bool wasNear, isSought;

    public Node lid = null!;
    public float reach = 1.6f;

    [NotASetting] public RewardBoxPos Pos { get; set; } = null!;
    public bool IsOpened { get; private set; }

    // Whoever arrives beside it wants to see it open. The map goes away by itself, but nobody who shops meanwhile wants a reel over that.
    static bool CanBeSeen => MainUI.IsBare || MapBoard.instance != null && UI.Load.CurrentLoad == UIType.None;

    protected override void OnFrame()
    {
        if (!CanBeSeen) return;
        bool isNear = MainMenuGameCamera.Ins?.DistanceTo(Node) < reach;
        if (isNear && !wasNear && !IsOpened) Open();
        wasNear = isNear;
    }

    void Open()
    {
        IsOpened = true;
        isSought = Client.Treasure.Sought == Pos;
        MapBoard.instance?.CloseScreen();
        AudioController.Instance?.SetAudio(AudioName.Audio_Open_Chest);
        Tween.Number(this, 0, OpenAngle, OpeningSeconds, TurnLid).Ease(Easing.OutBack);
        var opening = new Suspense(this, OpeningSeconds);
        Client.Treasure.GetBoxReward(Pos.PosID, (isDone, rewards, id) => opening.Then(() => ShowReward(isDone, rewards, id)));
    }

    void ShowReward(bool isDone, List<RewardItemInfo> rewards, int rewardId)
    {
        if (!isDone) Shut();
        else if (rewards.Count == 0) Vanish(static () => TextTip.Show("可恶啊！又没找到"));
        else
            UnaskedDialogs.Interrupt(() => MapGetRewardDialog.Show(() => Vanish(() => GetItemDialog.ShowInPassing("恭喜", rewards)),
                Math.Max(0, Client.Treasure.rewardBoxItems.FindIndex(reward => reward.ID == rewardId)) + 1));
    }

    // The player can step away and try again.
    void Shut()
    {
        IsOpened = false;
        if (!IsDestroyed) TurnLid(0);
    }

    void Vanish(Action tell)
    {
        Client.Treasure.IsSeeking = isSought && Client.Treasure.Sought == Pos; // unless the player has walked off meanwhile
        tell();
        UI.EventMgr.ShowAnnouncement();
        if (IsDestroyed) return; // the region was left meanwhile
        Effect.Show("effects/DeathPuff", Node.WorldPosition);
        Node.Destroy();
    }

    void TurnLid(float angle) => lid.Angles = Vector3.UnitX * angle;
}
