using OrvPlugin.Update;

namespace GameClient;

public sealed partial class Client
{
    public static ModUpdate Update => Find<ModUpdate>();
}

/// <summary>Brings the game up to date before every login and tells the player how far it is.</summary>
public sealed class ModUpdate : ClientModule, IUpdateListener
{
    /// <summary>The version as players see it; empty in builds without updates.</summary>
    public string CurrentVersion => throw new NotImplementedException();

    /// <summary>Looks for updates; at the end it calls back, or else opens the login.</summary>
    public void DoUpdate(Action<bool>? onDone) => throw new NotImplementedException();

    public void OnPassUpdate(JObject reply) => throw new NotImplementedException();
    public void OnFindMainUpdate(string info) => throw new NotImplementedException();
    public void OnFindPatchUpdate(string info, float size, JObject? reply) => throw new NotImplementedException();
    public void OnPatchDownloadProgress(string patchName, float currentProgress, int currentPatch, int totalPatch) => throw new NotImplementedException();
    public void OnPatchDownloadFail(string error) => throw new NotImplementedException();
    public void OnPatchDownloadFinish() => throw new NotImplementedException();
    public void OnVerifyStart() => throw new NotImplementedException();
    public void OnVerifyFail() => throw new NotImplementedException();
    public void OnVerifySuccess() => throw new NotImplementedException();
    public void OnError(ErrorCode code) => throw new NotImplementedException();
}
