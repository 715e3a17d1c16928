namespace Realm.Modules;

/// <summary>The honors that achievements bring.</summary>
sealed class AchieveActions : ModuleActions
{
    public void ChangeHonor(AchieveType type, int id)
    {
        Check(Tables.Find<PlayerRows.Achieve>(id) is { } honor && honor.Name is null == (type == AchieveType.AchieveFrame)
            && Me["Achieve"]["Score"].OptInt(0) >= honor.NeedScore, "成就声望不足");
        if (type == AchieveType.AchieveName) Me.Profile.AchieveNameID = id;
        else Me.Profile.AchieveFrameID = id;
    }
}
