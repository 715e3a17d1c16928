/*
 * Describes changes to an artifact as records for Client.EventMgr, which the artifact code sends
 * after applying the server's reply, so listeners find the new state.
 */
namespace GameClient;

/// <summary>
/// Stands for several events; the sender names one in What.
/// </summary>
[Tells(EventEnum.Artifact_Add, EventEnum.Artifact_SetMain, EventEnum.Artifact_SyncInfo)]
public sealed record ArtifactChanged(int Artifact, int Place) : Happening;

[Tells(EventEnum.Artifact_Intensify)]
public sealed record ArtifactIntensified(int Artifact, int Place, int Old, int Now) : Happening;

[Tells(EventEnum.Artifact_Breach)]
public sealed record ArtifactBreached(int Artifact, int Place, bool IsBreached, int Level) : Happening;

[Tells(EventEnum.Artifact_ResetSkill)]
public sealed record ArtifactSkillsDrawn(int Artifact, int Place, int[] Locked) : Happening;

[Tells(EventEnum.Artifact_ExchangeSkill)]
public sealed record ArtifactSkillExchanged(int Artifact, int Place, int Now, int Discarded) : Happening;
