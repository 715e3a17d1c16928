using System.Globalization;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A member with their post and what they have brought; a click opens their card.</summary>
public class GuildMemberItem : ListItem<GuildPlayer>
{
    public CommonPlayerIcon icon = null!;
    public Label labDuty = null!, labTotal = null!, labToday = null!;

    /// <summary>The ground of the post, which only officers have, and the outlines of the post on it.</summary>
    public Picture sprDuty = null!;
    public Color normalColor, specialColor;

    protected GuildPlayer Member => Info;

    public override void RefreshData()
    {
        bool leads = Member.Duty >= GuildDuty.TempMaster;
        icon.SetData(Member);
        labDuty.Text = GuildInfo.NameOfDuty(Member.Duty) ?? "";
        labDuty.OutlineColor = leads ? specialColor : normalColor;
        sprDuty.Show(AtlasManager.UIAtlasName, leads ? "Frame_BG_Tag_1" : "Frame_BG_Tag_2");
        sprDuty.SetShown(Member.Duty >= GuildDuty.Elder);
        labTotal.Text = "累计贡献：" + Member.TotalDevote.ToString("#,0", CultureInfo.InvariantCulture);
        labToday.Text = "今日贡献：" + Member.TodayDevote.ToString("#,0", CultureInfo.InvariantCulture);
    }

    public virtual void Choose() => ChatPlayerInfoDialog.Show(Member);
}

/// <summary>The same for officers, who see when the member last came and can change their post.</summary>
public sealed class GuildMemberManageItem : GuildMemberItem
{
    public Label labLogin = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        labLogin.Text = CommonUtil.GetTimeAgo(Member.LoginTimeBefore);
    }

    public override void Choose() => GuildChangePostDialog.Show(Member);
}
