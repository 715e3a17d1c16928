using System.Runtime.CompilerServices;
using Game.Tests.Features;
using Shell;
using TGame;

namespace Game.Tests.Scene;

/// <summary>
/// A place that players have left leaves the memory, too. A static, a list or a closure that remembers one of its nodes holds all of them,
/// with their pictures and shapes.
/// </summary>
public sealed class LeftPlacesTests : IDisposable
{
    const int MostHeld = 100; // what a few lists remember until they are used again holds little; a place has thousands
    const int Told = 12;

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void NothingHoldsAPlaceThatPlayersHaveLeft()
    {
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(3);
        Leave("the city", EnterFight);
        stage.Run(10);
        Leave("the fight", static () => UI.Interface.ExitGame(UIBackType.Main));
        Leave("the city for a game", static () => Client.GameCenter.EnterGame(GameCenterRankingType.MergeBlock));
        stage.Run(10);
        Leave("the casual game", Host.OnReturnClick);
    }

    void Leave(string place, Action go)
    {
        var left = EverythingHere();
        go();
        stage.Run(1);
        stage.Until(static () => UI.Load.CurrentLoad == UIType.None, "the next place");
        stage.Run(5);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        var held = Held(left);
        var kinds = held.CountBy(static name => name).OrderByDescending(static kind => kind.Value).Take(Told);
        Assert.True(held.Count < MostHeld,
            $"{held.Count} of {left.Count} nodes and components of {place} are still held: {string.Join(", ", kinds)}");
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // or this test's own variables would hold them
    static List<WeakReference> EverythingHere()
    {
        var found = new List<WeakReference>();
        Add(World.Current.Scene);
        Add(UI.Dialog.Node);
        return found;

        void Add(Node node)
        {
            found.Add(new(node));
            foreach (var component in node.Components) found.Add(new(component));
            foreach (var child in node.Children) Add(child);
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<string> Held(List<WeakReference> left) =>
        [.. left.Select(static reference => reference.Target).OfType<Thing>().Where(static thing => thing.IsDestroyed)
            .Select(static thing => thing is Node node ? node.Name : thing.GetType().Name)];

    static void EnterFight()
    {
        var level = new HelpMapInfo(Client.Campaign[1001]!.Data);
        var team = new TeamInfo();
        foreach (int hero in new[] { 8001, 8003, 8004 }) team.SetHero(hero, -1);
        level.InitEnemy();
        Client.Game.SetUp(level, GameMode.Campaign, team);
        Client.Game.StartGame(level.Data.SceneName);
    }
}
