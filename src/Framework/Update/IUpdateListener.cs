using OrvPlugin.Common;
using OrvPlugin.Data.Json;

namespace OrvPlugin.Update;

/// <summary>Hears how the search for updates goes.</summary>
public interface IUpdateListener
{
    /// <summary>Everything is up to date.</summary>
    void OnPassUpdate(JObject reply);

    /// <summary>There is a new version of the whole program.</summary>
    void OnFindMainUpdate(string info);

    /// <summary>There are files to download; the reply is missing when damaged ones are fetched again.</summary>
    void OnFindPatchUpdate(string info, float size, JObject? reply);

    void OnPatchDownloadProgress(string patchName, float currentProgress, int currentPatch, int totalPatch);
    void OnPatchDownloadFail(string error);
    void OnPatchDownloadFinish();
    void OnVerifyStart();
    void OnVerifyFail();
    void OnVerifySuccess();
    void OnError(ErrorCode code);
}
