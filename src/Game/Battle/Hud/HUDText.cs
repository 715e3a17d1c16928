namespace Game;

// As a name plate it stays, and goes with what it names.
public partial class HUDText : Component
{
    static ResObject hud_name_prefab => new("hud_name", ResObjectType.HUD);

    public FollowWorld? followTargetCom;
    public Label txtHUD = null!;
    public Label? TitleWords;
    public Picture? Title, ImgAdvancedLevel, ImgAdvancedLevelRank;

    /// <summary>Puts a name over something. Where names overlap, the one of the highest rank can be read.</summary>
    public static HUDText SpawnName(Node target, string text, Color color, NameRank rank = NameRank.Character)
    {
        var plate = hud_name_prefab.Obj!.Build(UI.HUD.Node).Get<HUDText>()!;
        plate.followTargetCom!.Target = target;
        plate.txtHUD.Text = text;
        plate.txtHUD.Color = color;
        // What rests unseen may never be switched on, and would then end without a word; the plate would keep the whole scene alive.
        var holder = target;
        while (!holder.IsActive && holder.Parent is { } above) holder = above;
        holder.Add<NamePlate>(made =>
        {
            made.Text = plate;
            made.Rank = rank;
        });
        return plate;
    }

    public void ShowPlayer(PlayerInfo player)
    {
        SetName(player.GetHeadName());
        SetTitle(player.Title, player.TitleName);
        SetAdvancedLevelImage(player.Level.advancedLevel);
    }

    public void SetName(string text) => txtHUD.Text = text;

    public void SetTitle(SpriteData? title, string name)
    {
        Show(Title, title);
        TitleWords.SetShown(title is not null);
        TitleWords.Write(name);
    }

    public void SetAdvancedLevelImage(int level)
    {
        var rank = level > 0 ? Client.Player.GetRankByLevel(level) : null;
        Show(ImgAdvancedLevel, rank?.RankIcon);
        if (rank is not null) ImgAdvancedLevelRank.Show(AdvancedLevelRankData.StarIconAtlasName, rank.StarIconSpriteName);
    }

    static void Show(Picture? picture, SpriteData? sprite)
    {
        picture.SetShown(sprite is not null);
        picture.Show(sprite);
    }
}
