namespace ShootMerge;

/// <summary>What daily tasks count.</summary>
public enum TaskType { Unknown, MergeBlock, MergeNum, UseProp, WatchedAD, StopSpin }

/// <summary>What the parts of the game tell each other. The bag and the board have events of their own.</summary>
public static class EventManager
{
    /// <summary>The red dots of the home screen may have changed.</summary>
    public static readonly ClientEvent MainPointChange = new();

    /// <summary>Another theme is in use.</summary>
    public static readonly ClientEvent ThemePageChange = new();

    /// <summary>Brings the arguments of <see cref="TaskTrigger"/>.</summary>
    public static readonly ClientEvent TaskCounted = new();

    /// <summary>The target is the number of the block that was made, or the <see cref="ItemType"/> of the prop that was used.</summary>
    public static void TaskTrigger(TaskType type, int target = 0) => TaskCounted.Trigger(type, target);
}

/// <summary>What is reported. Videos report themselves: <see cref="VideoOffer"/>.</summary>
public static class Stats
{
    public static readonly StatEvent Level_Start = new("Level_Start"), Level_Undone = new("Level_Undone"),
        Level_Failed = new("Level_Failed"), Level_Start_Again = new("Level_Start Again"), Challenge_Unlock = new("Challenge_Unlock"),
        Challenge_Start = new("Challenge_Start"), Challenge_Undone = new("Challenge_Undone"), Challenge_Failed = new("Challenge_Failed"),
        Buy_Hammer_Rune = new("Buy_Hammer_Rune"), Buy_Spanner_Rune = new("Buy_Spanner_Rune"), Ad_Is_Play = new("Ad_Is_Play"),
        Unlock_Skin = new("Unlock_Skin"), Change_Skin = new("Change_Skin"), Remote_Config_GetSuccess = new("Remote_Config_GetSuccess"),
        Remote_Config_GetFail = new("Remote_Config_GetFail");

    /// <summary>A game begins with this number, which stood at this place of the choice.</summary>
    public static void StartFrom(int pow, int slot)
    {
        if (pow is 1 or (>= 11 and <= 13)) new StatEvent($"Start_From {Tool.PowToString(pow)}").Trigger();
        if (slot > 0) new StatEvent($"Start_From_{((string[])["Two", "Three", "Four"])[slot - 1]}").Trigger();
    }

    public static void NumberCreate(int pow, int seconds)
    {
        string number = Tool.PowToString(pow);
        new StatEvent("Number_Create").Trigger(("number", number));
        if (pow is >= 9 and <= 14) new StatEvent($"Number_Create {number.ToLowerInvariant()}").Trigger(("time", seconds));
    }

    public static void DiamondsBuy(int amount, bool isClick)
    {
        if (amount is 600 or 1600 or 3400 or 7200 or 12000 or 48000)
            new StatEvent($"{amount}_Diamonds_Buy_{(isClick ? "Click" : "Finish")}").Trigger();
    }
}
