/*
 * Shows the outcome of an attempt to raise an artifact's level, with title, ribbon, effects, model
 * and numbers. A null `after` stands for failure throughout, down to the numbers, which then show
 * no change. ArtifactValues works out one row of numbers for each level and hands them over in
 * pairs; ArtifactValueGroup decides whether a pair is shown as a change.
 */
namespace GameUI;

/// <summary>Tells how a breach went.</summary>
public sealed class ArtifactResultDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ArtifactResult, [BackGround, "UI/Dialog/Artifact/ArtifactResultDialog"]);

    public Label txtTitle = null!;
    public Picture ribbon = null!;
    public Node[] goSuccessEffect = [];
    public ArtifactShowRotate model = null!;
    public ArtifactValues values = null!;

    /// <param name="after">Null if it failed.</param>
    public static void Show(ArtifactInfo before, ArtifactInfo? after) => UI.Dialog.ShowUI<ArtifactResultDialog>(ThisInfo, dialog =>
    {
        dialog.txtTitle.Text = after is null ? "突破失败" : "突破成功";
        dialog.ribbon.SetGrey(after is null);
        foreach (var light in dialog.goSuccessEffect) light.Active = after is not null;
        dialog.model.Show(before.Data);
        dialog.values.Show(before, after?.Level.Level, run: true);
        if (after is not null) AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
    });
}

/// <summary>An artifact's level and five attributes, as they are and as they are at another level.</summary>
public sealed class ArtifactValues : Component
{
    public ArtifactValueGroup[] groups = [];

    public void Show(ArtifactInfo info, int? otherLevel, bool run)
    {
        float[] now = ValuesAt(info.Data, info.Level);
        float[]? then = otherLevel is { } level ? ValuesAt(info.Data, level) : null;
        // Pairs go by position, so groups must follow the order in ValuesAt, level first, and hold
        // at most six. The casts cut fractions off: 10.9 shows as 10.
        for (int i = 0; i < groups.Length; i++) groups[i].Show((int)now[i], (int?)then?[i], run);
    }

    static float[] ValuesAt(ArtifactData data, int level)
    {
        var attr = data.AttrAt(level);
        return [level, attr.Life, attr.PAttack, attr.MAttack, attr.PArmor, attr.MArmor];
    }
}

/// <summary>A number, and what becomes of it if anything does.</summary>
public sealed class ArtifactValueGroup : Component
{
    public Label txtOld = null!;
    public RunningNumber txtNew = null!;
    public Node goChange = null!;

    public void Show(int old, int? changed, bool run)
    {
        txtOld.Write(old);
        goChange.Active = changed is not null;
        // The old number goes in first, then the new one with `run`; without a change both calls
        // get the old one.
        txtNew.Show(old);
        txtNew.Show(changed ?? old, run);
    }
}
