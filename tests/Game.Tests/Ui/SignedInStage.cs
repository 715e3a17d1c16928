using OrvPlugin.Pack.Socket;
using OrvPlugin.Security;
using OrvPlugin.Tests;
using Realm;

namespace Game.Tests.Ui;

/// <summary>Who signs in: somebody who has just come, or the test account, which has everything.</summary>
public enum Account { New, Tester }

/// <summary>
/// The whole interface over an empty scene, with a player who is signed in to a realm of their own. Nothing is open, and nothing that
/// greets a player in the city has begun.
/// </summary>
public sealed class SignedInStage : IDisposable
{
    static readonly float Frame = FrameLength.Of(1 / 60f);
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);
    static readonly byte[] settingsKey = new byte[32];

    readonly string folder;
    readonly World world;
    readonly TimeProvider clock;
    readonly int luck;
    readonly string tables;
    readonly TestSettings settings = new();
    RealmHost realm;

    /// <summary>Makes it in a world of its own, or in one that is drawn. A clock is that of the game and of the realm.</summary>
    /// <param name="saved">A folder with the saved game of somebody who comes back.</param>
    /// <param name="tables">The realm's packed tables, if they are others than the game's.</param>
    public SignedInStage(Account account = Account.Tester, World? drawn = null, TimeProvider? clock = null, int? luck = null,
        string? saved = null, string? tables = null)
    {
        this.tables = tables ?? PackedTables.Location;
        (this.clock, this.luck) = (clock ?? Background.Clock, luck ?? Luck.Of());
        FreshStart.SeedFights(this.luck);
        folder = saved ?? Directory.CreateTempSubdirectory("stage").FullName;
        if (saved is null) FreshStart.ForgetPlayers();
        realm = OpenRealm();
        Stage.OpenContent();
        SettingsAES.Use(settings, settingsKey);
        MainMenuPlayerManager.MaxShowCount = 0; // or somebody might stroll under a click
        TopMidButton.StaysOut = drawn is null; // so that every entry is within reach
        world = drawn ?? new();
        SameFrames.Hold(world, this.luck, () => realm);
        try { SignIn(account == Account.Tester ? "tester" : "Wukong", isKnown: saved is not null); }
        catch
        {
            Dispose(); // or the next test would find a host already there
            throw;
        }
    }

    /// <summary>Lets some time pass; it stands still while a request is under way.</summary>
    public void Run(float seconds = 0.1f)
    {
        for (int frames = Math.Max((int)MathF.Round(seconds / Frame), 1); frames > 0; frames--) Step(Frame);
    }

    /// <summary>Plays a frame that is as long also with <c>./test --slow</c>, for what depends on how quickly somebody presses.</summary>
    public void Step(float seconds)
    {
        world.Step(seconds);
        AwaitReplies();
    }

    /// <summary>Stays until every request has its answer.</summary>
    public static void AwaitReplies() =>
        World.Current.StepUntil(static () => !WebSocketPack.Ins.IsSending, static () => "a request has no answer", 0);

    /// <summary>Cuts the line, whatever is under way; the realm is soon back at the same address.</summary>
    public void CutTheLine() => CutTheLine(static () => { });

    /// <summary>Leaves in a folder what the realm and the device know, for the game to begin with. The line is cut for as long.</summary>
    public void Keep(string target)
    {
        Directory.CreateDirectory(target);
        CutTheLine(() => File.Copy(Path.Combine(folder, "realm.db"), Path.Combine(target, "realm.db"), overwrite: true));
        File.WriteAllBytes(Path.Combine(target, "installation.key"), settingsKey);
        string file = Path.Combine(target, "settings.json");
        Settings.User.Save();
        File.Copy(Path.Combine(DataFolder.User, "settings.json"), file, overwrite: true);
        var kept = new Settings(file);
        foreach (var (name, value) in settings) kept.Set(name, value);
        kept.Save();
    }

    /// <summary>Signs out and in again, as after a clock was put right.</summary>
    public void Return() => Return(static () => Client.Login.Login(Client.Login.Info.Account!, Client.Login.Info.Password!));

    /// <summary>The same with another account, which may be new.</summary>
    public void ReturnAs(string name, bool isKnown) => Return(() => Introduce(name, isKnown));

    public void Resize(int width, int height)
    {
        world.Get<UiSystem>().WindowSize = new(width, height);
        Run();
    }

    public void Dispose()
    {
        StaleScreens.Check(Run);
        world.Dispose();
        realm.Dispose();
        Directory.Delete(folder, true);
    }

    void CutTheLine(Action meanwhile)
    {
        realm.Dispose();
        Assert.True(SpinWait.SpinUntil(static () => !WebSocketPack.Ins.IsAlive, patience), "The line outlasts the realm");
        meanwhile();
        realm = OpenRealm();
    }

    RealmHost OpenRealm() =>
        new(TestServices.In(folder) with { Seed = luck, TestAccount = "tester", Clock = clock, GameData = tables });

    void SignIn(string name, bool isKnown)
    {
        Template.Build("ui/UI");
        new Node("Host").Add<Client>();
        Client.System.DeviceClock = clock;
        Until("the login", static () => Client.Login.Info.LoginURL is { Length: > 0 });
        Introduce(name, isKnown);
        Enter();
    }

    void Return(Action introduce)
    {
        Client.Login.Logout();
        Until("the login", static () => UI.Load.CurrentLoad == UIType.Load_Login);
        Client.Login.IsLogout = false;
        introduce();
        Enter();
    }

    static void Introduce(string name, bool isKnown)
    {
        if (isKnown) Client.Login.Login(name, "sesame1");
        else Client.Login.Register(name, "sesame1");
    }

    void Enter()
    {
        Until("the servers", static () => Client.Network.NowServer is not null);
        Client.Network.DoEnterGame(null);
        Until("the game", static () => Client.IsInited || NoticeTip.IsAsking);
        Assert.True(Client.IsInited, "The game can't start, and the log says why");
        AwaitReplies();
        PromptRequests.Watch();
        UI.Load.CloseUI();
        Run();
    }

    void Until(string what, Func<bool> isThere) => world.StepUntil(isThere, () => $"the way to {what} is barred");
}
