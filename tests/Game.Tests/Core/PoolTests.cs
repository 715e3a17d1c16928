/*
 * Checks a pool that keeps returned nodes for the next `Spawn` of the same template, and two
 * helpers that search the node tree and cancel scales. A node is either active or waiting in the
 * pool. One that the pool doesn't hold as active is destroyed when given back.
 */
using System.Numerics;
using OrvPlugin.Common;

namespace Game.Tests.Core;

public sealed class PoolTests : IDisposable
{
    readonly World world = new();
    readonly Template arrow = new("models/Arrow", "Arrow.tree", "Node Arrow");
    readonly MoxUtility.Pool pool = new Node("Pool").Add<MoxUtility.Pool>(p => p.PoolName = "skill");

    public void Dispose() => world.Dispose();

    [Fact]
    [Logs("回收池中的一个实例为空")]
    public void WhatWasGivenBackFirstIsUsedAgainFirst()
    {
        Assert.Same(pool, MoxUtility.Pool.GetPool("skill"));
        Node first = pool.Spawn(arrow), second = pool.Spawn(arrow), broken = pool.Spawn(arrow);
        pool.Despawn(broken);
        // Destroyed while first in the queue, so the next `Spawn` must pass over it with a log and
        // give `first`.
        broken.Destroy();
        pool.Despawn(first);
        Assert.True(pool.ContainActiveIns(arrow));
        pool.Despawn(second);
        Assert.Equal((false, false), (first.IsActive, pool.ContainActiveIns(arrow)));

        Assert.Same(first, pool.Spawn(arrow, new(1, 2, 3)));
        Assert.Equal((true, new Vector3(1, 2, 3)), (first.IsActive, first.WorldPosition));
        Assert.Same(second, pool.Spawn(arrow));
        // `second` is in use again and the pool is empty, so a new node must be made.
        Assert.NotSame(second, pool.Spawn(arrow));
    }

    [Fact]
    [Logs("没有找到回收实例", "回收池中的一个实例为空")]
    public void StrangersAreDestroyed()
    {
        var mine = pool.Spawn(arrow);
        pool.Despawn(mine);
        pool.Despawn(mine);
        // The second return finds it no longer active and destroys it. The variable still holds
        // the object; the comparison is true because a destroyed node counts as null.
        Assert.True(mine == null);
        var forgotten = pool.Spawn(arrow);
        // With false, nodes in use are forgotten but live on, and giving one back later destroys
        // it like a stranger.
        pool.Clean(false);
        Assert.False(forgotten == null);
        pool.Despawn(forgotten);
        Assert.True(forgotten == null);
        pool.Node.Destroy();
        // The name ends with the pool's node, and asking for it throws instead of giving null.
        Assert.Throws<KeyNotFoundException>(() => MoxUtility.Pool.GetPool("skill"));
    }

    [Fact]
    public void ScalesAboveAreCancelled()
    {
        var top = new Node("Top") { Scale = new(0.5f, 1, 1) };
        var child = new Node("Child", new Node("Middle", top) { Scale = new(2, 4, 1) });
        // One divided by the product of the scales above: 1 / (0.5 * 2) = 1 and 1 / (1 * 4) =
        // 0.25.
        Assert.Equal(new(1, 0.25f, 1), child.CounteractLocalScale());
        Assert.Same(child, top.FindInAllChild("Child"));
        child.Parent!.Active = false;
        // The child is still in the tree, but nothing below an inactive node is found.
        Assert.Null(top.FindInAllChild("Child"));
    }
}
