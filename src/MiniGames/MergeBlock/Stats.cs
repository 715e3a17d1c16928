/*
 * Makes the events under which the game reports its counts. Those with a fixed name are static
 * fields, made once, and each takes its id from its own field name through Named. Purchases of
 * coins and special offers build their id from a number at the call instead.
 */
using System.Runtime.CompilerServices;

namespace MergeBlock;

/// <summary>What is counted; each is reported under its name here.</summary>
public static class Stats
{
    /// <summary>
    /// Renaming a field changes the id that is reported, here and in the groups below.
    /// </summary>
    public static readonly StatEvent Level_Ordinary_Start = Named(), Level_Ordinary_Finish = Named(), Level_Finish_Get25 = Named(),
        Level_Finish_Disget25 = Named(), Level_Endless_Start = Named(), Level_Endless_Finish = Named(), Use_Saw_Rune = Named(),
        Use_Clock_Rune = Named(), Rate_Game_Good = Named(), Rate_Game_Bad = Named(), Remote_Config_GetSuccess = Named(),
        Remote_Config_GetFail = Named();

    public static readonly StatEvent Buy_Saw_Rune = Named(), Buy_Clock_Rune = Named(), Unlock_Themes = Named(), Unlock_Effects = Named(),
        Unlock_Blocks = Named(), Unlock_Collection_Alphabet = Named();

    public static readonly StatEvent Ad_Reward_Any_Click = Named(), Ad_Reward_Any_Finish = Named(), Ad_Reward_DoubleSign_Click = Named(),
        Ad_Reward_DoubleSign_Finish = Named(), Ad_Reward_DoubleTask_Click = Named(), Ad_Reward_DoubleTask_Finish = Named(),
        Ad_Reward_LuckyTurn_Click = Named(), Ad_Reward_LuckyTurn_Finish = Named(), Ad_Reward_Saw_Click = Named(),
        Ad_Reward_Saw_Finish = Named(), Ad_Reward_Clock_Click = Named(), Ad_Reward_Clock_Finish = Named(),
        Ad_Reward_GetCoin_Click = Named(), Ad_Reward_GetCoin_Finish = Named(), Ad_Reward_Relive_Click = Named(),
        Ad_Reward_Relive_Finish = Named(), Ad_Reward_GetMultipleCoin_Click = Named(), Ad_Reward_GetMultipleCoin_Finish = Named(),
        Ad_Is_Play = Named(), Ad_Is_Start_Play = Named();

    public static readonly StatEvent Master_Bundle_Buy_Finish = Named(), Super_Bundle_Buy_Finish = Named(),
        Remove_Ads_Buy_Finish = Named(), Piggy_Bank_Buy_Finish = Named(), VIP_Week_Buy_Finish = Named(), VIP_Month_Buy_Finish = Named(),
        VIP_Year_Buy_Finish = Named();

    /// <summary>Goes with the reports of adverts.</summary>
    public static (string, object?) Scene => ("scenes", ModGameCenter.SceneOf(GameCenterRankingType.MergeBlock));

    /// <summary>
    /// The amount becomes part of the id: 500 gives Coins_500_Buy_Finish.
    /// </summary>
    public static StatEvent CoinsBuyFinish(int coins) => new($"Coins_{coins}_Buy_Finish");

    /// <summary>
    /// The index counts from 0 but the id from 1, so index 0 gives Special_Offer1_Buy_Finish.
    /// </summary>
    public static StatEvent SpecialOfferBuyFinish(int index) => new($"Special_Offer{index + 1}_Buy_Finish");

    /// <summary>
    /// CallerMemberName fills in the field whose initializer makes the call; an argument given by
    /// hand would replace it.
    /// </summary>
    static StatEvent Named([CallerMemberName] string id = "") => new(id);
}
