/*
 * Holds two steps of an inheritance: picking the artifact for one side, and confirming the pair.
 * Each Show passes ShowUI an action that gives the dialog its artifacts and a callback. A pick
 * goes from ArtifactInheritSelectItem.Choose to Pick, which reports it and closes; OnConfirm sends
 * the request and calls back only after a success.
 */
namespace GameUI;

/// <summary>Lets the player pick the artifact for one side.</summary>
public sealed class ArtifactInheritSelectDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArtifactInheritSelect, [BackGround, "UI/Dialog/Artifact/ArtifactInheritSelectDialog"]);

    Action<ArtifactInfo> onPicked = null!;

    public LoopListContent ArtifactList = null!;
    public Node GoEmpty = null!;

    [NotASetting] public ArtifactInfo? Current { get; private set; }

    public static void Show(ArtifactInfo? current, ArtifactInfo? opposite, Action<ArtifactInfo> onPicked) =>
        UI.Dialog.ShowUI<ArtifactInheritSelectDialog>(ThisInfo, dialog =>
        {
            // GetUsable has already dropped the materials. A null opposite excludes nothing.
            var candidates = Client.Artifact.GetUsable().FindAll(info => info != opposite);
            dialog.Current = current;
            dialog.onPicked = onPicked;
            dialog.GoEmpty.Active = candidates.Count == 0;
            dialog.ArtifactList.setData(candidates);
        });

    public void Pick(ArtifactInfo info)
    {
        // Reported before closing, so that a screen drawn again afterwards finds the new choice.
        onPicked(info);
        CloseScreen();
    }
}

public sealed class ArtifactInheritSelectItem : ArtifactListItem
{
    protected override bool IsChosen => Info == Dialog.Current;
    ArtifactInheritSelectDialog Dialog => Node.GetAbove<ArtifactInheritSelectDialog>()!;

    public override void Choose() => Dialog.Pick(Info);
}

/// <summary>Asks once more before two artifacts exchange what they have grown.</summary>
public sealed class ArtifactInheritConfirmDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ArtifactInheritConfirm, [BackGround, "UI/Dialog/Artifact/ArtifactInheritConfirmDialog"]);

    Action onInherited = null!;
    bool isAsking; // a second request would exchange them back

    public CommonArtifactIcon ArtifactIcon = null!, TargetArtifactIcon = null!;

    public static void Show(ArtifactInfo origin, ArtifactInfo target, Action onInherited) =>
        UI.Dialog.ShowUI<ArtifactInheritConfirmDialog>(ThisInfo, dialog =>
        {
            dialog.onInherited = onInherited;
            dialog.ArtifactIcon.SetData(origin);
            dialog.TargetArtifactIcon.SetData(target);
        });

    public void OnConfirm()
    {
        if (isAsking) return;
        isAsking = true;
        // The pair is taken from the two icons, so Show must have given each its artifact before
        // this runs.
        ArtifactIcon.info!.Inherit(TargetArtifactIcon.info!, isDone =>
        {
            // Released on a failure as well, so that the player can try again.
            isAsking = false;
            if (!isDone || IsDestroyed) return;
            TextTip.Show("传承成功");
            AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
            // Closes this dialog first; the callback then closes the one that opened it.
            CloseScreen();
            onInherited();
        });
    }
}
