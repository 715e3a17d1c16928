/*
 * Builds a fixed show scene in code: camera, sun, sky and mist, then the place with its pavilions,
 * lanterns and trees, then heroes and beasts. The parts of these things are made through Add,
 * which hangs a node with one Part below a parent; Turned, Ball and Box are short forms of it. A
 * figure or building has a root node and is modelled in that node's own space, standing on y 0, so
 * that position, yaw and scale move it as a whole. Heroes and beasts look along +z there, while
 * pavilions have their front at -z, towards the camera.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>Three heroes, two beasts and a hall by lantern light, put together from parts: the look that the game goes for.</summary>
static class LegendScene
{
    const string Gold = "#ecb854", Skin = "#fad6b2", Wood = "#704626", Dark = "#3c2418", Steel = "#cedeec";

    public static Camera Build(World world)
    {
        var eye = new Node("Camera") { Position = new(0, 3.4f, -9.6f) };
        eye.LookAt(new(0, 1.45f, 0));
        new Node("Sun") { Angles = new(53, 48, 0) }.Add<Sun>();
        var air = new Node("Air");
        air.Add<Sky>();
        air.Add<Mist>();
        Place();
        // The camera stands at z -9.6 and figures look along +z, so a yaw of 180 faces it; 160 and
        // 203 turn the outer two away from that by 20 and 23 degrees.
        Hero(new(-2.6f, 0, -0.3f), 160, "#b8402c", "#f0c878", "#2a1a12", "spear");
        Hero(new(0.1f, 0, -1.0f), 180, "#3e60aa", "#e1e8fa", "#1e1e2a", "sword");
        Hero(new(2.7f, 0, -0.1f), 203, "#348c70", "#ecf0d2", "#ebe6f0", "staff");
        Beast(new(5.3f, 0, 1.9f), 225, "#604a80", "#f0aa5a");
        Beast(new(-5.6f, 0, 2.1f), 135, "#6e3c32", "#f0c85a");
        eye.Add<ScreenPass>();
        return eye.Add<Camera>();
    }

    /// <summary>
    /// Throws on a text that is no color, so that a typing error stops the build of the scene
    /// instead of giving a wrong color.
    /// </summary>
    public static Color Paint(string text, float shade = 1) => Color.TryParse(text, out var color) ? color.Shade(shade) : throw new ArgumentException(text);

    /// <summary>
    /// Sets shape and colors before it calls set, so the caller's action has the last word. It
    /// gives back the part, so that callers can go on with Shine, Glow or the node.
    /// </summary>
    public static Part Add(Node parent, PartShape shape, Vector3 at, Color low, Color high, Action<Part> set, Vector3 angles = default) =>
        new Node(shape.ToString(), parent) { Position = at, Angles = angles }.Add<Part>(p => { (p.Shape, p.Low, p.High) = (shape, low, high); set(p); });

    /// <summary>
    /// The profile lists pairs of radius and height from one end to the other; heights count from
    /// the node's own origin.
    /// </summary>
    static Part Turned(Node parent, Vector3 at, Color low, Color high, float flat, Vector2[] profile, Vector3 angles = default) =>
        Add(parent, PartShape.Turned, at, low, high, p => (p.Flat, p.Profile) = (flat, profile), angles);

    /// <summary>
    /// Size is the full width, height and depth, not the radius.
    /// </summary>
    static Part Ball(Node parent, Vector3 at, Color low, Color high, Vector3 size, Vector3 angles = default) =>
        Add(parent, PartShape.Ball, at, low, high, p => p.Size = size, angles);

    static Part Box(Node parent, Vector3 at, Color low, Color high, Vector3 size, float taper = 1, float round = 0, Vector3 angles = default) =>
        Add(parent, PartShape.Box, at, low, high, p => (p.Size, p.Taper, p.Round) = (size, taper, round), angles);

    /// <summary>
    /// Takes the outline off and gives back the same part, so that it can be wrapped around the
    /// call that makes it.
    /// </summary>
    static Part Plainly(Part part) { part.Outline = false; return part; }

    /// <summary>
    /// The hero stands with its feet at y 0 and its face towards +z; weapon is passed on to Weapon,
    /// which takes an unknown word for a staff.
    /// </summary>
    public static Node Hero(Vector3 at, float yaw, string robeText, string trimText, string hairText, string weapon)
    {
        var b = new Node("Hero") { Position = at, Angles = new(0, yaw, 0) };
        Color robe = Paint(robeText), trim = Paint(trimText), hair = Paint(hairText), skin = Paint(Skin), gold = Paint(Gold), dark = Paint("#462a1a");
        // Robe: skirt with hem and front panel, belt with its clasp and tails, chest and collar.
        Turned(b, default, robe.Shade(.55f), robe, .8f, [new(.50f, .06f), new(.53f, .10f), new(.50f, .22f), new(.42f, .50f), new(.33f, .80f), new(.27f, .98f)]);
        // The hem spans y .09 to .16 and lies about .004 to .013 outside the skirt, whose radius
        // at y .10 is .53. With equal radii the two surfaces would fall together.
        Plainly(Turned(b, new(0, .09f, 0), trim.Shade(.9f), trim, .8f, [new(.535f, 0), new(.528f, .07f)]));
        // At y .54 the skirt's radius is about .41; times its flat of .8 that is .33, close to the
        // panel's z of .335. Change the skirt and this has to follow.
        Plainly(Box(b, new(0, .54f, .335f), trim.Shade(.72f), trim, new(.21f, .86f, .05f), .72f, .02f, new(10, 0, 0)));
        // Half as wide as the panel and .017 further forward, so that the trim color stays visible
        // as a border on both sides.
        Plainly(Box(b, new(0, .55f, .352f), robe.Shade(.7f), robe.Shade(.9f), new(.10f, .70f, .05f), .72f, .02f, new(10, 0, 0)));
        // The skirt ends at y .98 and the chest begins at 1.05; the belt from .95 to 1.07 covers
        // the gap.
        Turned(b, new(0, .95f, 0), dark, dark.Shade(1.3f), .8f, [new(.285f, 0), new(.30f, .05f), new(.285f, .12f)]);
        Ball(b, new(0, 1.01f, .25f), gold.Shade(.8f), gold, new(.14f, .14f, .07f)).Shine = 1;
        // s stands for the side. It multiplies x and the angles about y and z but not the one
        // about x, which mirrors the piece across the middle of the body.
        foreach (int s in (int[])[-1, 1]) Plainly(Box(b, new(s * .16f, .76f, .29f), robe.Shade(.45f), robe.Shade(.75f), new(.055f, .38f, .03f), 1, .01f, new(12, s * 22, s * 5)));
        Turned(b, default, robe.Shade(.8f), robe.Shade(1.12f), .72f, [new(.27f, 1.05f), new(.33f, 1.24f), new(.335f, 1.38f), new(.26f, 1.47f), new(.14f, 1.53f)]);
        foreach (int s in (int[])[-1, 1]) Plainly(Box(b, new(s * .085f, 1.29f, .222f), trim.Shade(.9f), trim, new(.06f, .40f, .04f), 1, .015f, new(-6, 0, s * -24)));
        Plainly(Turned(b, new(0, 1.46f, .01f), trim.Shade(.85f), trim, .8f, [new(.20f, 0), new(.14f, .10f)]));

        // Head: face, ears, hair with a fringe, a knot held by a golden ring.
        Ball(b, new(0, 1.83f, .02f), skin.Shade(.93f), skin, new(.60f, .60f, .58f));
        // The radius of up to .34 clears the head, whose half width is .30. The last radius of
        // .001 closes the top almost to a point, as in the other profiles that end so.
        Turned(b, new(0, 1.88f, -.035f), hair.Shade(.8f), hair.Shade(1.5f), 1, [new(.330f, -.10f), new(.340f, .04f), new(.29f, .19f), new(.17f, .30f), new(.001f, .335f)], new(-24, 0, 0)).Shine = .5f;
        Turned(b, new(0, 1.62f, -.17f), hair.Shade(.7f), hair, .55f, [new(.03f, -.50f), new(.14f, -.34f), new(.21f, -.08f), new(.26f, .22f)]).Shine = .4f;
        Ball(b, new(0, 2.27f, -.07f), hair, hair.Shade(1.4f), new(.21f, .22f, .21f)).Shine = .5f;
        Turned(b, new(0, 2.15f, -.06f), gold.Shade(.8f), gold, 1, [new(.095f, 0), new(.115f, .03f), new(.10f, .06f)]).Shine = 1;
        // The pin reaches from x -.22 to .22 and the knot is .21 wide, so about .115 sticks out on
        // either side.
        Add(b, PartShape.Tube, new(0, 2.20f, -.07f), gold, gold, p => (p.Points, p.Thickness, p.Sides) = ([new(-.22f, -.02f, 0), new(.22f, .05f, 0)], new(.016f, .022f), 6)).Shine = 1;
        foreach (int s in (int[])[-1, 1])
        {
            Plainly(Ball(b, new(s * .105f, 1.805f, .293f), Paint("#241612"), Paint("#3a2620"), new(.062f, .085f, .035f), new(0, s * 18, 0)));
            // The .014 is not multiplied by s: both glints sit on the same side of their eyes, as
            // if from one light, instead of mirrored.
            Plainly(Ball(b, new(s * .105f + .014f, 1.826f, .309f), Color.White, Color.White, new(.022f, .024f, .014f))).Glow = 1;
            Plainly(Box(b, new(s * .112f, 1.883f, .284f), hair.Shade(.8f), hair.Shade(.8f), new(.085f, .016f, .02f), 1, .006f, new(0, s * 20, s * -8)));
            Plainly(Ball(b, new(s * .185f, 1.735f, .238f), Paint("#f4a890"), Paint("#f6b49c"), new(.075f, .045f, .03f), new(0, s * 38, 0)));
            Ball(b, new(s * .296f, 1.81f, .0f), skin.Shade(.9f), skin, new(.06f, .11f, .08f));
            Add(b, PartShape.Tube, new(s * .25f, 1.93f, .13f), hair.Shade(.9f), hair.Shade(1.1f), p => (p.Points, p.Thickness, p.Sides) = ([new(0, .08f, .03f), new(s * .055f, -.08f, .02f), new(s * .045f, -.30f, -.02f)], new(.055f, .012f), 7));

            // Wide sleeves with a border, hands, boots.
            var arm = new Node("Arm", b) { Position = new(s * .33f, 1.38f, .02f), Angles = new(-22, 0, s * 33) };
            // Sleeve, border and hand hang below the arm's node, which sits at the shoulder, and
            // run down its -y. Turning that node therefore swings them together.
            Turned(arm, default, robe.Shade(.62f), robe.Shade(1.1f), .86f, [new(.185f, -.56f), new(.175f, -.48f), new(.12f, -.2f), new(.105f, -.02f), new(.06f, .07f), new(.001f, .10f)]);
            // Radius .192 against the sleeve's .185 at its end, so the border lies outside the
            // cloth.
            Plainly(Turned(arm, new(0, -.565f, 0), trim.Shade(.9f), trim, .86f, [new(.192f, 0), new(.188f, .07f)]));
            Ball(arm, new(0, -.61f, 0), skin.Shade(.92f), skin, new(.16f, .18f, .16f));
            Box(b, new(s * .16f, .055f, .10f), dark.Shade(.7f), dark, new(.19f, .13f, .36f), .85f, .05f);
        }
        Plainly(Add(b, PartShape.Tube, new(0, 1.715f, .292f), Paint("#b0543e"), Paint("#b0543e"), p => (p.Points, p.Thickness, p.Sides) = ([new(-.035f, .008f, -.004f), new(0, -.006f, .002f), new(.035f, .008f, -.004f)], new(.007f, .007f), 5)));
        // The weapon's node is a child of the body, not of the arm, and starts on the ground. If
        // the arm for s = 1 gets other angles, this position has to be moved to the hand by hand.
        Weapon(new Node("Hand", b) { Position = new(.60f, 0, .26f) }, weapon);
        return b;
    }

    /// <summary>
    /// The origin of hand is at ground level: spear and staff stand on it, and the sword is raised
    /// by a node of its own.
    /// </summary>
    static void Weapon(Node hand, string kind)
    {
        Color wood = Paint(Wood), gold = Paint(Gold), steel = Paint(Steel), bright = Paint("#f5faff");
        switch (kind)
        {
            case "spear":
                Turned(hand, default, wood.Shade(.8f), wood.Shade(1.2f), 1, [new(.032f, 0), new(.035f, 2.35f)]);
                // The blade starts at 2.34, just inside the shaft that ends at 2.35, and the
                // golden ring from 2.27 to 2.37 hides the joint.
                Add(hand, PartShape.Blade, new(0, 2.34f, 0), steel, bright, p => (p.Size, p.Taper) = (new(.19f, .62f, .06f), .8f)).Shine = 1;
                Turned(hand, new(0, 2.3f, 0), gold.Shade(.8f), gold, 1, [new(.045f, -.03f), new(.07f, .02f), new(.045f, .07f)]).Shine = 1;
                Turned(hand, new(0, 2.2f, 0), Paint("#a82a1c"), Paint("#e65032"), 1, [new(.06f, -.22f), new(.13f, -.14f), new(.10f, 0), new(.04f, .08f)]);
                break;
            case "sword":
                // Blade, guard, handle and pommel share this node, so they lean as one; .92 brings
                // the guard to the height of the hand.
                var grip = new Node("Grip", hand) { Position = new(0, .92f, 0), Angles = new(14, 0, -20) };
                Add(grip, PartShape.Blade, new(0, .03f, 0), steel, bright, p => (p.Size, p.Taper) = (new(.14f, 1.25f, .045f), .7f)).Shine = 1;
                Box(grip, default, gold.Shade(.8f), gold, new(.32f, .07f, .10f), 1, .03f).Shine = 1;
                Turned(grip, new(0, -.24f, 0), wood, wood, 1, [new(.04f, 0), new(.035f, .22f)]);
                Ball(grip, new(0, -.27f, 0), gold, gold, new(.10f, .08f, .10f)).Shine = 1;
                break;
            default:
                Turned(hand, default, wood, wood.Shade(1.3f), 1, [new(.04f, 0), new(.035f, 2.02f)]);
                // The profile returns to its first point and so makes a closed ring with a hole of
                // radius .205. Turned by 90 degrees it stands upright around the pearl, whose
                // radius is .14.
                Turned(hand, new(0, 2.27f, 0), gold.Shade(.8f), gold, 1, [new(.24f, -.03f), new(.275f, 0), new(.24f, .03f), new(.205f, 0), new(.24f, -.03f)], new(90, 0, 0)).Shine = 1;
                var pearl = Ball(hand, new(0, 2.27f, 0), Paint("#50dcaa"), Paint("#c8ffe6"), new(.28f));
                pearl.Glow = .7f;
                // Glow concerns the pearl itself; the lamp on its node lights what is near, within
                // a reach of 1.6.
                pearl.Node.Add<Lamp>(l => (l.Color, l.Reach, l.Strength) = (Paint("#60ffc0"), 1.6f, .7f));
                break;
        }
    }

    /// <summary>
    /// The numbers below are before the scale of 1.25: the middle of the head at 1.04 ends up at a
    /// height of 1.3.
    /// </summary>
    static void Beast(Vector3 at, float yaw, string furText, string glowText)
    {
        var b = new Node("Beast") { Position = at, Angles = new(0, yaw, 0), Scale = new(1.25f) };
        Color fur = Paint(furText), glow = Paint(glowText);
        // Turning by 90 degrees about x lays the profile's axis along z, so its heights become the
        // length of the body: .64 + .74 = 1.38. Both ends close at a radius of .01.
        Turned(b, new(0, .74f, 0), fur.Shade(.8f), fur.Shade(1.15f), 1, [new(.01f, -.64f), new(.22f, -.58f), new(.32f, -.40f), new(.34f, -.1f), new(.41f, .30f), new(.34f, .58f), new(.01f, .74f)], new(90, 0, 0));
        Ball(b, new(0, 1.04f, .80f), fur.Shade(.85f), fur.Shade(1.3f), new(.70f, .62f, .66f));
        Box(b, new(0, .92f, 1.10f), fur.Shade(.75f), fur.Shade(1.2f), new(.34f, .22f, .28f), .75f, .08f);
        Plainly(Ball(b, new(0, 1.01f, 1.24f), Paint("#2a1a1a"), Paint("#4a3434"), new(.11f, .07f, .06f)));
        for (int i = 0; i < 7; i++) // a mane of flames
        {
            // The seven locks stand 38 degrees apart, from -114 to 114, with i = 3 straight up.
            // The 132 degrees that are left stay open below the head.
            var way = Turn.FromAngles(new(0, 0, (i - 3) * 38));
            // The same angle moves the lock's root around a circle of radius .26 and turns the
            // lock itself, so that it points outwards.
            var lock1 = Turned(b, new Vector3(0, .98f, .52f) + Vector3.Transform(new(0, .26f, 0), way), fur.Shade(.8f), glow, .6f, [new(.12f, 0), new(.13f, .1f), new(.001f, .40f)], new(-38, 0, (i - 3) * 38));
            lock1.Glow = .15f;
        }
        foreach (int s in (int[])[-1, 1])
        {
            // The first point is the zero vector, so the horn grows from the node's position; s
            // bends the other points outwards on either side.
            Add(b, PartShape.Tube, new(s * .15f, 1.28f, .84f), fur.Shade(1.5f), glow, p => (p.Points, p.Thickness, p.Sides) = ([default, new(s * .12f, .14f, -.02f), new(s * .13f, .34f, -.12f)], new(.055f, .004f), 8));
            Turned(b, new(s * .27f, 1.20f, .74f), fur.Shade(.7f), fur.Shade(1.2f), .5f, [new(.08f, 0), new(.09f, .06f), new(.001f, .26f)], new(-10, 0, s * -52));
            Plainly(Ball(b, new(s * .155f, 1.09f, 1.085f), glow, glow.Shade(1.2f), new(.10f, .085f, .05f), new(0, s * 28, 0))).Glow = 1;
            Plainly(Box(b, new(s * .165f, 1.155f, 1.09f), fur.Shade(.5f), fur.Shade(.5f), new(.14f, .03f, .05f), 1, .01f, new(0, s * 28, s * 20)));
            // Two places along the body for each of the two sides give four legs with their paws.
            foreach (float z in (float[])[.42f, -.42f])
            {
                // The leg closes at y .8, inside the body whose axis lies at y .74, so its upper
                // end is hidden.
                Turned(b, new(s * .24f, 0, z), fur.Shade(.55f), fur, 1, [new(.12f, .02f), new(.125f, .08f), new(.09f, .24f), new(.12f, .5f), new(.16f, .68f), new(.001f, .8f)]);
                Ball(b, new(s * .24f, .06f, z + .05f), fur.Shade(.5f), fur.Shade(.7f), new(.26f, .15f, .30f));
            }
        }
        Add(b, PartShape.Tube, new(0, .85f, -.55f), fur, glow, p => (p.Points, p.Thickness, p.Sides) = ([default, new(0, .22f, -.28f), new(0, .62f, -.26f), new(0, .92f, -.46f)], new(.09f, .02f), 9));
        // The tail ends at y .85 + .92 = 1.77 and z -.55 - .46 = -1.01; the tuft starts a little
        // before that and so covers the end.
        Turned(b, new(0, 1.62f, -.92f), fur, glow, 1, [new(.01f, -.05f), new(.13f, .10f), new(.12f, .22f), new(.001f, .52f)], new(-25, 0, 0)).Glow = .3f;
    }

    static void Place()
    {
        Color stone = Paint("#968c8a"), red = Paint("#b03e2e"), gold = Paint(Gold);
        var ground = new Node("Ground");
        // 23 by 19 tiles, 437 in total, each a node with its own part.
        for (int x = -11; x <= 11; x++)
            for (int z = -6; z <= 12; z++)
            {
                // The & binds weaker than * and +, so it takes the lowest three bits of the whole
                // sum: 0 to 7, also for negative places. That gives shades from .84 to 1: x 1, z 0
                // gives 7 and so 1, x -1, z 0 gives 1 and so about .86. The pattern looks
                // irregular but is the same each time.
                float shade = .84f + .16f * ((x * 7 + z * 13 & 7) / 7f);
                // Odd rows shift by .75, half a tile; & 1 works for negative rows too, where % 2
                // would give -1. Tiles of 1.46 by 1.06 in steps of 1.5 and 1.1 leave joints of
                // .04, and their tops lie at y 0, where everything stands.
                Plainly(Box(ground, new(x * 1.5f + (z & 1) * .75f, -.15f, z * 1.1f), stone.Shade(shade * .8f), stone.Shade(shade), new(1.46f, .3f, 1.06f), .985f)).CastsShadow = false;
            }
        // The top of this dark slab is at -.15, so it shows through the joints and carries the
        // ground on beyond the tiles.
        Plainly(Box(ground, new(0, -.3f, 0), stone.Shade(.3f), stone.Shade(.34f), new(90, .3f, 90))).CastsShadow = false;
        Pavilion(new(0, 0, 7.2f), .92f);
        Pavilion(new(-10.5f, 0, 12), .9f);
        Pavilion(new(10.5f, 0, 12), .9f);
        foreach (float x in (float[])[-4.2f, 4.2f]) Lantern(new(x, 0, 3.6f), red, gold);
        Tree(new(-7.4f, 0, 4.6f), 1.25f, "#e27882"); Tree(new(7.6f, 0, 4.8f), 1.3f, "#e88c78");
        Tree(new(-12.5f, 0, 8), 1.6f, "#5a8264"); Tree(new(13.4f, 0, 8), 1.5f, "#5a8264");
    }

    /// <summary>
    /// The arm reaches towards -z, to the camera's side, and the pieces that hang from it share z
    /// -.55, where it ends.
    /// </summary>
    static void Lantern(Vector3 at, Color red, Color gold)
    {
        var b = new Node("Lantern") { Position = at };
        Turned(b, default, red.Shade(.6f), red, 1, [new(.16f, 0), new(.15f, .10f), new(.08f, .16f), new(.07f, 2.7f)]);
        Add(b, PartShape.Tube, new(0, 2.62f, 0), gold.Shade(.8f), gold, p => (p.Points, p.Thickness, p.Sides) = ([new(0, 0, .12f), new(0, .12f, -.2f), new(0, .02f, -.55f)], new(.05f, .03f), 8)).Shine = 1;
        var paper = Turned(b, new(0, 2.2f, -.55f), Paint("#ff7832"), Paint("#ffd682"), 1, [new(.12f, -.26f), new(.22f, -.18f), new(.27f, 0), new(.22f, .18f), new(.12f, .26f)]);
        (paper.Glow, paper.CastsShadow) = (1, false);
        // The lamp sits in the middle of the paper, which casts no shadow and so cannot keep the
        // light in.
        paper.Node.Add<Lamp>();
        // The two caps overlap the ends of the paper at 1.94 and 2.46: the lower spans 1.90 to
        // 1.96, the upper 2.45 to 2.51.
        foreach (float y in (float[])[-.30f, .25f]) Turned(b, new(0, 2.2f + y, -.55f), gold.Shade(.8f), gold, 1, [new(.12f, 0), new(.13f, .03f), new(.11f, .06f)]).Shine = 1;
        Turned(b, new(0, 1.62f, -.55f), Paint("#a82a1c"), Paint("#e65032"), 1, [new(.05f, 0), new(.035f, .22f), new(.012f, .28f)]);
    }

    static void Tree(Vector3 at, float size, string leafText)
    {
        var b = new Node("Tree") { Position = at, Scale = new(size) };
        var leaf = Paint(leafText);
        Color bark = Paint("#462c1e"), lightBark = Paint("#684630");
        Add(b, PartShape.Tube, default, bark, lightBark, p => (p.Points, p.Thickness, p.Sides) = ([default, new(.06f, .6f, .03f), new(-.05f, 1.2f, 0), new(.05f, 2.0f, 0)], new(.24f, .10f), 9));
        // Starts on the trunk at y 1.1 and ends at x .65, y 2.0, inside the crown around (.78,
        // 2.15); the next branch does the same on the other side. Moving a crown can lay a branch
        // end bare.
        Add(b, PartShape.Tube, new(0, 1.1f, 0), bark, lightBark, p => (p.Points, p.Thickness, p.Sides) = ([default, new(.35f, .4f, -.05f), new(.65f, .9f, -.1f)], new(.09f, .04f), 7));
        Add(b, PartShape.Tube, new(0, 1.2f, 0), bark, lightBark, p => (p.Points, p.Thickness, p.Sides) = ([default, new(-.35f, .35f, -.05f), new(-.65f, .75f, -.1f)], new(.09f, .04f), 7));
        (float X, float Y, float Z, float R)[] crowns = [(0, 2.5f, 0, .95f), (-.78f, 2.05f, -.2f, .68f), (.78f, 2.15f, .1f, .70f), (.1f, 2.08f, -.62f, .62f), (.2f, 3.1f, .1f, .62f), (-.5f, 2.75f, -.35f, .5f), (.62f, 2.72f, -.32f, .46f)];
        // R is half the width of a crown. Its height is 1.56 R against a width of 2 R, which makes
        // the balls somewhat flat.
        foreach (var (x, y, z, r) in crowns) Ball(b, new(x, y, z), leaf.Shade(.60f), leaf.Shade(1.2f), new(r * 2, r * 1.56f, r * 2));
    }

    static void Pavilion(Vector3 at, float size)
    {
        var b = new Node("Pavilion") { Position = at, Scale = new(size) };
        Color stone = Paint("#968c8a"), red = Paint("#b03e2e"), gold = Paint(Gold), roof = Paint("#3a545c");
        Box(b, new(0, .12f, 0), stone.Shade(.7f), stone, new(5.9f, .24f, 4.1f), .98f);
        // The lower step spans y 0 to .24 and this one .22 to .46. Such small overlaps, here and
        // under the columns at .44, keep gaps from showing.
        Box(b, new(0, .34f, 0), stone.Shade(.75f), stone.Shade(1.12f), new(5.3f, .24f, 3.5f), .98f);
        Box(b, new(0, .12f, -2.25f), stone.Shade(.7f), stone, new(1.5f, .16f, .5f));
        foreach (float x in (float[])[-2.2f, -.8f, .8f, 2.2f])
            foreach (float z in (float[])[-1.35f, 1.35f])
            {
                Turned(b, new(x, .44f, z), red.Shade(.7f), red.Shade(1.15f), 1, [new(.13f, .1f), new(.125f, 2.4f)]);
                Turned(b, new(x, .44f, z), stone.Shade(.7f), stone.Shade(1.1f), 1, [new(.2f, 0), new(.21f, .08f), new(.15f, .16f)]);
                Box(b, new(x, 2.86f, z), gold.Shade(.7f), gold, new(.26f, .12f, .5f), 1.25f);
            }
        Box(b, new(0, 1.5f, 1.35f), red.Shade(.45f), red.Shade(.62f), new(4.3f, 2.1f, .08f));
        // Each railing spans 1.3 around x 1.5 or -1.5, between an outer column and an inner one,
        // and leaves the middle open behind the step.
        foreach (float x in (float[])[-1.5f, 1.5f]) // railings
        {
            Box(b, new(x, .95f, -1.35f), red.Shade(.7f), red, new(1.3f, .07f, .07f));
            for (int i = -2; i <= 2; i++) Plainly(Box(b, new(x + i * .26f, .7f, -1.35f), red.Shade(.6f), red.Shade(.9f), new(.05f, .48f, .05f)));
        }
        // The columns end at y 2.84, the brackets on them span 2.80 to 2.92, and this beam begins
        // at 2.91. A change of column height has to move all that lies above.
        Box(b, new(0, 3.04f, 0), red.Shade(.8f), red.Shade(1.05f), new(5.2f, .26f, 3.4f));
        Box(b, new(0, 2.60f, -1.42f), Paint("#24303c"), Paint("#2e4658"), new(1.1f, .42f, .08f)).Shine = .5f;
        // Stands out about .025 in front of the dark board, on the camera's side.
        Plainly(Box(b, new(0, 2.60f, -1.47f), gold, gold, new(.7f, .06f, .03f)));
        void Roof(float y, Vector3 span)
        {
            Add(b, PartShape.Roof, new(0, y, 0), roof.Shade(.8f), roof.Shade(1.55f), p => (p.Size, p.Curve, p.Lift, p.Sides) = (span, 1.55f, .42f, 28));
            // The ridge is as long as width exceeds depth: 6.7 - 4.9 = 1.8 for the large roof, 1.1
            // for the small one. The floor of .1 keeps some ridge on a square roof.
            float ridge = MathF.Max(.1f, span.X - span.Z);
            Add(b, PartShape.Tube, new(0, y + span.Y, 0), gold.Shade(.8f), gold, p => (p.Points, p.Thickness, p.Sides) = ([new(-ridge / 2 - .12f, .16f, 0), new(-ridge / 2 + .1f, .02f, 0), new(0, 0, 0), new(ridge / 2 - .1f, .02f, 0), new(ridge / 2 + .12f, .16f, 0)], new(.07f, .07f), 7)).Shine = .8f;
            foreach (int sx in (int[])[-1, 1])
                foreach (int sz in (int[])[-1, 1])
                {
                    // Half the span and 6% more, so that the corner ribs reach past the span: 6.7
                    // / 2 * 1.06 = 3.55.
                    float hx = span.X / 2 * 1.06f, hz = span.Z / 2 * 1.06f, up = span.Y;
                    // Runs from the tip of a corner up to the end of the ridge. With up at 1.15
                    // the heights are .60, .43, .32, .48 and 1.15: the rib dips behind the raised
                    // tip and then climbs. The factors are written out and not derived from Curve
                    // and Lift, so a change of those at the roof has to be carried over here.
                    Add(b, PartShape.Tube, new(0, y, 0), gold, gold.Shade(.85f), p => (p.Points, p.Thickness, p.Sides) = ([new(sx * hx * 1.04f, .60f, sz * hz * 1.05f), new(sx * hx * .99f, .43f, sz * hz * .99f), new(sx * (hx - span.Z * .12f), .19f * up + .1f, sz * hz * .74f), new(sx * (hx - span.Z * .28f), .42f * up, sz * hz * .42f), new(sx * ridge / 2, up, 0)], new(.03f, .06f), 7)).Shine = .8f;
                }
        }
        Roof(3.2f, new(6.7f, 1.15f, 4.9f));
        // Spans y 4.075 to 4.825: its foot sinks below the lower ridge at 3.2 + 1.15 = 4.35 and
        // its top reaches into the upper roof, which starts at 4.8.
        Box(b, new(0, 4.45f, 0), red.Shade(.6f), red.Shade(.95f), new(2.6f, .75f, 1.3f));
        for (int i = -2; i <= 2; i++) Plainly(Box(b, new(i * .46f, 4.55f, -.66f), gold.Shade(.9f), gold, new(.30f, .30f, .04f))).Glow = .6f;
        Roof(4.8f, new(3.9f, .95f, 2.8f));
        // Starts at 4.8 + .95 = 5.75, the ridge of the upper roof.
        Turned(b, new(0, 5.75f, 0), gold.Shade(.8f), gold, 1, [new(.10f, 0), new(.17f, .14f), new(.07f, .28f), new(.10f, .36f), new(.001f, .72f)]).Shine = 1;
    }
}
