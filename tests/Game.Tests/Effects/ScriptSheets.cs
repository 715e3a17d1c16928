/*
 * Draws effects, movers, trails and picture scripts on sheets for the eye; nothing is asserted. A
 * method marked Sheet gets a Studio and mostly hands templates to Shoot, which puts up ground and
 * camera, builds, runs, takes the picture and clears the world for the next. WeaponTrails and
 * PictureScripts instead set up one scene by themselves and let Strip show it at several moments.
 */
using System.Numerics;
using Game.Tests.Battle;

namespace Game.Tests.Effects;

/// <summary>The scripts of effects and screens at work.</summary>
static class ScriptSheets
{
    /// <summary>
    /// The names must stay on one line with single spaces between them: a line break would end up
    /// inside a name, and two spaces would give an empty one.
    /// </summary>
    [Sheet]
    static void ScriptedEffects(Studio studio) => EffectSheets.Draw(studio, [.. """
        FlameRing WhirlSlash Meteor LotusBloom SpiritBubble LevelUp Portal Shield SummonCircle
        """.Split(' ').Select(static name => $"effects/{name}")]);

    [Sheet]
    static void FigureMaterials(Studio studio)
    {
        studio.Resize(320, 360);
        foreach (string material in (string[])["selected", "gold", "hurt", "stone", "frozen", "ghost", "rage", "poisoned", "aura"])
            Shoot(studio, material, $"models/hero/HongLing turn=0,160,0\n  + Skin material=materials/{material}", 0.1f);
        // Shoot clears the world, so each moment has a figure of its own that burns from the
        // start, not the former one a little later.
        foreach (float seconds in (float[])[0.4f, 0.95f, 1.25f])
            Shoot(studio, $"DeathAsAshes {seconds} s", """
                models/hero/HongLing turn=0,160,0
                  + DeathAsAshes fadetime=0.5 melttimeoffset=0.1 melttime=1 asheffect=Dust
                  effects/Ashes Dust off
                """, seconds);
    }

    [Sheet]
    static void MountPoints(Studio studio)
    {
        studio.Resize(480, 480);
        foreach (string model in (string[])["hero/LingXiao", "enemy/HuiLang", "enemy/YeXiao"])
        {
            var figure = ScriptScene.Build($"models/{model} turn=0,125,0");
            // Figure and dots are built ahead of Shoot, which then gets just an empty node; its
            // Clear takes them away before the next model.
            foreach (var mount in MountPoint.FindAll(figure))
                ScriptScene.Build("Particles sprite=dot additive local nearer=2 bursts=0,1 size=0.12 color=#f42").SetParent(mount.point);
            Shoot(studio, model, "Node", 0.2f);
        }
    }

    [Sheet]
    static void WeaponTrails(Studio studio)
    {
        studio.SignIn();
        studio.Resize(480, 360);
        AddCamera().SetPose(new(7, 2.6f, 0), Turn.FromAngles(new(10, -90, 0)), Vector3.One);
        var fight = new Fight(Fight.Team(8001), Fight.Team(8003), new() { Calm = true, Distance = 2.6f });
        var swordsman = fight.Mine[0];
        foreach (var fighter in fight.All) fighter.characterAttack.AutoFindTarget = true;
        // The strip must wait until the sword draws its trail; eight pictures 0.04 s apart could
        // otherwise be over before the first blow.
        fight.RunUntil(() => swordsman.Node.GetBelow<Trail>()!.Emitting);
        studio.Strip(8, 0.04f);
    }

    [Sheet]
    static void MoversAndTrails(Studio studio)
    {
        // Pieces for the samples below. Tail and Swing begin with a line break and an indent of
        // two spaces, so they belong to the unindented line at the start of a sample, even when
        // they are put behind an indented one.
        const string Ball = "Part shape=ball size=0.25 color=#fc5", Box = "Part shape=box size=0.5 color=#e66 at=0,1,0";
        const string Tail = "\n  Trail sprite=ribbon additive life=2 width=\"0,0.02 1,0.14\" color=#6cf";
        // Goes sideways from -1 to 1 while the height, which repeats every 0.5, rises from 0.8 to
        // 1.8 and falls again twice.
        const string Swing = "\n  + MoveByCurve loop offsetx=\"0,-1 1,1\" offsety=\"loop 0,0.8 0.25,1.8 0.5,0.8\"";
        const string Sheet = "PotSprite at=0,1.3,0 size=1.8 transparent picture=icons/feature/pet";
        studio.Resize(300, 260);
        (string, string)[] samples =
        [
            ("Move", $"{Ball} at=-1,1,0 turn=-30,90,0\n  + Move speed=0,0,2{Tail}"),
            ("MoveByCurve", Ball + Swing + Tail),
            ("MoveByPolygon", $"{Ball}\n  + MoveByPolygon polygon=\"-1,0.5 1,0.5 0,2.2\" totaltime=1.1{Tail}"),
            ("MoveToByCurve", $"{Ball} at=1,2,0\n  + MoveToByCurve moveto=-1,0.3,0 time=1{Tail}"),
            ("RotateByMovement", $"MoveToByCurve at=-1,0.3,0 moveto=0.6,1.8,0 time=1\n  + RotateByMovement\n  effects/Arrow scale=1.5"),
            ("ScaleAni, Rotate", $"{Box}\n  + ScaleAni scale1=1,3,1 totaltime=1\n  + Rotate eulerangle=0,40,20"),
            ("RandomShowInCube", $"RandomShowInCube at=0,1.2,0 xsize=2 ysize=2 zsize=2 rate=30 totaltime=-1\n  - showObj\n    {Ball}"),
            ("FadeByCurve", $"{Box} scale=2\n  + FadeByCurve totaltime=2"),
            ("SuckerTrail", $"SuckerTrail width=0.5 curve=\"0,1 1,0\" gradient=\"#fe8 #f40\" additive{Swing}"),
            ("TrailCtrl", $"{Ball}{Swing}\n  + TrailCtrl delay=0.3 duration=0.4{Tail}"),
            ("TrailTrans", $"{Ball}{Swing}\n  + TrailTrans duration=1 sizescalecurve=\"0,1 1,3\"{Tail}"),
            ("TrailRendFadeOut", $"{Ball}{Swing}\n  + TrailRendFadeOut duration=1.3 fadealpha{Tail}"),
            ("PotSprite", Sheet),
            ("DrawSkillRange", "DrawSkillRange radius=1.2"),
            ("IndicateShowEffect", "IndicatorShowUp"),
            ("SpriteSheetAnime, frame 1", $"{Sheet}\n  + SpriteSheetAnime uvx=2 uvy=2 fps=1.5"),
            ("UVMove", $"{Sheet}\n  + UVMove"),
            ("ParticleChange", """
                ParticleChange interval=0.3 a=A b=B
                  Particles A rate=40 speed=1 color=#f44 at=-0.7,1,0 size=0.15 sprite=dot
                  Particles B bursts=0,30 speed=1.5 life=0.5 color=#4cf at=0.7,1,0 size=0.15 sprite=dot
                """),
        ];
        // The times in the templates are set against this one second: MoveToByCurve with time=1
        // has just arrived, FadeByCurve with totaltime=2 is half-way.
        foreach (var (caption, text) in samples) Shoot(studio, caption, text, 1);
    }

    [Sheet]
    static void PictureScripts(Studio studio)
    {
        studio.Resize(640, 360);
        AddCamera().Add<GameUI.EMTransition>(static wipe => wipe.curve = Curve.Falling);
        ScriptScene.Build("""
            Node
              models/hero/LingXiao turn=0,160,0
              ShowFPS
              Canvas
                Picture path=scenes/map size=200,200 at=-500,200
                  + UIEffect_CircleImage
                Picture path=scenes/map size=200,200 at=-250,200
                  + ClipImageEffect
                Picture path=scenes/map size=200,200 at=250,200
                  + ClipImageByMoveVert lt=30,0 rt=30,0 rb=-20,30
                Picture path=icons/currency/gold size=200,200 at=500,200
                  + UIEffect_RawImage_UVMove from=0,0,2,2 to=1,0,2,2
                Picture path=icons/feature/pet size=200,200 at=500,-100
                  + Gray
            """);
        // Taken from one running scene, as the wipe and the moving picture change with time.
        studio.Strip(4, 0.22f);
    }

    static void Shoot(Studio studio, string caption, string template, float seconds)
    {
        AddCamera();
        // Set both ways at each call, so the windows shown for DrawSkillRange are off again for
        // the next sample.
        studio.World.Get<DebugWindows>().Shown = template.StartsWith(nameof(DrawSkillRange));
        ScriptScene.Build(template);
        studio.Run(seconds);
        studio.Shoot(caption);
        studio.Clear();
    }

    static Node AddCamera()
    {
        FigureSheets.AddGround(new(0.25f, 0.26f, 0.32f));
        var eye = new Node("Camera") { Position = new(0, 2.2f, -5.2f) };
        // Needs the position set above. From 2.2 high and 5.2 away to 1.35 high, the view falls by
        // about 9 degrees.
        eye.LookAt(new Vector3(0, 1.35f, 0));
        eye.Add<Camera>(static camera => (camera.Backdrop, camera.Background) = (Backdrop.Color, new(0.2f, 0.22f, 0.34f)));
        return eye;
    }
}
