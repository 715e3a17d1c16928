/*
 * Tells whether a piece can be made, has the server make it, and keeps a red dot for it.
 * GetFuseState is the test behind both Fuse and the dot. While NotifyEnable is on,
 * Client.Equip.OnStockChange listens to the stock of each material, and CheckNotify works the dot
 * out anew from the state of that moment.
 */
namespace GameClient;

// Making a piece.
public sealed partial class EquipData
{
    public bool CanBeSynthesis => GetFuseState(null) == EquipFuseState.CanBeFused;

    /// <summary>Whether one of the player's heroes has the career for it, and whether one also has the level.</summary>
    public bool SuitsSomebody => Client.Me.GetHeroEnumerator().Any(hero => hero.IsFor(this));
    public bool HasWearer => Client.Me.GetHeroEnumerator().Any(hero => hero.CanDressedEquip(this));

    /// <summary>Whether it keeps a red dot, lit while one can be made that a hero of the player's can wear.</summary>
    public bool NotifyEnable
    {
        get => NotifyMark is not null;
        set
        {
            // Keeps a repeated true from subscribing twice, and a repeated false from reaching for
            // a mark that isn't there.
            if (value == NotifyEnable) return;
            if (value)
            {
                NotifyMark = new();
                NotifyMark.SetParentNotify(Client.Equip.MarkFor(this));
                foreach (var material in SubItems) material.Data.OnAmountChange += Client.Equip.OnStockChange;
                // The handlers hear only later changes, so what the bag holds already is checked
                // here.
                CheckNotify();
            }
            else
            {
                foreach (var material in SubItems) material.Data.OnAmountChange -= Client.Equip.OnStockChange;
                NotifyMark!.Reset();
                NotifyMark = null;
            }
        }
    }

    public void CheckNotify() =>
        NotifyMark?.ChangeNotify(Client.Equip.GetIntensifyFunc() is { Unlocked: true } && CanBeSynthesis && IsOfUse);

    public EquipFuseState GetFuseState(ItemData? ratingStone)
    {
        if (GoldCost is not { } cost) return EquipFuseState.CanNotFuse;
        foreach (var material in SubItems) if (material.Data.NowAmount < material.Amount) return EquipFuseState.NeedSubItem;
        // The first lack is the one told: materials, then stones, then gold. With 2 stones needed,
        // 1 held and too little gold it gives NeedRatingStone; with null for the stone that test
        // is skipped, and the same purse gives NoGold.
        return ratingStone is not null && ratingStone.NowAmount < RatingStoneCount ? EquipFuseState.NeedRatingStone
            : Client.Me.Gold.Amount < cost ? EquipFuseState.NoGold : EquipFuseState.CanBeFused;
    }

    /// <summary>Makes one, of better quality with a stone.</summary>
    public void Fuse(ItemData? ratingStone, Action<bool, EquipInfo?>? onDone)
    {
        if (GetFuseState(ratingStone) != EquipFuseState.CanBeFused)
        {
            onDone?.Invoke(false, null);
            return;
        }
        EquipInfo? made = null;
        // The reply handler fills made, and the callback reads it only when it runs, so it passes
        // null if no reply was taken in.
        Client.DataPack.Ask("Equip", "Fuse", [ID, ratingStone?.ID], isDone => onDone?.Invoke(isDone, made), (CraftReply reply) =>
        {
            made = new(this, reply.Rating, 0, 0) { Index = reply.Index };
            Client.Equip.AddInfo(made);
            Client.Me.Gold.SetAmount(reply.Gold);
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            Client.EventMgr.Send(new EquipmentBuilt(ID));
            Client.EventMgr.SendEvent(EventEnum.Task_BuildEquip, []);
        });
    }

    bool IsOfUse => Client.Me.GetHeroEnumerator().Any(hero => hero.GainByMaking(this) > 0);
}
