using OrvPlugin.Focus;

namespace GameUI;

/// <summary>An artifact's model on a FigureStage, which turns it when it is dragged. The wheel brings it nearer.</summary>
public sealed class ArtifactShowRotate : Component, IWheelable
{
    const float Step = 0.08f, Nearest = 1.3f;

    float zoom = 1;

    public CharacterRotate figure = null!;

    public void Show(ArtifactData data)
    {
        figure.ShowFigure(ArtifactEffect.PathOf(data));
        figure.Figure!.Get<ArtifactEffect>()!.Data = data;
        Place();
    }

    public bool OnWheel(Pointer pointer)
    {
        zoom = Math.Clamp(zoom + Step * Math.Sign(pointer.Wheel.Y), 1, Nearest);
        Place();
        return true;
    }

    void Place()
    {
        if (figure.Figure is not { } model) return;
        model.Get<ArtifactPosition>()!.Take();
        model.Scale *= zoom;
    }
}

/// <summary>An artifact's own skill.</summary>
public sealed class ArtifactSkillItem : Component
{
    public SkillLine line = null!;

    public void SetInfo(ArtifactInfo info) => SetInfo(info.MainSkill);
    public void SetInfo(ArtifactSkillInfo skill) => line.SetData(skill, skill.Rating?.SkillFrame, $"冷却时间：{skill.CDTime:0.##}秒");
}

/// <summary>An artifact in a list, with a mark if it is the main one and another if it is chosen.</summary>
public abstract class ArtifactListItem : ListItem<ArtifactInfo>
{
    public CommonArtifactIcon Icon = null!;
    public Node goActive = null!, goSelected = null!;

    protected abstract bool IsChosen { get; }

    public override void RefreshData()
    {
        Icon.SetData(Info);
        goActive.Active = Info.IsMain;
        goSelected.Active = IsChosen;
    }

    public abstract void Choose();
}

public sealed class ArtifactBoardSelectItem : ArtifactListItem
{
    protected override bool IsChosen => Info == ArtifactBoard.currentArtifact;

    public override void Choose()
    {
        var board = Node.GetAbove<ArtifactBoard>()!;
        if (!IsChosen) board.rotate.figure.TurnBack(); // two of a kind share their figure
        board.UpdateInfo(Info);
        FocusManager.Ins.GoOnTo(board.NextStep);
    }
}

/// <summary>A player on the board of artifacts.</summary>
public sealed class ArtifactRankingItem : BaseRankingItem
{
    public CommonArtifactIcon ArtifactIcon = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        ArtifactIcon.SetShown(data.Player.Artifact is not null);
        ArtifactIcon.SetData(data.Player.Artifact);
    }
}
