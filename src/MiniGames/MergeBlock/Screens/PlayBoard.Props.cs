namespace MergeBlock;

// The saw and the clock. Each is given once, when it is first needed; later ones come from the stock, or else cost a video.
public sealed partial class PlayBoard
{
    const float ClockOfferedAfter = 12, RefillTime = 0.2f;

    bool isUsingProp;

    public PropItem PropSaw = null!, PropTime = null!;
    public Picture FlyItem = null!;
    public GetPropPage PropPage = null!;

    /// <summary>Darkens all but the props while a finger points at a new one.</summary>
    public Node propShade = null!;

    bool IsPointingAtProp => propShade.Active;

    public void UseSaw()
    {
        if (PropSaw.IsUnlocked && !Game.HasLinks) CommonTip.Show("NO_LINKS".ToLocalized());
        else Pay(PropSaw, Stats.Ad_Reward_Saw_Click, Stats.Ad_Reward_Saw_Finish, () =>
        {
            Game.UseSaw();
            Stats.Use_Saw_Rune.Trigger(("runelocal", Game.Mode));
            ShowUse(PropSaw, board.Node, static () => Sound.Play(MusicEnum.Saw));
        });
    }

    public void ResetTimer()
    {
        if (PropTime.IsUnlocked && Game.IsTimeFull) CommonTip.Show("TIME_IS_FULL".ToLocalized());
        else Pay(PropTime, Stats.Ad_Reward_Clock_Click, Stats.Ad_Reward_Clock_Finish, () =>
        {
            Game.ResetTimer();
            ShowUse(PropTime, Bar.Node, AddTimerAni);
        });
    }

    public void OnShadeClick() => PointAt(null);

    void RefreshPropUI()
    {
        PropSaw.Refresh();
        PropTime.Refresh();
    }

    void OfferProps()
    {
        if (Game.IsTutorial) return;
        if (Game.HasLinks && !PropSaw.IsGiven) Unlock(PropSaw);
        else if (Game.timer > ClockOfferedAfter && !PropTime.IsGiven) Unlock(PropTime);
    }

    void Unlock(PropItem prop)
    {
        GiveFirst(prop);
        UnlockPropDialog.Show(ClientData.Item.FindItem(prop.type), from => Fly(prop, from, prop.Node, 0, () => PointAt(prop)));
    }

    // It goes into the stock, so it isn't lost to whoever would rather not use it now.
    static void GiveFirst(PropItem prop)
    {
        if (prop.type == ItemType.Saw) ClientData.Game.UnlockSaw = true;
        else ClientData.Game.UnlockTimer = true;
        ClientData.GameData.AcquireReward(new(ClientData.Item.FindItem(prop.type), 1));
    }

    void PointAt(PropItem? prop)
    {
        propShade.Active = prop != null;
        PropSaw.ObjFinger.Active = prop == PropSaw;
        PropTime.ObjFinger.Active = prop == PropTime;
    }

    void Pay(PropItem prop, StatEvent click, StatEvent finish, Action use)
    {
        if (!IsAtRest) return;
        if (!prop.IsUnlocked)
        {
            CommonTip.Show("PROP_LOCKED".ToLocalized());
            return;
        }
        if (!prop.IsGiven) GiveFirst(prop); // whoever has bought one before knows it already
        if (ClientData.GameData.Use(prop.type)) use();
        else Video.Show(click, finish, use);
    }

    // The game has the effect already.
    void ShowUse(PropItem prop, Node target, Action arrive)
    {
        PointAt(null);
        StartGame();
        ClientData.Game.Keep(Game);
        Sound.Play(MusicEnum.Prop);
        EventManager.PropUsed.Trigger(prop.type);
        Fly(prop, board.Node.WorldPosition, target, 0.5f, arrive);
    }

    void Fly(PropItem prop, Vector3 from, Node to, float delay, Action then)
    {
        isUsingProp = true;
        FlyItem.Path = ClientData.Item.FindItem(prop.type).Icon;
        FlyItem.Node.Fly(from, to, 1, 0.34f, delay).Then(() =>
        {
            isUsingProp = false;
            then();
        });
    }

    void AddTimerAni()
    {
        isUsingProp = true;
        Tween.Number(this, Bar.Filled, 1, RefillTime, BarValueChange).Then(() => isUsingProp = false);
    }

    void CollectProp(PropEnum prop, GameItem item)
    {
        var place = board.ToWorld(item.Pos);
        if (prop == PropEnum.Coin)
        {
            ClientData.GameData.AddCoin(1);
            PropPage.Init(prop, place, static () => EventManager.CoinChanged.Trigger(false));
        }
        else if (prop == PropEnum.Key)
        {
            ClientData.Game.GetKey = true;
            pending.Enqueue(() => ShowKey(place)); // the celebration would darken it
        }
    }

    void ShowKey(Vector3 from)
    {
        if (ClientData.Game.GetKey) PropPage.Init(PropEnum.Key, from, static () => { }); // the wardrobe may have been open since
    }
}
