namespace Realm.Modules;

sealed partial class SocialActions : ModuleActions
{
    /// <summary>Gives how many videos were watched today, and item rows.</summary>
    public JArray GetAdVideoReward()
    {
        int watched = CountToday("AdVideo_Watched", Tables.All<AdVideoReward>().Length);
        Bag.Give(Tables.Find<AdVideoReward>(watched)!.Item);
        return [watched, Bag.Rows];
    }

    sealed record AdVideoReward(int ID, Goods[] Item);
}
