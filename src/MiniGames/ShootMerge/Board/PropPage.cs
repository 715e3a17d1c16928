namespace ShootMerge;

/// <summary>Lets the player choose the blocks for a hammer or a spanner, shows it at work, and charges it.</summary>
public sealed class PropPage : Component
{
    const float FlySeconds = 0.35f, WhirlSeconds = 0.4f, Raised = -35, Struck = 40, Fidget = 9;
    const int FidgetEvery = 2;

    /// <summary>Where the tool is held, seen from the block that it works on.</summary>
    static readonly Vector3 hold = new(44, -8, 0);

    public GameManager game = null!;
    public Picture icon = null!;
    public Node iconPos = null!;
    public Label tip = null!;

    /// <summary>What darkens all but the board.</summary>
    public Node shade = null!;

    readonly List<GameItem> items = [];
    ItemType itemType;
    Tween? fidget;
    bool useProp;

    public void Show(ItemType type)
    {
        itemType = type;
        icon.Path = ModMenu.Item.FindItem(type).Icon;
        tip.Text = (type == ItemType.Hammer ? "TAP_BLOCK_REMOVE" : "TAP_SWAP_BLOCK").ToLocalized();
        AudioManager.Play("ui/equip");
        SetOpen(true);
        icon.Node.Position = iconPos.Position;
        icon.Node.Angles = default;
    }

    /// <summary>A block was touched. The spanner lets go of one that it has already, and changes nothing for its equal.</summary>
    public void Use(GameItem item)
    {
        if (useProp) return;
        if (items is [var chosen] && chosen != item && chosen.Block.IsLike(item.Block))
        {
            CommonTip.Show("EQUAL_BLOCKS".ToLocalized());
            return;
        }
        item.CircleEffect.Active = !items.Remove(item);
        if (item.CircleEffect.Active) items.Add(item);
        if (itemType == ItemType.Hammer) UseHammer(item);
        else if (items is [var first, var second]) UseSpanner(first, second);
    }

    /// <summary>Costs nothing, not even the video, and is refused once the tool is at work.</summary>
    public void Close()
    {
        if (!useProp) Finish();
    }

    protected override void OnStart() => Every(FidgetEvery, () =>
    {
        if (useProp) return;
        var wiggle = Tween.Sequence(this);
        foreach (float part in (float[])[1, -1, 0.6f, -0.4f, 0]) wiggle.Next(Swing(Fidget * part, 0.07f));
        fidget = wiggle;
    }, 1);

    void UseHammer(GameItem item) => Approach(Begin(), item).Next(Swing(Struck, 0.12f).Ease(Easing.InSine)).Call(() =>
    {
        AudioManager.Play("battle/heavy-hit");
        Apply(game.Rules.Hammer(item.Block));
    }).Next(Swing(0, 0.25f)).Then(Finish);

    void UseSpanner(GameItem first, GameItem second)
    {
        var work = Begin();
        foreach (var item in items) Approach(work, item).Call(() => item.ShowRotate(WhirlSeconds)).Next(Swing(Struck, WhirlSeconds));
        work.Wait(0.1f).Then(() =>
        {
            Apply(game.Rules.Spanner(first.Block, second.Block));
            Finish();
        });
    }

    Sequence Begin()
    {
        useProp = true;
        fidget?.Kill();
        return Tween.Sequence(this);
    }

    Sequence Approach(Sequence work, GameItem item) =>
        work.Next(icon.Node.MoveTo(Node.ToLocal(item.Node.WorldPosition) + hold, FlySeconds)).With(Swing(Raised, FlySeconds));

    Tween Swing(float angle, float seconds) => icon.Node.TurnTo(new(0, 0, angle), seconds);

    void Apply(List<Step> steps)
    {
        ClearChoice();
        UsedProp();
        game.Play(steps);
    }

    // The video is the real price: who has neither the prop nor its gems isn't turned away after watching.
    void UsedProp()
    {
        var map = game.Map;
        map.PaidProps.Remove(itemType);
        EventManager.TaskTrigger(TaskType.UseProp, (int)itemType);
        if (!ModMenu.Bag.UseProp(itemType, map.BuyCount(itemType), out bool isBuy)) return;
        if (isBuy)
        {
            AudioManager.Play("ui/coin");
            if (itemType == ItemType.Hammer) map.BuyHammerCount++;
            else map.BuySpannerCount++;
            BagModule.EventOnRefreshProp.Trigger();
        }
        (itemType == ItemType.Hammer ? Stats.Buy_Hammer_Rune : Stats.Buy_Spanner_Rune).Trigger();
    }

    void ClearChoice()
    {
        foreach (var item in items) item.CircleEffect.Active = false;
        items.Clear();
    }

    void Finish()
    {
        ClearChoice();
        useProp = false;
        SetOpen(false);
    }

    void SetOpen(bool isOpen) => Node.Active = shade.Active = isOpen;
}

/// <summary>The button of a prop, with how many there are, or else its price.</summary>
public sealed class PropButton : Component
{
    public ItemType type;
    public Label count = null!, price = null!;
    public Node owned = null!, forSale = null!, film = null!;

    GameBoard Board => Node.GetAbove<GameBoard>()!;

    public void Refresh(MapInfo map)
    {
        int have = ModMenu.Bag.PropCount(type);
        owned.Active = have > 0;
        forSale.Active = have <= 0;
        count.Write(have);
        price.Write(ModMenu.Bag.PropPrice(type, map.BuyCount(type)));
    }

    public void OnClickProp() => Board.UseProp(type);

    protected override void OnFrame() => film.Active = !Board.Map.PaidProps.Contains(type);
}
