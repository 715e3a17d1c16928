using System.Numerics;
using OrvPlugin.Security;

namespace Game;

/// <summary>
/// Says where other players appear and how many of them are drawn at once, and offers to draw fewer when the city runs slowly.
/// </summary>
public sealed class MainMenuPlayerManager : Singleton<MainMenuPlayerManager>
{
    /// <summary>From where to where in a region players appear.</summary>
    [TemplateRecord]
    public record struct SpawnArea(PortalEnum Region, Vector2 X, Vector2 Z);

    public const int MostShown = 100;
    const string CountKey = "MaxShowCount", AnsweredKey = "MaxShowCountAnswered";
    const int UsualShown = 20, FetchedForOneShown = 3, SlowSecondsToAsk = 5;

    readonly List<MainMenuPlayer> inView = [];
    int frames, slowSeconds;
    float watched;

    public SpawnArea[] SpawnAreas = [];

    /// <summary>A second with fewer frames counts as slow.</summary>
    public int TargetFPS = 30;

    /// <summary>What the player has chosen on this device.</summary>
    public static int MaxShowCount
    {
        get => Math.Clamp(SettingsAES.GetInt(CountKey, UsualShown), 0, MostShown);
        set
        {
            SettingsAES.SetInt(CountKey, value);
            Ins?.CountAnew();
        }
    }

    /// <summary>Whether the player has decided on this device. Who has isn't asked again when the city runs slowly.</summary>
    public static bool HasAnswered
    {
        get => SettingsAES.GetBool(AnsweredKey);
        set => SettingsAES.SetBool(AnsweredKey, value);
    }

    public int MaxPlayerCount => Math.Min(FetchedForOneShown * MaxShowCount, MostShown);
    public int CurrentShowCount => inView.Count(static player => !player.IsHide);

    static Memory Kept => UI.Dialog.Remember<Memory>();

    /// <summary>Somewhere in one of the present region's areas, where nobody else stands.</summary>
    public Vector3 GetRandomPos() => StandingRoom.Choose(DrawPlace);

    /// <summary>
    /// Somebody comes into view. Who finds no room stays unseen until the next time, rather than popping up in the middle.
    /// </summary>
    public void Enter(MainMenuPlayer player)
    {
        player.IsHide = CurrentShowCount >= MaxShowCount;
        inView.Add(player);
    }

    public void Leave(MainMenuPlayer player) => inView.Remove(player);

    protected override void OnFrame()
    {
        if (!Client.IsInited || !Client.Friend.MainMenuPlayerInited || Kept.HasAsked) return;
        if (World.Get<AppEvents>().IsPaused) return; // a window that is put away has few frames, however fast the city is
        frames++;
        watched += Time.RealDelta;
        if (watched < 1) return;
        bool isSlow = MainUI.IsBare && MathF.Round(frames / watched) < TargetFPS && CurrentShowCount > 0;
        slowSeconds = isSlow ? slowSeconds + 1 : 0;
        frames = 0;
        watched = 0;
        if (slowSeconds < SlowSecondsToAsk || !UI.Unasked.IsCalm || UI.EventMgr.HasGreeted || Client.Script.IsNovice) return;
        Kept.HasAsked = true;
        if (HasAnswered) return;
        HasAnswered = true; // who only closes it has answered, too
        UI.Unasked.Open(static () => SameScreenTip.Show(false));
        UI.EventMgr.EndGreeting();
    }

    Vector3 DrawPlace()
    {
        var region = Client.Scene.Regions[Client.Scene.CurrentScene];
        var areas = Array.FindAll(SpawnAreas, area => area.Region == region.ID);
        var (_, x, z) = areas[Random.Shared.Next(areas.Length)];
        var place = new SpawnPosition(x, z).GetRandomPos();
        return new(place.X, region.Start.Y, place.Y);
    }

    void CountAnew()
    {
        foreach (var (place, player) in inView.Index()) player.IsHide = place >= MaxShowCount;
    }

    // Once in a login; the city is loaded anew after every battle.
    sealed class Memory
    {
        public bool HasAsked;
    }
}
