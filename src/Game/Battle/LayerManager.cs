using System.Numerics;

namespace Game;

/// <summary>The masks of the layers and the tags by which a battle tells things apart.</summary>
public static class LayerManager
{
    public const string playerTag = "player", enemyTag = "enemy", wallTag = "wall", terrainTag = "terrain", walkableTag = "walkable",
        deadTag = "dead", skillCancelTag = "Skill_Cancel", heroGroupTag = "heroGroup", DestructibleThing = "destructibleThing";

    public const int uiHero = 1 << (int)GameLayer.uiHero, player = 1 << (int)GameLayer.player, enemy = 1 << (int)GameLayer.enemy,
        wall = 1 << (int)GameLayer.wall, terrain = 1 << (int)GameLayer.terrain, walkable = 1 << (int)GameLayer.walkable,
        dead = 1 << (int)GameLayer.dead, landLine = 1 << (int)GameLayer.landLine, door = 1 << (int)GameLayer.door,
        enemySelect = 1 << (int)GameLayer.enemySelect, menuItem = 1 << (int)GameLayer.menuItem, highLight = 1 << (int)GameLayer.highLight,
        throughWall = 1 << (int)GameLayer.throughWall, skill = 1 << (int)GameLayer.skill, UI = 1 << (int)GameLayer.UI,
        mainMenuCanBeSelected = 1 << (int)GameLayer.mainMenuCanBeSelected;

    public const int CharacterLayer = player | enemy;

    /// <summary>What nobody strikes through.</summary>
    public const int Obstacles = wall | door;

    /// <summary>The number of a mask's highest layer.</summary>
    public static int GetLayerIndex(int layer) => BitOperations.Log2((uint)layer);

    public static void SetLayer(Node g, int mask) => g.Layer = GetLayerIndex(mask);
    public static void SetLayerRecursion(Node g, int mask) => SetLayerRecursion(g, (GameLayer)GetLayerIndex(mask));

    public static void SetLayerRecursion(Node g, GameLayer layer)
    {
        g.Layer = (int)layer;
        for (int i = 0; i < g.Children.Count; i++) SetLayerRecursion(g.Children[i], layer);
    }
}

/// <summary>Marks the height of a battlefield's ground, below which the fallen vanish.</summary>
public sealed class LandLine : Singleton<LandLine>
{
    public static float Height => Ins?.Node.WorldPosition.Y ?? 0;
}
