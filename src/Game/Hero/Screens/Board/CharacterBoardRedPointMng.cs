/*
 * Ties the dot on each page's tab to the notify marks of the displayed hero. UpdateRedPointInfo
 * ends the subscriptions of the last call, gathers one group of marks per tab, subscribes to them
 * and draws the dots. From then on a change in a followed mark redraws them, until the next call
 * or the component's end lets the marks go.
 */
namespace GameUI;

/// <summary>Lights the tabs of the pages on which the shown hero can be improved now.</summary>
public sealed class CharacterBoardRedPointMng : Component
{
    (Picture Dot, NotifyMark[] Marks)[] followed = [];

    public Picture RedPointSkill = null!, RedPointTalent = null!, RedPointMeridian = null!;
    public Picture RedPointHistory = null!, RedPointPrimordian = null!, RedPointBadge = null!;

    /// <summary>Also for the same hero: a new draw of talents and a new rating bring other marks.</summary>
    public void UpdateRedPointInfo(HeroInfo info)
    {
        DisabledRedPoint();
        followed =
        [
            Follow(RedPointSkill, info.Skills.Select(static skill => skill.NotifyMark)),
            Follow(RedPointTalent, info.Talents.Select(static talent => talent.NotifyMark)),
            Follow(RedPointMeridian, [info.Meridian?.NotifyMark]),
            Follow(RedPointHistory, info.Historys.Select(static history => history?.NotifyMark)),
            Follow(RedPointPrimordian, [info.Rating.NotifyMark, .. info.SpiritStones.Select(static stone => stone.NotifyMark)]),
            Follow(RedPointBadge, [info.SoulBadge?.NotifyMark]),
        ];
        ShowDots();
    }

    public void DisabledRedPoint()
    {
        // Must run before the groups are replaced or dropped; otherwise a mark that is followed
        // again would call OnModify twice.
        foreach (var mark in followed.SelectMany(static tab => tab.Marks)) mark.OnChange -= OnModify;
        followed = [];
    }

    protected override void OnDestroy() => DisabledRedPoint();

    (Picture, NotifyMark[]) Follow(Picture dot, IEnumerable<NotifyMark?> ofPage)
    {
        // OfType drops nulls, so a missing meridian, history or badge adds no mark. A group left
        // empty keeps its dot dark, since Array.Exists finds nothing in it.
        NotifyMark[] marks = [.. ofPage.OfType<NotifyMark>()];
        foreach (var mark in marks) mark.OnChange += OnModify;
        return (dot, marks);
    }

    /// <summary>
    /// Ignores the new state of the single mark: one that goes out mustn't darken a dot while
    /// another mark of its group is still lit.
    /// </summary>
    void OnModify(bool isShow) => ShowDots();

    void ShowDots()
    {
        foreach (var (dot, marks) in followed) dot.SetShown(Array.Exists(marks, static mark => mark.IsNotify));
    }
}
