namespace GameClient;

// The player's name and looks, and how strong the server thinks they are.
public sealed partial class MeInfo
{
    /// <summary>The first name costs nothing.</summary>
    public int RenameGemCost => Nickname.Length == 0 ? 0 : Client.System.GetMiscValue<int>("Player.RenameGemCost");
    public bool CanRename => Gem.Amount >= RenameGemCost;

    public void Rename(string name, Action<bool>? onDone)
    {
        if (!CanRename)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Player", "ChangeName", [name], onDone, reply =>
        {
            bool hasPaid = RenameGemCost > 0;
            Nickname = name;
            if (reply.Count > 0) Gem.SetAmount(reply[0].AsInt());
            Client.EventMgr.Send(new NameChanged(hasPaid));
        });
    }

    /// <summary>Wears the picture of one of the player's heroes.</summary>
    public void ChangeAvatar(int heroID, Action<bool>? onDone) => Client.DataPack.Ask("Player", "ChangeAvatar", [heroID], onDone, _ =>
    {
        AvatarID = heroID;
        Client.EventMgr.Send(new AvatarChanged(AvatarID));
    });

    /// <summary>Wears the frame with this icon. One that an achievement gives is worn as its honour, too; it takes both.</summary>
    public void ChangeFrame(int iconID, Action<bool>? onDone)
    {
        if (Client.Player.GetPlayerHeadFrameInfo(iconID)?.AchieveData is not { } honor)
        {
            Client.DataPack.Ask("Player", "ChangeFrame", [iconID], onDone, _ => WearFrame(iconID));
            return;
        }
        Client.DataPack.Ask("Player", "ChangeFrame", [iconID], isDone =>
        {
            if (isDone) Client.Achieve.AchieveInfo.ChangeHonor(honor, WearHonor);
            else onDone?.Invoke(false);
        });

        void WearHonor(bool isDone)
        {
            if (isDone)
            {
                AchieveFrameID = honor.ID;
                WearFrame(iconID);
            }
            onDone?.Invoke(isDone);
        }
    }

    /// <summary>Wears a title, or none with 0.</summary>
    public void ChangeTitle(int itemID, Action<bool>? onDone) => Client.DataPack.Ask("Player", "ChangeTitle", [itemID], onDone, _ =>
    {
        TitleID = itemID;
        Client.EventMgr.Send(new TitleChanged(itemID));
    });

    /// <summary>The battle power of all heroes together.</summary>
    public int GetTotalBattlePower() => GetHeroEnumerator().Sum(static hero => hero.CalcBattlePoint());

    /// <summary>Tells the server of it, without the player noticing.</summary>
    public void SyncTotalBattlePower(Action<bool>? onDone) =>
        Client.DataPack.Report(new() { M = "Player", A = "SyncBattlePower", P = [GetTotalBattlePower()], OnDone = onDone });

    void WearFrame(int iconID)
    {
        FrameID = iconID;
        Client.EventMgr.Send(new FrameChanged(FrameID));
    }
}
