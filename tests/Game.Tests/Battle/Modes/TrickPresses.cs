using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>What somebody presses in a fight: to be called in each frame.</summary>
static class TrickPresses
{
    /// <summary>As a hand does: one press for each trick, on a skill that shines.</summary>
    public static Action StrikeIntoTricks()
    {
        const float reaction = 0.4f;
        float seen = 0;
        bool isAnswered = false;
        return () =>
        {
            seen = IsTrickSeen ? seen + Frame : 0;
            if (seen < reaction) isAnswered = false;
            else if (!isAnswered && Shining is { } button)
            {
                isAnswered = true;
                button.OnClick(World.Current.Get<UiSystem>().Pointer);
            }
        };
    }

    /// <summary>As an impatient hand does: again and again while a bar stays.</summary>
    public static Action StrikeWithoutRest()
    {
        const float pause = 0.5f;
        float rested = pause;
        return () =>
        {
            rested += Frame;
            if (rested < pause || !IsTrickSeen || Shining is not { } button) return;
            rested = 0;
            button.OnClick(World.Current.Get<UiSystem>().Pointer);
        };
    }

    static bool IsTrickSeen => !Driver.NotInBattle
        && Enemy.enemies.Exists(static foe => foe is { IsAlive: true, Node.IsActive: true, characterSkill.IsInTrick: true });

    static SkillButton? Shining => ((PlayBoard)GameModeBase.gameUIInterface!).heroInfos.Select(static slot => slot.skill)
        .FirstOrDefault(static button => button is { Node.IsActive: true, goCDOverLight.Active: true });
}
