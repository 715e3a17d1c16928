/*
 * Draws one background or trail as a cell of a ShelfPage and passes clicks on to that page.
 * SetData stores the item and fills in picture, name and price, then RefreshUI asks the page's
 * shelf which marks to show. TimeEffectItem adds a live trail, which OnFrame drives round an
 * ellipse.
 */
namespace MergeBlock;

/// <summary>A background or a trail in its frame: locked, on sale, owned or in use.</summary>
public class ShelfItem : PageItem
{
    public Picture theme = null!;
    public Label title = null!, amount = null!;
    public Node mask = null!, price = null!, tick = null!, bagTag = null!;
    public Effect unlockPar = null!;

    [NotASetting] public ItemData Item { get; private set; } = null!;

    ShelfPage Page => Node.GetAbove<ShelfPage>()!;

    public void OnClickSelf() => Page.Choose(this);

    public override void SetData(object data)
    {
        Item = (ItemData)data;
        theme.Path = Item.Icon;
        title.Text = Item.Name;
        amount.Text = $"{Item.Price}";
        RefreshUI();
    }

    public override void RefreshUI()
    {
        var shelf = Page.Shelf;
        int id = Item.Id;
        // The item on sale shows its price under the mask as well, because the shelf owns only
        // what comes before Next.
        price.Active = id == shelf.Next;
        tick.Active = id == shelf.Selected;
        bagTag.Active = shelf.IsOfBag(id);
        mask.Active = !shelf.Owns(id);
    }

    public void BuySuccess()
    {
        Sound.Play(MusicEnum.Unlock);
        unlockPar.Node.Active = true;
        Node.Bounce(1.1f);
    }
}

/// <summary>The frame of a trail, in which that runs round and round.</summary>
public sealed class TimeEffectItem : ShelfItem
{
    const float TurnsASecond = 0.55f, BetweenSparks = 0.07f;

    public Node stage = null!;
    public Vector2 round;

    TrailEffect? trail;
    float untilSpark;

    public override void SetData(object data)
    {
        base.SetData(data);
        trail?.Node.Destroy();
        trail = TrailEffect.Build(Item.Id, stage);
    }

    protected override void OnFrame()
    {
        if (trail == null) return;
        untilSpark -= Time.Delta;
        if (untilSpark > 0) return;
        untilSpark = BetweenSparks;
        // A turn takes 1 / 0.55, about 1.8 seconds. The id shifts the angle, so trails with
        // neighbouring ids do not run in step.
        var (sin, cos) = MathF.SinCos((float)(Time.Now * TurnsASecond % 1) * MathF.Tau + Item.Id);
        trail.ShowParticleRandom(new(round.X * cos, round.Y * sin, 0));
    }
}
