namespace GameUI;

/// <summary>All that there is to know of a piece of equipment, on a slip of paper.</summary>
public sealed class EquipSheet : Component
{
    public Label Name = null!, Level = null!, Type = null!, Score = null!, Attr = null!, Story = null!;
    public Picture[] Career = [];
    public EquipmentIcon Equip = null!;

    /// <summary>Who wears it.</summary>
    public HeroFace HeroIcon = null!;

    /// <summary>A line for each attribute, with what being intensified adds in green.</summary>
    public static string AttributesOf(EquipInfo piece) =>
        AttributeText.Of(piece.Attr.ToFloat(), piece.Buff, piece.IntensifyAttr, piece.IntensifyBuff);

    /// <summary>Without a piece it is a blank form.</summary>
    public void Show(EquipInfo? piece)
    {
        var data = piece?.Data;
        Equip.SetInfo(piece);
        Name.Text = piece?.FullName ?? "装备名称";
        Type.Text = data?.Type.Name ?? "";
        Story.Text = data?.Description ?? "";
        Level.Text = data is null ? "" : $"需要英雄等级 {WearerCheck.LevelOf(data, UIData.StrColorDarkRed)}";
        Score.Write(piece?.TotalGearScore ?? 0);
        Attr.Text = piece is null ? "" : AttributesOf(piece);
        Career.ShowEach(data?.GetCareerSpriteID() ?? [], (picture, icon) =>
        {
            picture.Show(Client.Icon[icon]);
            picture.Grey = !data!.SuitsSomebody;
        });
        HeroIcon.SetShown(piece is { IsBind: true });
        if (piece?.Hero is { } wearer) HeroIcon.SetData(wearer.Data);
    }
}
