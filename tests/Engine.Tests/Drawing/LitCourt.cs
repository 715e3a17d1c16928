namespace Engine.Tests;

/// <summary>Three heroes on flagstones by lamplight, with all that a camera draws: sun, shadows, mist, sky and its finish.</summary>
static class LitCourt
{
    const string Scene = """
        Node Court
          Camera at=0,2.7,9.4 turn=7,180,0
            + ScreenPass
          Sun turn=46,226,0
          Sky discat=196,7
            + Mist
          Lamp at=-3,2,2
          PavedGround at=0,0,6 copies=3 step=0,0,-12
          models/hero/LingXiao at=0,0,1.3
          models/hero/HongLing at=-1.9,0,0.5
          models/hero/LuMing at=1.9,0,0.5
        """;

    public static Camera Build()
    {
        ComponentKinds.Add(typeof(LitCourt).Assembly); // the ground that figures bring along
        return new Template("court", "court.tree", Scene).Build().GetBelow<Camera>()!;
    }
}
