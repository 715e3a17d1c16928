/*
 * Checks the helpers of CommonUtil, and two neighbours that clean input and pick the city scene,
 * by plain static calls that need no stage. The first test gathers pairs of expected and actual
 * text in one table, and the second covers weighted choice and geometry.
 */
using System.Numerics;

namespace Game.Tests.Ui;

public sealed class CommonUtilTests
{
    /// <summary>
    /// Many pairs sit on either side of a limit: 3599.9 seconds are cut to 59:59 while 3600 bring
    /// in the hour, 86399 seconds are still a time while 86400 are a day, and the city turns to day
    /// at 8 and to night at 19.
    /// </summary>
    [Fact]
    public void TimesAndNumbersReadAsPlayersKnowThem()
    {
        (string Expected, string Actual)[] cases =
        [
            ("01:05.500", CommonUtil.GetFormatTime(65.5f)), ("00:05.000", CommonUtil.GetFormatTime(5)),
            ("59:59", CommonUtil.GetSimpleFormatTime(3599.9f)), ("01:00:00", CommonUtil.GetSimpleFormatTime(3600)),
            ("120:00", CommonUtil.GetSimpleFormatTimeNoHour(7200)), ("00:01:05", CommonUtil.GetFullFormatTime(65)),
            ("23:59:59", CommonUtil.GetDayOrTime(86399)), ("1天0小时", CommonUtil.GetDayOrTime(86400)),
            ("1天1小时", CommonUtil.GetDayOrTime(90000)), ("1秒钟", CommonUtil.GetSingleTime(-5)), ("1分钟", CommonUtil.GetSingleTime(119)),
            ("2小时", CommonUtil.GetSingleTime(7200)), ("1天", CommonUtil.GetSingleTime(86400)), ("", CommonUtil.GetChineseNum(0)),
            ("九", CommonUtil.GetChineseNum(9)), ("十", CommonUtil.GetChineseNum(10)), ("十五", CommonUtil.GetChineseNum(15)),
            ("二十", CommonUtil.GetChineseNum(20)), ("九十九", CommonUtil.GetChineseNum(99)), ("", CommonUtil.GetChineseNum(100)),
            ("9999", CommonUtil.GetAbbreviatedNumber(9999)), ("1.0万", CommonUtil.GetAbbreviatedNumber(10000)),
            ("1,234.6万", CommonUtil.GetAbbreviatedNumber(12_345_678)), ("2.5亿", CommonUtil.GetAbbreviatedNumber(250_000_000)),
            ("a", CommonUtil.GetText("a")), ("b", CommonUtil.GetText("a|b")), ("c", CommonUtil.GetText("a|b|c|d")),
            ("剑客一号", UIInputRegex.IgnoreSpecialCharacters(" 剑客\t一\r\n号　")), ("zhuchengNight", UISceneName.CityAt(7)),
            ("zhuchengDayTime", UISceneName.CityAt(8)), ("zhuchengDayTime", UISceneName.CityAt(18)),
            ("zhuchengNight", UISceneName.CityAt(19)),
        ];
        Assert.Equal(cases.Select(static c => c.Expected), cases.Select(static c => c.Actual));
    }

    [Fact]
    public void WeightsChooseAndAnglesTurn()
    {
        // Only index 1 has any weight, so no roll may give another; the repeats are there because
        // the choice is random.
        Assert.All(Enumerable.Range(0, 200), static _ => Assert.Equal(1, CommonUtil.ChooseProbabilities([0, 5, 0])));
        // An empty list gives -1, while weights that are all zero give the last index.
        Assert.Equal((-1, 2), (CommonUtil.ChooseProbabilities([]), CommonUtil.ChooseProbabilities([0, 0, 0])));
        // The sign tells the direction: from X to Y is 90, the way back -90.
        Assert.Equal((90, -90),
            (CommonUtil.AngleCorrection(Vector2.UnitX, Vector2.UnitY), CommonUtil.AngleCorrection(Vector2.UnitY, Vector2.UnitX)));
        // Rounding removes the small floating-point error of the computed corner.
        Assert.Equal(new(2, 0), Vector2.Round(CommonUtil.PolygonVertices(2, 4)[1]));
    }
}
