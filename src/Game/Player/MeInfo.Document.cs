/*
 * Fills the player from a JSON document and keeps what depends on the levels in step afterwards.
 * InitInfo has the base class read the profile, then hooks the level handlers, reads the cards and
 * builds Stamina. Later level changes run through those handlers, which adjust the limits before
 * they send their event, so listeners find the new values.
 */
using System.Globalization;

namespace GameClient;

// What the player's document says, and what follows when it changes.
public sealed partial class MeInfo
{
    /// <summary>Whether they came before some features moved to later levels; what was theirs stays theirs.</summary>
    public bool IsVeteran { get; private set; }

    /// <summary>Takes the whole document of the player.</summary>
    public override void InitInfo(JObject json)
    {
        var profile = json["Player"].AsObject();
        base.InitInfo(profile);
        posID = profile["TreasurePos"].OptInt(0);
        // A profile without the flag counts as a veteran's, since a missing value reads as false.
        IsVeteran = !profile["HasLateFeatures"].OptBool(false);
        Level.OnLevelChange += OnLevelChange;
        Level.OnExpChange += static () => Tell(EventEnum.Player_ExpChange);
        Level.OnAdvanedLevelChange += static (old, now) => Client.EventMgr.Send(new AdvancedLevelUp(old, now));
        VIPLevel.OnLevelChange += OnVIPLevelChange;

        MonthCard = ReadCard(json["MonthCard"], EventEnum.Player_GetMonthCard);
        ExtremeCard = ReadCard(json["ExtremeCard"], EventEnum.Player_GetExtremeCard);
        StaminaCard = ReadCard(json["StaminaCard"], EventEnum.Player_GetStaminaCard);

        // Level and VIPLevel must be in place by now, as maximum and period come from their data.
        Stamina = new(MostStamina, StaminaPeriod, Client.System.GetMiscValue<int>("Stamina.LimitValue"));
        Stamina.Init(json["Stamina"].OptObject());

        // Cleared first, so a level missing from this document doesn't keep its old state.
        VIPPackageState.Clear();
        var packages = json["VipPackage"].OptObject();
        foreach (string level in packages.Keys)
            VIPPackageState[int.Parse(level, CultureInfo.InvariantCulture)] = packages[level].OptBool(false);

        // Goes through Client.Me when the message arrives, not through the instance that
        // registered it.
        Client.DataPack.RegisterRPC("Player.TitleRob", static message => Client.Me.LoseTitle(message[0].AsInt(), message[1].OptString()));
    }

    /// <summary>
    /// The fraction of the product is dropped: 151.5 would give 151.
    /// </summary>
    int MostStamina => (int)(VIPLevel.Data.MaxStamina * Level.Data.MaxStamina);
    int StaminaPeriod => (int)(VIPLevel.Data.StaRestoreRate * Client.System.GetMiscValue<int>("Stamina.RestoreTime"));

    void OnLevelChange(int old, int now)
    {
        Stamina.SetMaxValue(MostStamina);
        foreach (var hero in GetHeroEnumerator()) hero.Level.GoOn();
        Client.EventMgr.Send(new LevelUp(old, now));
    }

    void OnVIPLevelChange(int old, int now)
    {
        // The period depends on the VIP level too, so both are set here.
        Stamina.SetConfig(MostStamina, StaminaPeriod);
        Client.Hero.UpdateSkillPointLimits();
        Client.Pet.UpdateRestoreTime();
        Client.EventMgr.Send(new VipLevelUp(old, now));
        // Only now, since this very level may have opened the feature.
        if (Client.Buff.GetVipBuffFunc() is { Unlocked: true }) Client.Buff.UpdateBuff(BuffType.VIP, null);
    }

    // Someone else has it now.
    void LoseTitle(int itemID, string info)
    {
        // Title and item go before the event, so listeners already see the loss.
        TitleID = 0;
        Client.Bag.RemoveItem(itemID);
        Client.EventMgr.Send(new TitleLost(itemID, info));
    }

    static SpecialCard ReadCard(JToken json, EventEnum onChange)
    {
        var card = new SpecialCard(json.OptObject());
        // Hooked after the card is built, so reading it sends nothing; What tells the three cards
        // apart.
        card.OnChange += (old, now) => Client.EventMgr.Send(new CardChanged(old, now) { What = onChange });
        return card;
    }

    static void Tell(EventEnum what) => Client.EventMgr.SendEvent(what, []);
}
