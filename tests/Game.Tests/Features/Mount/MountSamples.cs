/*
 * Puts the mount screens on view with fixed data, singly as samples and in series as sheets. A
 * sheet signs the studio in first, then shows a state, lets time run and shoots it. Astride needs
 * no sign-in, since it builds its figures through Seat and has Lineup draw them.
 */
namespace Game.Tests.Features;

/// <summary>The mounts' screens with something to show.</summary>
static class MountSamples
{
    [SampleOf(typeof(GetMountBoard))] static void Present() => GetMountBoard.Show(Client.Mount.MountDatas[60006], new(23104, 5));
    [SampleOf(typeof(MountsDecomposeDialog))] static void LeaveBells() => MountsDecomposeDialog.Show(23104, 37);
    [SampleOf(typeof(AlertDialog))] static void AskToLetGo() =>
        AlertDialog.Show("是否确认分解坐骑?", AlertDialog.DialogType.Decompose, null, new(60008));

    [Sheet]
    static void MountArrivals(Studio studio)
    {
        studio.SignIn();
        foreach (int kind in new[] { 60003, 60004, 60006, 60008 })
        {
            // Only 60006 comes with the second argument filled, so the sheet holds the board both
            // with and without it.
            GetMountBoard.Show(Client.Mount.MountDatas[kind], kind == 60006 ? new(23104, 5) : null);
            studio.Run(3);
            studio.Shoot();
            GetMountBoard.instance!.GetHeroButtonOK();
        }
    }

    [Sheet]
    static void Stable(Studio studio)
    {
        studio.SignIn();
        MountsDialog.Show();
        studio.Run(1);
        foreach (var mount in Client.Mount.MountInfos.Values)
        {
            MountsDialog.Ins!.SelectItem(mount);
            studio.Run(0.3f);
            studio.Shoot();
        }
        // The list is emptied only after the loop over it has ended, and SetData then redraws the
        // open dialog for a last shot without mounts.
        Client.Mount.MountInfos.Clear();
        MountsDialog.Ins!.SetData();
        studio.Run(0.3f);
        studio.Shoot();
    }

    /// <summary>All mounts from two sides, under a tall, a broad and a small rider in turn.</summary>
    [Sheet]
    static void Astride(Studio studio)
    {
        string[] riders = ["hero/8002nvzhu", "hero/8009tieshan", "hero/8010denger"];
        var mounts = Resources.All<Template>().Where(static path => path.StartsWith("mount/")).Order().Index().ToList();
        var seen = from turn in new[] { 100, 150 }
                   from mount in mounts
                   select Seat(mount.Item, riders[(mount.Index + turn) % riders.Length], turn);
        Lineup.Draw(studio, [.. seen], inRow: 4, apart: 5.4f, scale: 1.4f);
    }

    static Node Seat(string path, string hero, float turn)
    {
        var top = new Node("Rider");
        var mount = Lineup.Pose(Resources.Load<Template>(path)!.Build(top), "stand", 0.1f, turn: 0);
        var rider = Lineup.Pose(Resources.Load<Template>(hero)!.Build(top), "sit", 1, turn: 0);
        // The seat's world position serves as a local one only while the parent is still unturned
        // at the origin, so the turn comes last.
        rider.Position = mount.Find("Seat")!.WorldPosition;
        top.Angles = new(0, turn, 0);
        return top;
    }
}
