namespace GameUI;

/// <summary>Numbers and times as players read them, and small values kept on this device that nobody else can read.</summary>
public static class CommonUtil
{
    public static void SetDataString(string key, string value) => throw new NotImplementedException();
    public static void SetDataInt(string key, int value) => throw new NotImplementedException();
    public static void SetDataBool(string key, bool value) => throw new NotImplementedException();
    public static void SetDataFloat(string key, float value) => throw new NotImplementedException();
    public static void SetDataDouble(string key, double value) => throw new NotImplementedException();
    public static string? GetDataString(string key, string? defaultValue) => throw new NotImplementedException();
    public static int GetDataInt(string key, int defaultValue) => throw new NotImplementedException();
    public static bool GetDataBool(string key, bool defaultValue) => throw new NotImplementedException();
    public static float GetDataFloat(string key, float defaultValue) => throw new NotImplementedException();
    public static double GetDataDouble(string key, double defaultValue) => throw new NotImplementedException();

    /// <summary>01:05.500</summary>
    public static string GetFormatTime(float time) => throw new NotImplementedException();

    /// <summary>01:05, or 01:01:05 from an hour on.</summary>
    public static string GetSimpleFormatTime(float time) => throw new NotImplementedException();

    /// <summary>120:00</summary>
    public static string GetSimpleFormatTimeNoHour(float time) => throw new NotImplementedException();

    /// <summary>00:01:05</summary>
    public static string GetFullFormatTime(float time) => throw new NotImplementedException();

    /// <summary>23:59:59, or 1天1小时 from a day on.</summary>
    public static string GetDayOrTime(long time) => throw new NotImplementedException();

    /// <summary>5分钟</summary>
    public static string GetSingleTime(long time) => throw new NotImplementedException();

    /// <summary>十五, for 1 to 99.</summary>
    public static string GetChineseNum(int num) => throw new NotImplementedException();

    /// <summary>1.2万</summary>
    public static string GetAbbreviatedNumber(int number) => throw new NotImplementedException();

    /// <summary>A place in the list, drawn by these weights.</summary>
    public static int ChooseProbabilities(int[] probs) => throw new NotImplementedException();

    /// <summary>The two numbers of a task such as "3-12".</summary>
    public static void SplitTaskId(string desTaskId, out int split0, out int split1)
    {
        split1 = 0;
        if (desTaskId.Split('-') is [var first, var second] && int.TryParse(first, out split0) && int.TryParse(second, out split1)) return;
        Log.Error("TaskCompleteChecker 参数错误！！！");
        (split0, split1) = (0, 1);
    }

    /// <summary>One of the texts parted by "|".</summary>
    public static string GetText(string text) => throw new NotImplementedException();
}
