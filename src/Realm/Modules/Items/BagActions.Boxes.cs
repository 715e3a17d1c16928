/*
 * Opens boxes, either by weighted draws or by the player's own choice. Both ways take the boxes
 * from the bag first and end in Hand, which gives the contents and writes the reply.
 */
namespace Realm.Modules;

// Boxes that hold other things.
sealed partial class BagActions
{
    public BoxReply UseRewardBox(int box, int amount)
    {
        Check(Find(box).ItemType == ItemType.RewardBox, "该物品不能打开");
        Check(amount is > 0 and <= GameClient.RewardBox.MostAtOnce, "数量有误");
        Bag.Take(box, amount);
        var draws = Tables.All<RewardBox>().Where(row => row.ID == box).ToArray();
        if (draws.Length == 0) throw new InvalidDataException($"The game data don't say what is in the box {box}");
        // Each box is drawn for separately, then equal items are added up: draws of 2, 2 and 1 of
        // items 7, 7 and 9 become 4 of item 7 and 1 of item 9.
        var found = Enumerable.Range(0, amount).Select(_ => Draw(draws, static row => row.Weight)).GroupBy(row => row.ItemID)
            .Select(rows => new Goods(rows.Key, rows.Sum(row => row.ItemAmount))).ToArray();
        return Hand(found, box);
    }

    /// <summary>Opens a box from which the player takes one thing.</summary>
    public BoxReply UseMultiChoiceRewardBox(int box, int choice)
    {
        var choices = Tables.All<MultiChoiceRewardBox>().Where(row => row.ID == box).ToArray();
        // The choice counts from 0 in the order of the table. An item without rows here has no
        // valid choice, so it is refused before anything is taken.
        Check(choice >= 0 && choice < choices.Length, "请选择奖励");
        Bag.Take(box, 1);
        return Hand([new(choices[choice].ItemID, choices[choice].ItemAmount)], box);
    }

    BoxReply Hand(Goods[] found, int box)
    {
        // Given before the reply is built, so that the rows and the count of boxes include what
        // was found.
        Bag.Give(found);
        return new(Goods.Write(found), Bag.Rows, Bag.AmountOf(box));
    }

    sealed record RewardBox(int ID, int ItemID, int ItemAmount, int Weight);
    sealed record MultiChoiceRewardBox(int ID, int ItemID, int ItemAmount);
}
