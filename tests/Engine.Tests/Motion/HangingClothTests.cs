/*
 * Hangs a sleeve on a forearm, holds or moves the arm, and checks where the cloth points once it
 * had time to settle. The constructor builds the limb anew for each test, and Wait lets the world
 * run in steps of 0.05 seconds.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public sealed class HangingClothTests : IDisposable
{
    readonly World world = new();
    readonly Node limb, cloth;

    public HangingClothTests()
    {
        limb = new Node("Forearm", new Node("Arm"));
        cloth = new Node("Sleeve", limb);
        cloth.Add<HangingCloth>();
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Where the cloth points in the world: a Y of -1 is straight down.
    /// </summary>
    Vector3 Fall => -cloth.Up;

    void Wait(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.05f) world.Step(0.05f);
    }

    [Theory]
    [InlineData(-90, 0, 0)] // held forward
    [InlineData(-90, 70, 40)]
    [InlineData(0, 0, 90)] // held aside
    [InlineData(-70, 0, -90)]
    [InlineData(90, 0, 0)]
    public void HangsDownFromALimbThatIsHeldOut(float x, float y, float z)
    {
        limb.Angles = new(x, y, z);
        Wait(1);
        Assert.InRange(Fall.Y, -1, -0.95f);
    }

    /// <summary>
    /// Along an upright limb the cloth must not hang quite straight: these limits keep it about 37
    /// to 53 degrees off the vertical.
    /// </summary>
    [Theory]
    [InlineData(0)] // hanging
    [InlineData(180)] // raised
    public void NeitherHidesTheHandNorTheElbow(float x)
    {
        limb.Angles = new(x, 0, 0);
        Wait(1);
        Assert.InRange(Fall.Y, -0.8f, -0.6f);
    }

    [Fact]
    public void TrailsBehindAndComesToRest()
    {
        limb.Angles = new(-90, 0, 0);
        Wait(0.5f);
        for (int i = 0; i < 10; i++)
        {
            // Moves the upper arm at 5 units a second, so the cloth must lean to the other side,
            // towards negative X.
            limb.Parent!.Position += new Vector3(0.25f, 0, 0);
            world.Step(0.05f);
        }
        Assert.InRange(Fall.X, -0.8f, -0.4f);
        Wait(1);
        Assert.InRange(Fall.X, -0.05f, 0.05f);
        // So long a way in one step counts as being put elsewhere, not as speed, and the cloth
        // stays at rest.
        limb.Parent!.Position += new Vector3(100, 0, 0); // set down elsewhere
        world.Step(0.05f);
        Assert.InRange(Fall.X, -0.05f, 0.05f);
    }
}
