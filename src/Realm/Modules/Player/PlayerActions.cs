/*
 * Writes the chosen name, avatar, frame and title into the player's profile, with the checks ahead
 * of the writes so that a refused choice leaves the old one standing.
 */
namespace Realm.Modules;

/// <summary>The player's name and looks.</summary>
sealed partial class PlayerActions : ModuleActions
{
    /// <summary>Gives the player's gems. The first name costs nothing.</summary>
    public JArray ChangeName(string name)
    {
        Nickname.Check(name);
        Check(name != Me.Profile.Nickname, "昵称未更改!");
        // An empty nickname marks a first name, so the price must be worked out before the new
        // name is stored.
        int price = Me.Profile.Nickname.Length == 0 ? 0 : Tables.Number("Player.RenameGemCost");
        var gems = Bag.Take(ItemType.Gem, price);
        Me.Profile.Nickname = name;
        return [gems[1]];
    }

    /// <summary>The pictures of heroes have the heroes' numbers.</summary>
    public void ChangeAvatar(int heroID) => Me.Profile.AvatarID = Heroes.Find(heroID).ID;

    public void ChangeFrame(int iconID)
    {
        int score = Me["Achieve"]["Score"].OptInt(0);
        // Passes for the default frame, an owned head frame item with this icon, or a nameless
        // honor whose needed score is reached: 50 opens one at 50, not at 51.
        Check(iconID == Tables.Number("Player.DefaultFrame")
            || Tables.All<PlayerRows.Item>().Any(item =>
                item.ItemType == ItemType.PlayerHeadFrame && item.Icon == iconID && Bag.AmountOf(item.ID) > 0)
            || Tables.All<PlayerRows.Achieve>().Any(honor =>
                honor.Name is null && honor.Frame == iconID && score >= honor.NeedScore), "您还没有该头像框");
        Me.Profile.FrameID = iconID;
    }

    /// <param name="itemID">0 takes the title off.</param>
    public void ChangeTitle(int itemID)
    {
        // 0 passes at once, and the item's row is looked up only when the bag holds it.
        Check(itemID == 0 || Bag.AmountOf(itemID) > 0
            && Tables.Find<PlayerRows.Item>(itemID)!.ItemType is ItemType.PlayerHeadTitle or ItemType.PlayerHeadTitleRob, "您还没有该称号");
        Me.Profile.TitleID = itemID;
    }
}
