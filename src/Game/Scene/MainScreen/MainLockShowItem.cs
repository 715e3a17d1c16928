using System.Numerics;

namespace GameUI;

/// <summary>A new feature's picture and name over the darkened screen; then the picture flies off.</summary>
public sealed class MainLockShowItem : Component
{
    public Picture imgIcon = null!;
    public Label txtName = null!;
    public Motion tweScale = null!, tweMove = null!;

    /// <summary>Fades the darkness and the words.</summary>
    public Motion tweBK = null!;

    Action? next;

    public void ShowInfo(SystemFunc func, Action onDone)
    {
        Node.Active = true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Func_Tip);
        imgIcon.Show(func.Icon);
        txtName.Text = func.DisplayName;
        next = onDone;
        tweMove.ResetToStart(); // it may still be under way
        tweBK.Restart();
        tweScale.Restart();
    }

    /// <summary>Lets the picture fly to a place, where it arrives with this size, once the words that it would cross are gone.</summary>
    public void StartMove(Vector3 toPos, float size, Action onDone)
    {
        next = onDone;
        tweBK.PlayBackward();
        tweMove.To = toPos;
        tweMove.Delay = tweBK.Seconds;
        tweMove.Restart();
        imgIcon.Node.ScaleTo(size / imgIcon.Node.Rect!.Size.X, tweMove.Seconds).Delay(tweBK.Seconds)
            .Ease(Easing.InQuad).RealTime().Then(GoOn);
    }

    /// <summary>For the end of a motion.</summary>
    public void GoOn() => next?.Invoke();
}
