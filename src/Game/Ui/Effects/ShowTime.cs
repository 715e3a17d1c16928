/*
 * Places its label once, in OnStart, at the corner that timerDirection picks and scaled to the
 * parent's height; OnFrame then keeps the text in step with the server's clock.
 */
using System.Numerics;

namespace GameUI;

/// <summary>Writes the server's time of day, as the city does, into a corner of its parent, which should fill the screen.</summary>
[Needs(typeof(Label))]
public sealed class ShowTime : Component
{
    public enum TimerDirection { leftUp, rightUp, leftDown, rightDown }

    const float DesignHeight = 640, Margin = 100;

    /// <summary>Its size on a screen 640 high.</summary>
    public int fontSize = 16;
    public TimerDirection timerDirection;
    public Color color = Color.White;

    Label label = null!;
    long shownSecond;

    protected override void OnStart()
    {
        // A parent 960 high gives 1.5, so a fontSize of 16 becomes 24.
        float rate = Node.Parent!.Rect!.Size.Y / DesignHeight;
        bool isRight = timerDirection is TimerDirection.rightUp or TimerDirection.rightDown;
        bool isUp = timerDirection is TimerDirection.leftUp or TimerDirection.rightUp;
        var rect = Node.Rect!;
        var corner = new Vector2(isRight ? 1 : 0, isUp ? 1 : 0);
        rect.SetRectAnchors(corner, corner, pivot: new(0, 1));
        rect.SizeDelta = new Vector2(Margin, 20) * rate;
        // The pivot is the label's upper left whichever corner is used, so at the right it must
        // start its own width, Margin * rate, before the edge.
        rect.AnchoredPosition = new(isRight ? -Margin * rate : Margin * rate, isUp ? -Margin : Margin);

        label = Get<Label>()!;
        label.Size = (int)(fontSize * rate);
        label.Color = color;
        label.Wrap = false;
        label.Touchable = false;
    }

    protected override void OnFrame()
    {
        var now = Client.System.NowTime;
        long second = now.Ticks / TimeSpan.TicksPerSecond;
        // The text is formatted anew only when the whole second changes, not on each frame.
        if (second != shownSecond)
        {
            shownSecond = second;
            label.Text = now.ToString("HH:mm:ss");
        }
    }
}
