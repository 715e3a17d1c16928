/*
 * Times the opening of three screens and the paging from hero to hero, for a player who has been
 * given everything. Measure first replaces two pack calls with empty ones, then sets up the world
 * and the stage and calls GiveEverything, since the boards show the first of the player's heroes.
 * Opening and Paging then work on that one world, timing single frames with Frame and letting
 * others pass uncounted with Rest.
 */
using Engine;
using Engine.Tests;
using Game.Tests;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using OrvPlugin.Data.Json;

namespace Bench;

/// <summary>
/// The screens of heroes and the bag for a player with all heroes and 2,000 goods: the work of the game's thread from the call until
/// the picture is handed to the graphics card.
/// </summary>
sealed class HeroesRow : Measurement
{
    const int Goods = 2000;

    public override IEnumerable<Line> Measure() => DrawnFrames.Run(static () =>
    {
        using var replaced = new Replaced();
        replaced.Method(typeof(ModDataPack), nameof(ModDataPack.AddPack), static _ => { }); // there is no server to ask
        replaced.Method(typeof(ModDataPack), nameof(ModDataPack.AddAllWait), static _ => { });
        Stage.OpenContent();
        using var world = new World();
        _ = new Stage(world, withGame: true);
        GiveEverything();
        // The lines are measured here, into an array, while the world and the replaced methods
        // still stand; a lazy sequence would be read only after both were disposed.
        Line[] lines =
        [
            .. Opening(world, "the hero list", HeroListBoard.Show),
            .. Opening(world, "the character board", static () => CharacterBoard.Show(Client.Me.GetMyHeros()[0])),
            .. Opening(world, "the bag", PackageBoard.Show),
            Paging(world),
        ];
        return lines;
    });

    static void GiveEverything()
    {
        // Heroes that the player already has are left out, as their MyInfo is set.
        foreach (var hero in Client.Hero.GetAllHeros(0, true).Where(static hero => hero.MyInfo is null)) Client.Me.AddHero(hero.ID);
        var items = Client.Item.GetItems(ItemClass.All).FindAll(static item => item is { InBag: true, ItemClass: not ItemClass.Reward });
        foreach (var item in items) item.SetAmount(100);
        var (kinds, pieces) = (Client.Equip.GetDataList(), new JObject());
        // Equipment makes up what the kinds of items leave of the 2,000: beside 300 kinds there
        // are 1,700 pieces, and beside 2,000 or more there are none.
        for (int i = 0; i < Goods - items.Count; i++)
        {
            var kind = kinds[i % kinds.Count];
            // Pieces lie under the ID of their kind, but their numbers run on over all kinds: with
            // ten kinds, the first gets 1, 11, 21 and so on.
            pieces.OpenObject($"{kind.ID}")[$"{i + 1}"] = new JObject
            {
                ["ID"] = kind.ID, ["Rating"] = kind.MinRating, ["Level"] = 0, ["Exp"] = 0
            };
        }
        Client.Equip.InitInfo(new() { ["Equip"] = pieces });
    }

    static Line[] Opening(World world, string what, Action show)
    {
        Open(); // the program's own code is ready from now on
        // Refresh runs before each of the seven openings but outside the timed frame, so its own
        // cost is not counted.
        double first = Timing.Median(Enumerable.Range(0, 7).Select(_ => { Resources.Refresh(); return Open(); }));
        double again = Timing.Median(Enumerable.Range(0, 15).Select(_ => Open()));
        return [Row($"opening {what} for the first time", first, 50), Row("  again", again, 15)];

        double Open()
        {
            // Only the frame that shows the screen counts. The rest, the closing and the frame
            // after it run untimed, so that each opening starts from a closed screen.
            double work = Frame(world, show);
            Rest(world);
            UI.Dialog.CloseUI();
            Frame(world, null);
            return work;
        }
    }

    static Line Paging(World world)
    {
        CharacterBoard.Show(Client.Me.GetMyHeros()[0]);
        // One press fewer than there are heroes, as the first is already shown: 30 heroes make 29
        // presses. With a single hero the range is empty and Max throws.
        double slowest = Enumerable.Range(1, Client.Me.MyHerosCount - 1).Max(_ =>
        {
            Rest(world);
            return Frame(world, static () => CharacterBoard.instance!.ShowNext(1));
        });
        return Row("going to the next hero, the slowest of all", slowest, 33);
    }

    /// <summary>The frames that pass between two presses of a quick hand.</summary>
    static void Rest(World world)
    {
        for (int i = 0; i < 20; i++) Frame(world, null);
    }

    static double Frame(World world, Action? press)
    {
        double work = Timing.Work(() =>
        {
            press?.Invoke();
            world.Step(1 / 60f);
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
        });
        // Ending the frame stays outside the timed work, but must still follow each BeginFrame.
        Window.EndFrame();
        return work;
    }

    static Line Row(string name, double work, double goal) => new(name, Timing.Text(work), "", work, " ms", Goal.AtMost, goal);
}
