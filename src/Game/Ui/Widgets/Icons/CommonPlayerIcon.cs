/*
 * Draws a player's face, level, name, title, VIP badge, artifact and head frame through SetData,
 * and redraws them from Client.Me when an event reports a change and the player shown is the own
 * one. Those listeners live from OnEnable to OnDisable. The frame has a listener of its own, which
 * FollowFrame adds only while the component works and shows the own player, since a new frame
 * needs no full redraw.
 */
using System.Numerics;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A player's picture with name, level and title. The own one follows every change.</summary>
public class CommonPlayerIcon : Component
{
    const float LargeFrame = 1.935f, AchieveFrameMargin = 10;
    const int FirstLargeAchieveFrame = 30;
    static readonly EventEnum[] changes = [EventEnum.Player_LevelUp, EventEnum.Player_VIPLevelUp, EventEnum.Player_ChangeName,
        EventEnum.Player_ChangeAvatar, EventEnum.Player_ChangeTitle, EventEnum.Player_TitleRobed];

    /// <summary>
    /// The size of the frame as laid out, measured before ShowFrame first changes it. Every later
    /// size is reckoned from this one; reading the node again would let a large frame of 100 grow
    /// to 193.5 and then to about 374.
    /// </summary>
    Vector2 frameSize;
    /// <summary>
    /// Whether the frame listener is registered now, so that it is neither added twice nor removed
    /// twice.
    /// </summary>
    bool hasRegister;

    /// <summary>Fades it out when there is no player.</summary>
    public Fade? groIcon { get; set; }

    public Picture sprIcon { get; set; } = null!;
    public Picture? sprFrame { get; set; }
    public Picture? sprTitle { get; set; }

    /// <summary>Found by the name "VIP" if the layout doesn't say.</summary>
    public Picture? sprVIP { get; set; }

    public Label? labLevel { get; set; }
    public Label? labName { get; set; }

    /// <summary>Its parent goes with it.</summary>
    public Label? labVip { get; set; }

    public CommonArtifactIcon? artifactIcon { get; set; }
    [NotASetting] public PlayerInfo? info { get; private set; }

    public virtual void SetData(PlayerInfo? info)
    {
        if (groIcon != null) groIcon.Opacity = info is null ? 0 : 1;
        if (info is null) return;
        this.info = info;
        sprIcon.Show(info.Avatar.Content);
        labLevel.Write(info.Level.ToString()!);
        labName.Write(Label.Escape(info.GetNickName()));
        ShowVip(info.VIPLevel);
        artifactIcon.SetShown(info.Artifact is not null);
        artifactIcon?.SetData(info.Artifact);
        // Called directly, not as an event, so the arguments are dummies; it reads info, which
        // must be set by now.
        FixFrameSize(default, []);
        FollowFrame(info.IsMe);
        sprTitle.Show(info.Title);
        sprTitle.SetShown(info.Title is not null);
    }

    /// <summary>Puts on the frame that the player wears; also hears of its change.</summary>
    public void FixFrameSize(EventEnum eventType, object[] args)
    {
        if (sprFrame == null || info is null) return;
        var rect = sprFrame.Node.Rect!;
        // Each axis is measured only while it has no usable size, so a rect that is still empty is
        // tried again at the next call.
        if (frameSize.X <= 0.01f) frameSize.X = rect.Size.X;
        if (frameSize.Y <= 0.01f) frameSize.Y = rect.Size.Y;
        if (Client.Player.GetWornFrame(info) is { } frame) ShowFrame(sprFrame, frame, frameSize);
    }

    /// <summary>Shows a frame around a face of this size; those that are won reach far over it.</summary>
    public static void ShowFrame(Picture picture, PlayerHeadFrameInfo frame, Vector2 size)
    {
        picture.Show(frame.Icon);
        // With a size of 100, an Achieve frame with ID 29 gets 110 and one with ID 30 gets 193.5.
        picture.Node.Rect!.Size = frame.Type switch
        {
            HeadFrameType.ItemIcon => size * LargeFrame,
            HeadFrameType.Achieve when frame.ID >= FirstLargeAchieveFrame => size * LargeFrame,
            HeadFrameType.Achieve => size + new Vector2(AchieveFrameMargin),
            _ => size,
        };
    }

    public void OnPlayerInfoChange(EventEnum eventEnum, object[] args)
    {
        if (info is { IsMe: true }) SetData(Client.Me);
    }

    protected override void OnCreate() => sprVIP ??= Node.Find("VIP")?.Get<Picture>();

    protected override void OnEnable()
    {
        foreach (var change in changes) Client.EventMgr.AddListener(change, OnPlayerInfoChange);
        FollowFrame(info is { IsMe: true });
    }

    protected override void OnDisable()
    {
        foreach (var change in changes) Client.EventMgr.RemoveListener(change, OnPlayerInfoChange);
        FollowFrame(false);
    }

    void FollowFrame(bool follow)
    {
        // Following waits while the component isn't working; OnEnable asks again. Stopping is
        // never put off.
        if (follow == hasRegister || follow && !IsWorking) return;
        hasRegister = follow;
        if (follow) Client.EventMgr.AddListener(EventEnum.Player_ChangeFrame, FixFrameSize);
        else Client.EventMgr.RemoveListener(EventEnum.Player_ChangeFrame, FixFrameSize);
    }

    void ShowVip(int level)
    {
        if (labVip != null) labVip.Node.Parent!.Active = level >= 1;
        labVip.Write(level);
        // Levels 1 to 15 share one badge, 16 to 19 have their own, and the rest take that of 20.
        sprVIP.Show(AtlasManager.UIAtlasName,
            level is >= 1 and <= 15 ? "Icon_UI_VIP_15" : level is > 15 and < 20 ? $"Icon_UI_VIP_{level}" : "Icon_UI_VIP_20");
    }
}

/// <summary>A line beside a player's picture; gone while it is empty.</summary>
public sealed class CommonPlayerIconText : Component
{
    public Label? labText { get; set; }

    public void SetData(string? text)
    {
        Node.Active = !string.IsNullOrEmpty(text);
        labText.Write(text ?? "");
    }
}
