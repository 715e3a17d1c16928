/*
 * Reads player profiles from JSON, writes a short form of them and copies what is shown from one
 * player to another. From and the string overload both lead to the virtual InitInfo, while
 * DumpInfo and CopyInfo share CopyShown. Before an artifact, pet or mount is created from a
 * profile, IsKnown checks its number against the game data.
 */
namespace GameClient;

// Profiles as servers and lists carry them.
public partial class PlayerInfo
{
    public static PlayerInfo From(JObject profile)
    {
        var player = new PlayerInfo();
        player.InitInfo(profile);
        return player;
    }

    /// <summary>Reads a profile. Companions, guild and role stay as they are when it doesn't name them.</summary>
    public virtual void InitInfo(JObject json)
    {
        // This comes first because IsMe, used below for the log and the pet, compares PlayerID.
        PlayerID = json["ID"].AsString();
        // The setters of AvatarID and FrameID write into this object, so it has to be new before
        // they run.
        Avatar = new();
        AvatarID = json["AvatarID"].OptInt(Client.Player.DefaultAvatar);
        FrameID = json["FrameID"].OptInt(Client.Player.DefaultFrame);
        TitleID = json["TitleID"].OptInt(0);
        Nickname = json["Nickname"].AsString();
        Level = new(json["Level"].AsInt(), json["Exp"].OptInt(0));
        // The advanced values live in the Level object and must be set after it is replaced.
        Level.setAdvancedValue(json["AdvancedLevel"].OptInt(0), json["AdvancedExp"].OptInt(0));
        PrintAdvancedLevel();
        VIPLevel = new(json["VipLevel"].OptInt(0), json["VipPaidGem"].OptInt(0));
        if (json["Role"].IsValid) Role = Client.Hero[json["Role"].AsInt()];
        CreateAt = json["CreateAt"].OptLong(0);
        if (json["Guild"] is JObject guild) Guild = new(guild);
        TotalBattlePower = json["BattlePower"].OptInt(0);
        ImmortalHonour = json["Honour"].OptInt(0);
        AchieveNameID = json["AchieveNameID"].OptInt(-1);
        AchieveFrameID = json["AchieveFrameID"].OptInt(-1);
        isRobot = json["Robot"].OptBool(false);
        // An artifact with an unknown number is passed over, and the present one stays.
        if (json["Artifact"] is JObject artifact && IsKnown(artifact, Client.Artifact.Datas, "Artifact"))
            Artifact = new(artifact, artifact["Index"].OptInt(0));
        CashConsume = json["CashConsume"].OptInt(0);
        if (json["FollowPet"] is JObject pet)
        {
            // The own pet is kept as number and index, and FollowPet looks it up in Client.Pet;
            // for others the profile brings the pet's data.
            if (IsMe)
            {
                petId = pet["ID"].OptInt(0);
                petIndex = pet["Index"].OptInt(0);
            }
            else if (IsKnown(pet, Client.Pet.PetDatas, "Pet")) followPet = new(pet);
        }
        if (json["FollowMount"] is JObject mount && IsKnown(mount, Client.Mount.MountDatas, "Mount")) FollowMount = new(mount);
    }

    public void InitInfo(string json) => InitInfo(JObject.Parse(json)!);

    /// <summary>The profile in short.</summary>
    public virtual string ToJsonString()
    {
        // The player's number is written as "PlayerID" here, while InitInfo reads it from "ID".
        var json = new JObject
        {
            ["PlayerID"] = PlayerID, ["AvatarID"] = AvatarID, ["Nickname"] = Nickname, ["Level"] = Level.Level, ["Exp"] = Level.Exp,
        };
        // Paid gems decide, not the level: with 0 paid gems the whole VIP entry is left out.
        if (VIPLevel.PaidGem > 0) json["VIP"] = new JObject { ["VipLevel"] = VIPLevel.Level, ["PaidGem"] = VIPLevel.PaidGem };
        if (Guild is not null) json["Guild"] = new JObject { ["ID"] = Guild.ID, ["Name"] = Guild.Name };
        if (TotalBattlePower > 0) json["BattlePower"] = TotalBattlePower;
        if (ImmortalHonour > 0) json["Honour"] = ImmortalHonour;
        if (CashConsume > 0) json["CashConsume"] = CashConsume;
        return json.ToString();
    }

    /// <summary>What lists and battles show of the player, apart from later changes; the advanced level isn't in it.</summary>
    public PlayerInfo DumpInfo()
    {
        var copy = new PlayerInfo();
        copy.CopyShown(this);
        return copy;
    }

    /// <summary>Takes the same from another profile, with the advanced level.</summary>
    public void CopyInfo(PlayerInfo other)
    {
        CopyShown(other);
        // CopyShown has just put a new Level in place, so the advanced values can't be set before
        // it.
        Level.setAdvancedValue(other.Level.advancedLevel, other.Level.advancedExp);
    }

    static bool IsKnown<T>(JObject json, OrderedDictionary<int, T> all, string kind)
    {
        // A missing ID counts as 0 and is looked up like any other number.
        int id = json["ID"].OptInt(0);
        return KnownData.Has(all.GetValueOrDefault(id), kind, id);
    }

    void CopyShown(PlayerInfo other)
    {
        PlayerID = other.PlayerID;
        Nickname = other.Nickname;
        // A new icon keeps later changes of avatar or frame on one player from showing on the
        // other; the guild object is shared.
        Avatar = new(other.Avatar);
        Level = new(other.Level.Level, other.Level.Exp);
        VIPLevel = new(other.VIPLevel.Level, other.VIPLevel.PaidGem);
        Guild = other.Guild;
        Artifact = other.Artifact;
        CashConsume = other.CashConsume;
    }
}
