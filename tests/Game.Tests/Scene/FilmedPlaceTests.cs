/*
 * Builds the places of the regions, the map studio and the models in a second World on another
 * thread, then searches the static fields of three assemblies for nodes or components that belong
 * to it. A hit is named by type and field, since through it the filmed world would reach into the
 * game.
 */
using System.Collections;
using System.Reflection;
using OrvPlugin.UI;

namespace Game.Tests.Scene;

/// <summary>Maps and portraits are filmed in worlds of their own, on other threads, while the player walks about.</summary>
public sealed class FilmedPlaceTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatIsBuiltForAFilmIsNoPartOfTheGame()
    {
        string[] filmed =
        [
            .. Client.Scene.Regions.Values.Select(static region => region.Place), "scenes/MapStudio",
            .. Resources.All<Template>("models/"),
        ];
        World? studio = null;
        // The world is made on the thread that builds in it, and Join makes sure that the building
        // is over before the fields are read.
        var building = new Thread(() =>
        {
            studio = new World();
            foreach (string template in filmed) Template.Build(template);
        });
        building.Start();
        building.Join();
        var strays = typeof(Client).Assembly.GetTypes().Concat(typeof(AtlasManager).Assembly.GetTypes())
            .Concat(typeof(World).Assembly.GetTypes())
            .Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => !field.IsLiteral && !field.FieldType.IsValueType && !field.IsDefined(typeof(ThreadStaticAttribute)))
            .Where(field => Contents(field.GetValue(null)).Any(thing => WorldOf(thing) == studio))
            .Select(static field => $"{field.DeclaringType!.Name}.{field.Name}");
        Assert.Empty(strays);
        studio!.Dispose();
    }

    static World? WorldOf(object? thing) => thing switch { Component part => part.Node?.World, Node node => node.World, _ => null };

    /// <summary>
    /// Looks one level deep: the values of a dictionary or the elements of a collection. Other
    /// sequences count as a single value, so none is run.
    /// </summary>
    static IEnumerable<object?> Contents(object? value) => value switch
    {
        null or string => [],
        IDictionary pairs => pairs.Values.Cast<object?>(),
        IEnumerable all and (ICollection or IList) => all.Cast<object?>(),
        _ => [value],
    };
}
