/*
 * Gives the tutorial's script its hold on camera, fades, music and spawn effects. The camera is
 * either steered by MoxCamera, whose settings Frame writes, or carried by a clip: AnimateCamera
 * hangs its node on a crane and switches MoxCamera off. LeaveCrane undoes both, so a clip has to
 * be followed by StopAnimateCamera before the camera follows anybody again.
 */
using System.Numerics;
using OrvPlugin.Update;

namespace Game;

// What the script does to camera, picture and sound.
public sealed partial class GameModeTutorial
{
    /// <summary>
    /// The first two keys hold one tint up to 0.95; only the last twentieth leads to white.
    /// </summary>
    static readonly Ramp dusk = Ramp.Parse("0:#8061a3 0.95:#8061a3 1:#ffffff");

    static MoxCamera Eye => MoxCamera.Instance!;

    /// <summary>The camera jumps to a hero.</summary>
    public void SetTarget(int id) => Eye.SetTarget(heros[id], false);

    public void SetCameraAngle() => Frame(8.8f, new(41.22f, -42.63f), 8.73f, -1.2f, 2);
    /// <summary>
    /// Passes on the present distance and forward, so after SetPlayCameraAngle they remain 8.73 and
    /// 1.88.
    /// </summary>
    public void SeDefaulttCameraAngle() => Frame(7.1f, new(36, -51.9f), Eye.Distance, Eye.Forward, 2);
    public void SetMoveCameraAngle() => Frame(8.94f, new(31, -30), 9.7f, 2.98f, 2);
    public void SetPlayCameraAngle() => Frame(10, new(41.22f, -27.05f), 8.73f, 1.88f, 4);

    /// <summary>Has the camera glide to a view of the script's own: how far it looks down, and which way.</summary>
    public void Frame(float height, Vector2 angles, float distance, float forward, float damping)
    {
        Eye.Height = height;
        Eye.RotOffset = new(angles, 0);
        Eye.Distance = distance;
        Eye.Forward = forward;
        Eye.PositionDamping = damping;
        Eye.RotationDamping = damping;
        Eye.MinFallowDis = 0.2f;
        Eye.StepBack = 1;
    }

    /// <summary>Plays a clip whose part "Lens" is the camera, from where that stands; gives its seconds.</summary>
    public float AnimateCamera(string path)
    {
        // Loaded before the camera is touched, so a missing clip throws and leaves the view as it
        // was.
        var clip = GameResources.Load<Clip>(path) ?? throw new FileNotFoundException($"There is no clip {path}");
        LeaveCrane();
        var crane = new Node("Crane") { WorldPosition = Eye.Node.WorldPosition, WorldRotation = Eye.Node.WorldRotation };
        // The name matters twice: the clip moves the part called "Lens", and LeaveCrane knows by
        // it that the camera hangs on a crane.
        Eye.Node.SetParent(new Node("Lens", crane), keepWorldPlace: true);
        Eye.Enabled = false;
        crane.Add<Animator>(made => made.Clip = clip);
        // Nothing here waits for the end; the caller has to count these seconds and then call
        // StopAnimateCamera.
        return clip.Length;
    }

    /// <summary>
    /// Also ends the voice and the dialog that ShowPoem started, even when no clip has the camera.
    /// </summary>
    public void StopAnimateCamera()
    {
        LeaveCrane();
        AudioController.Instance?.CloseGuideAudio();
        AdventurePoemDialog.Close();
    }

    public void CameraShake(int count, Vector3 amount, Vector3 rotation, float distance, float speed, float decay) =>
        Engine.CameraShake.Shake(gameManager.World, new()
        {
            Shakes = count, Amount = amount, Rotation = rotation, Distance = distance, Speed = speed, Decay = decay,
            UiFactor = 1, GameTime = false,
        });

    public void FadeOut(float seconds) => ScreenFade.Ins!.FadeOut(Color.Black, seconds);
    public void FadeIn(float seconds) => ScreenFade.Ins!.FadeIn(Color.Black, seconds);
    public void ScreenColorMulti(float seconds) => MoxScreenColorMultiHolder.Ins!.StartAnim(seconds, dusk, -1);
    public void ShowBlackScreen() => BlackScreen_Tutorial.Show();
    public void HideBlackScreen() => BlackScreen_Tutorial.Close();
    public void ClearAllRunes() => SkillRune.Ins?.Node.Active = false;

    public void ShowPoem()
    {
        AudioController.Instance?.PlayGuideAudio("tutorial_FirstStartGame_Poem");
        AdventurePoemDialog.Show();
    }

    public void PlayAudio(string path) => AudioController.Instance?.PlayShotAudio(AudioController.Find(path));
    public void PlayBGM(string name) => AudioController.Instance?.PlayBgm(name);

    public void FadeOutBGM(float seconds)
    {
        // At zero or less nothing happens, and the music plays on.
        if (seconds > 0) gameManager.World.Get<Audio>().PlayMusic(null, seconds);
    }

    /// <summary>Switches whether everybody who appears does so in a burst.</summary>
    public void RegisterSpawnEffect(bool register)
    {
        // Removed first, so that registering twice still gives one burst for each arrival;
        // removing what isn't there does nothing.
        GameEvent.Ins!.OnCharacterSpawn -= ShowSpawn;
        if (register) GameEvent.Ins.OnCharacterSpawn += ShowSpawn;
    }

    static void ShowSpawn(Type type, CharacterCom who) => Pool.SpawnEffect(SceneObjectManager.Ins!.EnemySpawnEffect!, who.Position);

    void LeaveCrane()
    {
        if (Eye.Node.Parent is not { Name: "Lens", Parent: { } crane }) return;
        // The camera must be off the crane before that is destroyed, and it keeps its place, so
        // the view doesn't jump.
        Eye.Node.SetParent(gameManager.World.Scene, keepWorldPlace: true);
        Eye.Enabled = true;
        crane.Destroy();
    }
}
