/*
 * Handles the growth steps that the server decides: breaking through, swapping level and talents
 * with another artifact, and replacing the main skill. Each goes through Ask, and local state
 * changes only in the success handler, using the amounts and levels the reply names. Only Breach
 * checks its conditions here before asking.
 */
namespace GameClient;

public enum ArtifactBreachStatus { IsMat, ExpNotFull, NoMat, OK, TopLevel }

// Breaking through, inheriting, and changing the skill.
public partial class ArtifactInfo
{
    public int BreachMatAmount => Level.Data.MatAmount;
    public bool CanBreach => GetBreachStatus() == ArtifactBreachStatus.OK;

    public ArtifactIntensifier GetIntensifier() => new(this);

    /// <summary>The chance in percent.</summary>
    public int BreachRate(List<ItemData>? tickets) =>
        Level.Data.UpRate + (tickets ?? []).Sum(static item => item.ItemType == ItemType.ArtifactBreachTicket ? item.ItemParam : 0);

    /// <summary>
    /// The first obstacle in this order is reported, so an artifact at the top level gives TopLevel
    /// even when material is short.
    /// </summary>
    public ArtifactBreachStatus GetBreachStatus() => Data.IsMat ? ArtifactBreachStatus.IsMat
        : !Level.IsMaxExp ? ArtifactBreachStatus.ExpNotFull
        : !Client.Artifact.Levels.ContainsKey(Level + 1) ? ArtifactBreachStatus.TopLevel
        : Client.Artifact.ArtifactBreachMat.Amount < BreachMatAmount ? ArtifactBreachStatus.NoMat : ArtifactBreachStatus.OK;

    /// <param name="onDone">Hears whether it was tried, and whether it broke through.</param>
    public void Breach(List<ItemData> tickets, Action<bool, bool>? onDone)
    {
        if (!CanBreach)
        {
            onDone?.Invoke(false, false);
            return;
        }
        // Shared by both callbacks: the reply handler sets it and the completion callback reads
        // it, so the handler must run first.
        bool isBreached = false;
        JArray used = JArray.From(tickets, static ticket => ticket.ID);
        Ask("Breach", [used], isDone => onDone?.Invoke(isDone, isBreached), (BreachReply reply) =>
        {
            isBreached = reply.IsBreached;
            Level.SetValue(reply.Level, reply.Exp);
            Client.Artifact.ArtifactBreachMat.SetAmount(reply.MaterialLeft);
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            Client.EventMgr.Send(new ArtifactBreached(Data.ID, Index, isBreached, Level.Level));
        });
    }

    /// <summary>The better of the two says how much material it takes.</summary>
    public int InheritMatCost(ArtifactInfo other) => Math.Max(Data.Rating.InheritCost, other.Data.Rating.InheritCost);
    /// <summary>
    /// Grows with the sum of both levels: at a setting of 100, levels 3 and 5 cost 800, and two at
    /// level 0 cost nothing.
    /// </summary>
    public int InheritGoldCost(ArtifactInfo other) =>
        Client.System.GetMiscValue<int>("Artifact.InheritGoldCost") * (Level.Level + other.Level.Level);

    /// <summary>Exchanges level and talents with another.</summary>
    public void Inherit(ArtifactInfo other, Action<bool>? onDone) => Ask("Inherit", [other.Data.ID, other.Index], onDone, reply =>
    {
        // The copy keeps this artifact's old level and talents. With levels 5 and 2, this one
        // becomes 2 first; without the copy, the other would then read 2 instead of 5.
        var before = new ArtifactInfo(this);
        TakeGrowthOf(other);
        other.TakeGrowthOf(before);
        Client.Artifact.InheritMat.SetAmount(reply[0].AsInt());
        Client.Me.Gold.SetAmount(reply[1].AsInt());
    });

    public void ChangeSkill(int skillID, Action<bool>? onDone) => Ask("ChangeSkill", [skillID], onDone, reply =>
    {
        MainSkill = new(skillID, Data.Rating, Level);
        Client.Artifact.ChangeSkillTicket.SetAmount(reply[0].AsInt());
    });

    /// <summary>
    /// Copies the talents into the existing list and drops pending and earlier draws. MainSkill
    /// keeps its ID.
    /// </summary>
    void TakeGrowthOf(ArtifactInfo other)
    {
        Level.SetValue(other.Level);
        Refill(Skills, other.Skills);
        Reset();
    }

    /// <summary>
    /// Puts ID and Index first, so the server knows which artifact is meant.
    /// </summary>
    void Ask(string action, JToken[] parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask("Artifact", action, [Data.ID, Index, .. parameters], onDone, onSuccess);

    void Ask<T>(string action, JToken[] parameters, Action<bool>? onDone, Action<T> onSuccess) where T : ServerReply =>
        Ask(action, parameters, onDone, reply => onSuccess(ServerReply.Read<T>(reply)));
}
