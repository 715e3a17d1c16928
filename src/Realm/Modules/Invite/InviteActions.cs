using System.Globalization;

namespace Realm.Modules;

/// <summary>Invitation codes. A code is its owner's number in disguise, so that a mistyped one names nobody; it is no secret.</summary>
sealed class InviteActions : ModuleActions
{
    const long Disguise = 48271;

    /// <summary>Gives the player's own code, and whether they have used somebody's.</summary>
    public JArray GetState() => [$"{Me.ID * Disguise:X8}", Inviter != 0];

    public void UseInviteCode(string code)
    {
        Check(Inviter == 0, "你已经使用过邀请码");
        Check(long.TryParse(code, NumberStyles.AllowHexSpecifier, null, out long number) && number % Disguise == 0
            && number / Disguise is > 0 and <= int.MaxValue, "邀请码不存在");
        int id = (int)(number / Disguise);
        Check(id != Me.ID, "不能使用自己的邀请码");
        Check(Request.Realm.HasPlayer(id), "邀请码不存在");
        if (!IsResident(id)) Of<InviteActions>(id).Welcome(Me);
        Me["_Invite"]["By"] = id;
        My<MailActions>().Send("有人引路", "半边符对上了另外半边。这点盘缠，路上用。", Gems("GuestGems"));
    }

    int Inviter => Me["_Invite"]["By"].OptInt(0);

    void Welcome(Player guest)
    {
        Check(Inviter != guest.ID, "对方是你邀请来的");
        int guests = Me["_Invite"]["Guests"].OptInt(0) + 1;
        Me["_Invite"]["Guests"] = guests;
        if (guests <= Tables.Number("Invite.MostRewarded"))
            My<MailActions>().Send("引路有谢", $"{guest.Profile.ShownName}拿着你的邀请码上路了。", Gems("InviterGems"));
    }

    Goods[] Gems(string setting) => [new(Bag.First(ItemType.Gem), Tables.Number($"Invite.{setting}"))];
}
