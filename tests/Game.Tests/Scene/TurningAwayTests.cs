/*
 * Checks what becomes of a walk when the player does something else before it ends. Each test lets
 * SetOut start the avatar from a fixed distance to the guide, interrupts it, and then runs long
 * enough for a forgotten goal to show itself. A screen the player opens or a press on the ground
 * must end the walk, while a dialog that comes by itself must only delay it. xUnit builds the
 * class anew for each case, so each has its own stage and town.
 */
using System.Numerics;
using Game.Tests.Features;

namespace Game.Tests.Scene;

/// <summary>Whoever changes their mind on the way is left alone.</summary>
public sealed class TurningAwayTests : IDisposable
{
    const int Guide = 100003;

    readonly SignedInStage stage = new();

    public TurningAwayTests()
    {
        TopMidButton.StaysOut = false; // unfolded entries lie over those who stand in the town
        UI.EventMgr.RegisterListener();
        UI.EventMgr.ActivityInited = true;
        UI.EventMgr.EndGreeting();
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    /// <summary>
    /// Each value becomes a case of the theory through Ways. A new one also needs its branch in
    /// SetOut, else the avatar stays where it is and the check that it moves fails.
    /// </summary>
    public enum Way { Keeper, Task, Story, Digging, Map, OnTheMap, Person, Place, Ground }

    public static TheoryData<Way> Ways => [.. Enum.GetValues<Way>()];

    [Theory, MemberData(nameof(Ways))]
    public void AScreenThatIsOpenedEndsAWalkAndWhatWasToFollow(Way way)
    {
        SetOut(way);
        stage.Run(0.5f);
        // Without this check an avatar that never set out would pass all that follows.
        Assert.True(Town.Avatar.characterControl.move);
        stage.Press("背包");
        stage.Run(0.2f);
        Assert.Equal((false, false), (MainUI.IsBare, Town.Avatar.characterControl.move));
        // Time passes twice, with the screen open and after it is closed, because a goal that was
        // only put off would be taken up again in the second stretch.
        stage.Run(15);
        stage.Escape();
        stage.Run(15);
        Assert.Equal((true, false, UIType.None), (MainUI.IsBare, Town.Avatar.characterControl.move, UI.Help.CurrentHelp));
        Assert.DoesNotContain("挖掘中...", stage.Texts());
    }

    [Fact]
    public void WhatOpensByItselfIsWaitedForAndSoIsTheMap()
    {
        SetOut(Way.Keeper);
        stage.Run(0.5f);
        // The walk has to outlive both the dialog and the map opened after it, so the guide's talk
        // must still come with no new order to go.
        UnaskedDialogs.Interrupt(static () => GoldDialog.Show());
        stage.Run(1);
        stage.Escape();
        stage.Press("MiniMap");
        stage.UntilTalkWith(Guide);
    }

    [Fact]
    public void APressOnTheGroundSaysThatItHasEndedTheWalk()
    {
        SetOut(Way.Keeper);
        stage.Run(0.3f);
        stage.Tap(Town.Avatar.Position + new Vector3(-3, 0, 3));
        Assert.Contains("自动寻路中断", stage.Texts());
        stage.Run(15);
        Assert.True(MainUI.IsBare);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Starts about 19 units from the guide (18 along X, 6 along Z), so that the walk is still
    /// going on when a test interrupts it. The run of no length lets the warp take effect before a
    /// branch turns places into pixels.
    /// </summary>
    void SetOut(Way way)
    {
        Town.Avatar.characterControl.agent.Warp(Client.Scene.Npcs[Guide].Position + new Vector3(-18, 0, 6));
        stage.Run(0);
        switch (way)
        {
            case Way.Keeper: UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Adventure); break;
            case Way.Task: UIInterface.LeaveFor(Guide); break;
            case Way.Story or Way.Digging:
                StoryShortcuts.ComeTo(way == Way.Story ? "10-1" : "9-1");
                stage.Run();
                stage.Press("TaskGo");
                break;
            case Way.Map: TreasureMapAnimTip.Follow(Client.Bag.FindItemByType(ItemType.TreasureMap)!); break;
            // The order is given while the map is open, and closing the map must not count as
            // turning away.
            case Way.OnTheMap:
                stage.Press("MiniMap");
                Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, Guide, false, false);
                stage.Escape();
                break;
            case Way.Place:
                Client.Scene.MoveToPos(PortalEnum.ZhuCheng, Client.Scene.Npcs[Guide].Position, false, false, null);
                break;
            case Way.Ground: stage.Tap(Town.Avatar.Position + new Vector3(8, 0, 0)); break;
            case Way.Person: stage.Tap(Client.Scene.Npcs[Guide].Position + Vector3.UnitY); break;
        }
    }
}
