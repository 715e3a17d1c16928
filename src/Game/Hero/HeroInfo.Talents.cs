namespace GameClient;

// Drawing new talents for the hero, and giving them back.
public partial class HeroInfo
{
    public const int discardTalentAmountLimit = 5;

    public enum ResetTalentState { NoNeed, NoGem, CanReset }

    /// <summary>The talents that new draws replaced; null before the server was asked.</summary>
    public List<TalentInfo>? DiscardedTalents { get; private set; }

    /// <summary>The gems for giving all talents back.</summary>
    public int ResetTalentGemCost => Client.System.GetMiscValue<int>("Hero.ResetTalentGemCost");

    public ResetTalentState GetResetTalentState() => throw new NotImplementedException();

    /// <summary>The soul material that an exchange with a discarded talent takes; below 0 some comes back.</summary>
    public int GetExchangeNeedPowdr(int discardedIndex, int nowIndex) => throw new NotImplementedException();

    /// <summary>Buys locks, which keep talents through a new draw.</summary>
    public void BuyTalentLock(int amount, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Turns items into soul material.</summary>
    public void GetSophia(List<ItemAmount> listCost, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Draws new talents for all places but these.</summary>
    public void ResetTalent(List<int> ids, Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Gives all talents back for gems.</summary>
    public void ResetTalent(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Fetches <see cref="DiscardedTalents"/>.</summary>
    public void GetDiscardedTalents(Action<bool>? onDone) => throw new NotImplementedException();

    public void ExchangeTalents(int discardedIndex, int nowIndex, Action<bool>? onDone) => throw new NotImplementedException();
}
