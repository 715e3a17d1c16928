namespace GameClient;

/// <summary>The layers by which cameras and rays choose. Content writes their names: <c>layer=wall</c>.</summary>
public enum GameLayer
{
    scenery, uiHero, player, enemy, wall, terrain, walkable, dead, landLine, door, enemySelect, menuItem, highLight, throughWall, skill, UI,
    mainMenuCanBeSelected, detail,
}

public static class GameLayers
{
    /// <summary>Makes the names known to content.</summary>
    public static void Define() => Layers.Define([.. Enum.GetValues<GameLayer>().Select(static layer => ((int)layer, layer.ToString()))]);

    public static int Mask(this GameLayer layer) => 1 << (int)layer;
}
