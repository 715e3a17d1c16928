/*
 * Holds a stage's rival as read from JSON, with a Damage list that runs parallel to the places of
 * the team. InitInfo reads the team before the damage, since the hero count sets the list's
 * length. The getters and setters search the team for a hero's ID or a pet's identity and use the
 * place found as an index into Damage.
 */
namespace GameClient;

/// <summary>The player whose team holds a stage. No artifact helps them.</summary>
public sealed class ConquestEnemy : PlayerInfo
{
    public TeamInfo Team { get; private set; } = new();

    /// <summary>For each place of the team the share of its life that is lost; the pet's is the last.</summary>
    public List<float> Damage { get; private set; } = [];

    public override void InitInfo(JObject json)
    {
        PlayerID = json["PlayerID"].GetString() ?? "";
        Nickname = json["Nickname"].AsString();
        TitleID = json["TitleID"].OptInt(0);
        AvatarID = json["AvatarID"].OptInt(Client.Player.DefaultAvatar);
        FrameID = json["FrameID"].OptInt(Client.Player.DefaultFrame);
        Level = new(json["Level"].OptInt(1), 0);
        VIPLevel = new(json["VipLevel"].OptInt(0), 0);
        Team = RivalInfo.ReadTeam(this, json, json["Buff"].GetArray());
        // Surplus shares are cut here and missing ones filled with 0 below: three told for five
        // heroes give three shares, two zeros and the pet's, six in all.
        var told = json["Damage"].OptArray().Take(Team.HeroCount).Select(static share => share.OptFloat(0)).ToList();
        Damage = [.. told, .. new float[Team.HeroCount - told.Count], json["Pet"].OptObject()["Damage"].OptFloat(0)];
    }

    /// <summary>
    /// Somebody not in the team has place -1, which reads as 0, unhurt.
    /// </summary>
    public float GetDamage(int heroID) => Damage.ElementAtOrDefault(PlaceOf(heroID));
    public float GetPetDamage(string identity) => Damage.ElementAtOrDefault(PlaceOf(identity));

    public void SetDamage(float damage) => Damage = Damage.ConvertAll(_ => damage);
    public void SetDamage(int heroID, float dam) => SetAt(PlaceOf(heroID), dam);
    public void SetPetDamage(string identity, float dam) => SetAt(PlaceOf(identity), dam);

    int PlaceOf(int heroID) => Team.Heros.FindIndex(hero => hero?.Data.ID == heroID);
    int PlaceOf(string identity) => Team.Heros.FindIndex(hero => hero is PetInfo pet && pet.Identity == identity);

    void SetAt(int place, float damage)
    {
        // Ignores whoever isn't in the team.
        if (place >= 0) Damage[place] = damage;
    }
}
