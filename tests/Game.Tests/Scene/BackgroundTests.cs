/*
 * Builds a small street of two layers from a text template and drives it through fed pointer input
 * and SetPosition. The layers' rounded X positions tell how far each has moved, and the main UI
 * and current dialog tell whether an entrance was entered. Each test starts from position 0, which
 * both the constructor and Dispose set.
 */
using System.Numerics;

namespace Game.Tests.Scene;

public sealed class BackgroundTests : IDisposable
{
    // The camera sees 1280 of the 3280 that the background is wide.
    const string Street = """
        Node
          + BackGroundMovement BgCamera=Eye LeftAchor=Left RightAnchor=Right menuBG=Still inertia=0
            - Layers Layer=Near Speed=1
            - Layers Layer=Far Speed=0.5
          Camera Eye at=0,0,-10 flatHeight=720
          MenuBackGroundCamera
          Node Left at=-640,-360,0
          Node Right at=2640,-360,0
          Node Still
          ParallaxLayer Far
          ParallaxLayer Near
            DisplayEntrance type=Announcement npcId=100013 at=1500,0,0 layer=menuItem
              + BoxCollider size=100,100,1
        """;

    readonly SignedInStage stage = new();
    readonly Input input = World.Current.Get<Input>();
    readonly BackGroundMovement street;

    public BackgroundTests()
    {
        street = new Template("street", "street.tree", Street).Build().Get<BackGroundMovement>()!;
        MainUI.Show();
        stage.Run(1);
        street.SetPosition(0, 0, true, null);
    }

    public void Dispose()
    {
        street.SetPosition(0, 0, true, null); // the next street begins where this one is left
        stage.Dispose();
    }

    (float Near, float Far) Shifts =>
        (MathF.Round(street.Layers[0].Layer.Node.Position.X), MathF.Round(street.Layers[1].Layer.Node.Position.X));

    [Fact]
    public void ADragMovesEachLayerAtItsOwnSpeedAndEntersNothing()
    {
        Drag(new(800, 360), new(400, 360));
        // The drag goes 400 to the left; the near layer follows by 200 and the far one, at Speed
        // 0.5, by half of that.
        Assert.Equal((-200, -100), Shifts);
        Assert.True(MainUI.IsBare);
    }

    [Fact]
    public void AnEntranceIsBroughtToTheMiddleWhereATapEntersIt()
    {
        bool hasArrived = false;
        street.SetPositionByTarget(EntranceType.Announcement, 0, 0, false, () => hasArrived = true);
        // The callback must wait for the movement, not come with the call.
        Assert.False(hasArrived);
        stage.Run(1);
        // The entrance stands at 1500 on the near layer, so a shift of -1500 puts it at 0, the
        // middle, and the far layer goes half as far.
        Assert.Equal((true, (-1500f, -750f)), (hasArrived, Shifts));

        // One pixel of movement still counts as a tap.
        Drag(new(640, 360), new(641, 360));
        Assert.Equal((UIType.Dialog_NpcChart, true), (UI.Dialog.CurrentDialog, street.menuBG.Active));
    }

    void Drag(Vector2 from, Vector2 to)
    {
        // The pointer is placed before the button goes down, and a frame runs between the steps,
        // so that press, movement and release are seen one after another.
        input.FeedPointer(from);
        input.Feed(PointerButton.Left, true);
        stage.Run();
        input.FeedPointer(to);
        stage.Run();
        input.Feed(PointerButton.Left, false);
        stage.Run(2);
    }
}
