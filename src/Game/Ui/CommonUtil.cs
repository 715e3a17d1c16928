using System.Globalization;
using System.Numerics;

namespace GameUI;

/// <summary>Numbers and times as players read them.</summary>
public static partial class CommonUtil
{
    const int OneDaySeconds = 86400, OneHourSeconds = 3600, OneMinuteSeconds = 60;
    const string ChineseDigits = "一二三四五六七八九";

    /// <summary>01:05.500</summary>
    public static string GetFormatTime(float time) => $"{GetSimpleFormatTimeNoHour(time)}.{(int)((time - (int)time) * 1000):000}";

    /// <summary>01:05, or 01:01:05 from an hour on.</summary>
    public static string GetSimpleFormatTime(float time) =>
        (int)time < OneHourSeconds ? GetSimpleFormatTimeNoHour(time) : GetFullFormatTime(time);

    /// <summary>120:00</summary>
    public static string GetSimpleFormatTimeNoHour(float time) => $"{(int)time / OneMinuteSeconds:00}:{(int)time % OneMinuteSeconds:00}";

    /// <summary>00:01:05</summary>
    public static string GetFullFormatTime(float time) => Clock((int)time);

    /// <summary>23:59:59, or 1天1小时 from a day on.</summary>
    public static string GetDayOrTime(long time) =>
        time < OneDaySeconds ? Clock(time) : $"{time / OneDaySeconds}天{time % OneDaySeconds / OneHourSeconds}小时";

    /// <summary>5分钟</summary>
    public static string GetSingleTime(long time) => time switch
    {
        < 1 => "1秒钟",
        < OneMinuteSeconds => $"{time}秒钟",
        < OneHourSeconds => $"{time / OneMinuteSeconds}分钟",
        < OneDaySeconds => $"{time / OneHourSeconds}小时",
        _ => $"{time / OneDaySeconds}天",
    };

    /// <summary>5分钟前</summary>
    public static string GetTimeAgo(long seconds) => $"{GetSingleTime(seconds)}前";

    /// <summary>十五, for 1 to 99.</summary>
    public static string GetChineseNum(int num)
    {
        if (num is < 1 or > 99) return "";
        string tens = num < 10 ? "" : num < 20 ? "十" : $"{ChineseDigits[num / 10 - 1]}十";
        return num % 10 == 0 ? tens : $"{tens}{ChineseDigits[num % 10 - 1]}";
    }

    /// <summary>1.2万</summary>
    public static string GetAbbreviatedNumber(int number) => number switch
    {
        >= 100_000_000 => string.Create(CultureInfo.InvariantCulture, $"{number / 100_000_000f:N1}亿"),
        >= 10_000 => string.Create(CultureInfo.InvariantCulture, $"{number / 10_000f:N1}万"),
        _ => number.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>A place in the list, drawn by these weights.</summary>
    public static int ChooseProbabilities(int[] probs)
    {
        int rest = (int)(Random.Shared.NextDouble() * probs.Sum());
        for (int i = 0; i < probs.Length; i++)
        {
            if (rest < probs[i]) return i;
            rest -= probs[i];
        }
        return probs.Length - 1;
    }

    /// <summary>The angle in degrees from one direction to another, positive counterclockwise.</summary>
    public static float AngleCorrection(Vector2 from, Vector2 to)
    {
        float turn = from.X * to.Y - from.Y * to.X;
        float angle = MathF.Atan2(MathF.Abs(turn), Vector2.Dot(from, to)) * 180 / MathF.PI;
        return turn > 0 ? angle : -angle;
    }

    /// <summary>The corners of a regular polygon, clockwise from the top.</summary>
    public static Vector2[] PolygonVertices(float radius, int edge)
    {
        var corners = new Vector2[Math.Max(edge, 0)];
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau / edge * i);
            corners[i] = new Vector2(sin, cos) * radius;
        }
        return corners;
    }

    /// <summary>The two numbers of a task such as "3-12".</summary>
    public static void SplitTaskId(string desTaskId, out int split0, out int split1)
    {
        split1 = 0;
        if (desTaskId.Split('-') is [var first, var second] && int.TryParse(first, out split0) && int.TryParse(second, out split1)) return;
        Log.Error("TaskCompleteChecker 参数错误！！！");
        split0 = 0;
        split1 = 1;
    }

    /// <summary>One of the texts parted by "|": the second of two, the third of more.</summary>
    public static string GetText(string text) => text?.Split('|') switch
    {
        null => "",
        [var only] => only,
        [_, var second] => second,
        var all => all[2],
    };

    static string Clock(long time) =>
        $"{time / OneHourSeconds:00}:{time % OneHourSeconds / OneMinuteSeconds:00}:{time % OneMinuteSeconds:00}";
}
