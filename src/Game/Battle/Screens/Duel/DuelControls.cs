using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Gives a duel up after asking; the back key clicks it.</summary>
public sealed class SurrenderButton : Component, IClickable
{
    /// <summary>Whether the fight waits for the answer.</summary>
    public bool pauses;

    static bool IsFighting => GameManager.ins is { gameIsOver: false, NotInBattle: false };

    public void OnClick(Pointer pointer)
    {
        if (!IsFighting) return;
        if (pauses) GameManager.ins!.PauseGame();
        NoticeTip.Show(new("甘拜下风，确定认输？", 2, "认输", "取消", GiveUp, static () => GameManager.ins?.ResumeGame())
        {
            Kind = NoticeKind.Loss,
        });
    }

    protected override void OnCreate() => Node.GetOrAdd<FocusCancelItem>();

    // The fight may have ended while the player was thinking it over.
    static void GiveUp()
    {
        if (!IsFighting) return;
        bool isPinnacle = Client.Game.Mode == GameMode.PinnacleArena;
        Client.Game.Surrender();
        Client.EventMgr.SendEvent(isPinnacle ? EventEnum.Game_PinnacleArena_Surrender : EventEnum.Game_Arena_Surrender, []);
    }
}

/// <summary>A fighter's head on the board of a duel: a click turns the camera to it.</summary>
public sealed class ArenaChangeCamera : Component, IClickable
{
    public int heroIndex;
    public bool isEnemy;

    public void OnClick(Pointer pointer) => UIInterface.ChangeCameraTarget(heroIndex, isEnemy, false);
}

/// <summary>The other side's fighters in a row, which closes up where their team has gaps.</summary>
public sealed class RivalRow : Component
{
    /// <summary>Forgets the fallen, as when another team comes.</summary>
    public void Clear() => EachSlot(static slot => slot.Clear());

    // The slots can't do it themselves: where nobody stands they are switched off.
    protected override void OnFrame() => EachSlot(static slot => slot.Refresh());

    void EachSlot(Action<RivalSlot> change)
    {
        foreach (var slot in Node.Children) change(slot.Get<RivalSlot>()!);
    }
}

/// <summary>Shows who stands in one place of the other side, and how they fare; it is gone where nobody has stood.</summary>
public sealed class RivalSlot : Component
{
    Rival? shown;

    public int place;
    public HeroFace face = null!;
    public HUDProgressBase life = null!;

    public void Clear() => shown = null;

    public void Refresh()
    {
        if (Rival.At(place) is { } rival && rival != shown)
        {
            shown = rival;
            life.characterHealth = rival.characterHealth;
            face.SetData(rival.c.heroInfo!.Data, rival.c.heroInfo.GetIcon().Frame);
        }
        Node.Active = shown != null;
        face.look.Grey = shown is not { IsDestroyed: false, IsAlive: true };
    }
}
